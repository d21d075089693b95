/*
 * Shows a strip of options of which one is selected, announced as a list of tabs. The parent owns
 * the selection: a press only reports the option's value, and the highlight moves once `value`
 * comes back changed.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from './text';
import { radii, usePalette } from './theme';

/**
 * The type parameter carries the caller's own union of strings through to `onChange`, so the
 * handler need not cast.
 */
export type SegmentOption<Value extends string = string> = { value: Value; label: string };

type SegmentedControlProps<Value extends string> = {
  /**
   * Values must differ from each other, as they serve as React keys and decide which segment is
   * selected.
   */
  options: readonly SegmentOption<Value>[];
  value: Value;
  /**
   * Also called when the selected segment is pressed again.
   */
  onChange: (value: Value) => void;
};

export function SegmentedControl<Value extends string>({ options, value, onChange }: SegmentedControlProps<Value>) {
  const { colors } = usePalette();
  return (
    <View accessibilityRole="tablist" style={[styles.strip, { backgroundColor: colors.track }]}>
      {options.map((option) => {
        // If `value` matches no option, no segment is highlighted.
        const selected = option.value === value;
        return (
          <Pressable
            key={option.value}
            accessibilityRole="tab"
            accessibilityState={{ selected }}
            onPress={() => onChange(option.value)}
            style={[styles.segment, selected && { backgroundColor: colors.surface }]}
          >
            <Text
              variant="small"
              weight={selected ? 'bold' : 'semibold'}
              tone={selected ? 'ink' : 'soft'}
              style={styles.label}
            >
              {option.label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * With `flex: 1` the segments are equally wide whatever their labels. The least height of 40 and
 * the padding of 4 on both sides make the strip at least 48 high.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', padding: 4, gap: 4, borderRadius: radii.lg },
  segment: { flex: 1, minHeight: 40, borderRadius: radii.sm, alignItems: 'center', justifyContent: 'center' },
  label: { textAlign: 'center' },
});
