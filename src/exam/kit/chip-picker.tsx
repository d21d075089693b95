/*
 * Lets the learner pick one of several options shown as a wrapping row of chips. It keeps no
 * state: the parent passes the chosen value, hears of each press, and must pass the new value back
 * for the look to change.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

type ChipPickerProps<Option> = {
  /**
   * Options must differ as text too, since that text is the key of the chip.
   */
  options: readonly Option[];
  /**
   * With null or undefined no chip is selected.
   */
  value: Option | null | undefined;
  /**
   * Called on a press of the chosen chip as well.
   */
  onChange: (option: Option) => void;
  /**
   * The same words are shown and read out.
   */
  labelOf: (option: Option) => string;
  /** What a screen reader calls the whole group. */
  label: string;
};

export function ChipPicker<Option extends string | number>({
  options,
  value,
  onChange,
  labelOf,
  label,
}: ChipPickerProps<Option>) {
  const { colors } = usePalette();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.chips}>
      {options.map((option) => {
        // Strict comparison: a value of "3" doesn't select the option 3.
        const selected = option === value;
        // Both looks set border and fill, so choosing a chip doesn't change its size.
        const look = selected
          ? { borderColor: colors.primary, backgroundColor: colors.primary }
          : { borderColor: colors.lineStrong, backgroundColor: colors.surface };
        return (
          <Pressable
            key={String(option)}
            accessibilityRole="radio"
            accessibilityLabel={labelOf(option)}
            accessibilityState={{ selected }}
            onPress={() => onChange(option)}
            style={[styles.chip, look]}
          >
            <Text variant="bodyS" weight="semibold" tone={selected ? 'onPrimary' : 'ink'} style={styles.label}>
              {labelOf(option)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minWidth: 56,
    maxWidth: '100%',
    minHeight: touch.min,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: radii.md,
  },
  label: { textAlign: 'center' },
});
