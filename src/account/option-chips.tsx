/*
 * Draws a row of chips that behaves as one radio group, and keeps no state of its own: the parent
 * holds `value`, and a press hands the chip's value to `onPick`. A new choice shows once the
 * parent renders again with it. Disabling dims the whole row and blocks each chip.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';

type OptionChipsProps<Value> = {
  label: string;
  /**
   * `text` is also the React key, so two options of one row must not share it. `spoken` replaces
   * it for screen readers and falls back to `text`.
   */
  options: readonly { value: Value; text: string; spoken?: string }[];
  value: Value;
  onPick: (value: Value) => void;
  disabled?: boolean;
};

/** A few short options side by side, one of them chosen. */
export function OptionChips<Value>({ label, options, value, onPick, disabled = false }: OptionChipsProps<Value>) {
  const { colors } = usePalette();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={[styles.row, disabled && styles.dimmed]}>
      {options.map((option) => {
        // Compared by identity: primitives and null match as expected, while an object would have
        // to be the same instance.
        const selected = option.value === value;
        return (
          <Pressable
            key={option.text}
            accessibilityRole="radio"
            accessibilityLabel={option.spoken ?? option.text}
            accessibilityState={{ selected, disabled }}
            disabled={disabled}
            onPress={() => onPick(option.value)}
            style={[styles.chip, choiceFrame(selected, colors, 2)]}
          >
            <Text variant="bodyS" weight="semibold" tone={selected ? 'primary' : 'ink'}>
              {option.text}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  dimmed: { opacity: 0.6 },
  chip: {
    flexGrow: 1,
    minWidth: touch.min,
    minHeight: touch.min,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.lg,
  },
});
