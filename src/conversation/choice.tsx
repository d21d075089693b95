/*
 * Draws a set of radio options and reports the one that is pressed. It holds no selection of its
 * own: the parent passes `value`, and a press shows only when the parent hands the new one back.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';

type ChoiceProps<Value> = {
  /** For screen readers; the heading above says the same. */
  label: string;
  /**
   * The values also serve as React keys, so no two options may share one.
   */
  options: readonly { value: Value; label: string }[];
  value: Value;
  /**
   * Called for a press on the selected option, too.
   */
  onChange: (value: Value) => void;
  /**
   * Gives an option a basis of 40%: two take 80% of a line, a third would make 120% and wraps. A
   * last one left alone grows to the full width.
   */
  twoToALine?: boolean;
};

/** A few short options in a row that wraps. */
export function Choice<Value extends string | number>(props: ChoiceProps<Value>) {
  const { colors } = usePalette();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={props.label} style={styles.row}>
      {props.options.map(({ value, label }) => {
        // Compared strictly, so the number 1 doesn't select the text '1'. A value that is not
        // among the options leaves them all unselected.
        const selected = value === props.value;
        return (
          <Pressable
            key={value}
            accessibilityRole="radio"
            accessibilityLabel={label}
            accessibilityState={{ selected, checked: selected }}
            onPress={() => props.onChange(value)}
            style={[styles.option, props.twoToALine && styles.half, choiceFrame(selected, colors, 2)]}
          >
            <Text variant="small" weight="semibold" tone={selected ? 'primary' : 'soft'} style={styles.label}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  option: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: touch.min,
    justifyContent: 'center',
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: radii.md,
  },
  half: { flexBasis: '40%' },
  label: { textAlign: 'center' },
});
