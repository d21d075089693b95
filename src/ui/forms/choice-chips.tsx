/*
 * Lays out a radio group of chips that wraps onto further lines when the row is full. The chosen
 * value belongs to the caller: a press reports the option's value, and the chip looks selected
 * once that value comes back in. The look decides spacing, sizing and colours, while roles and
 * states stay the same for both.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '../text';
import { radii, touch, usePalette } from '../theme';
import { choiceFrame } from './choice-frame';

type ChoiceChipsProps<Value> = {
  /** What a screen reader calls the whole group. */
  label: string;
  /**
   * Each value also becomes the React key through String, so values must differ as text: two plain
   * objects would both give "[object Object]". The spoken text replaces the visible one for a
   * screen reader.
   */
  options: readonly { value: Value; text: string; spoken?: string }[];
  /**
   * Undefined stands for no choice yet, which leaves the chips unselected as long as no option has
   * that value itself.
   */
  value: Value | undefined;
  onPick: (value: Value) => void;
  disabled?: boolean;
  /** "framed" chips share the whole row; "filled" ones are as wide as their texts. */
  look?: 'framed' | 'filled';
  /** Framed chips with longer texts: all of one width, two to a line. */
  twoToALine?: boolean;
};

/** A few short options side by side, one of them chosen. */
export function ChoiceChips<Value>(props: ChoiceChipsProps<Value>) {
  const { label, options, value, onPick, disabled = false, look = 'framed' } = props;
  const { colors } = usePalette();
  const isFilled = look === 'filled';
  const fill = (selected: boolean) => ({
    borderColor: selected ? colors.primary : colors.lineStrong,
    backgroundColor: selected ? colors.primary : colors.surface,
  });
  // A selected filled chip has the primary colour behind its text, so the text needs the
  // contrasting tone; a framed one shows the primary colour in the text.
  const selectedTone = isFilled ? 'onPrimary' : 'primary';

  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      style={[styles.row, { gap: isFilled ? 8 : 6 }, disabled && styles.dimmed]}
    >
      {options.map((option) => {
        // Strict equality: an object as value must be the very same one as in the options, not an
        // equal copy.
        const selected = option.value === value;
        return (
          <Pressable
            key={String(option.value)}
            accessibilityRole="radio"
            accessibilityLabel={option.spoken ?? option.text}
            accessibilityState={{ selected, disabled }}
            disabled={disabled}
            onPress={() => onPick(option.value)}
            style={[
              styles.chip,
              styles[look],
              props.twoToALine && styles.half,
              isFilled ? fill(selected) : choiceFrame(selected, colors, 2),
            ]}
          >
            <Text variant="bodyS" weight="semibold" tone={selected ? selectedTone : 'ink'} style={styles.label}>
              {option.text}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Two bases of 40% and the gap fit on a line while a third would make 120% and wraps; the growth
 * of framed chips then fills the rest.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  dimmed: { opacity: 0.6 },
  chip: { maxWidth: '100%', minHeight: touch.min, justifyContent: 'center' },
  framed: { flexGrow: 1, minWidth: touch.min, paddingHorizontal: 10, borderRadius: radii.lg },
  filled: { minWidth: 56, paddingHorizontal: 12, borderWidth: 1, borderRadius: radii.md },
  half: { flexBasis: '40%', paddingVertical: 6 },
  label: { textAlign: 'center' },
});
