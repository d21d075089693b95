/*
 * Draws a strip of equally wide segments, one per option, with the current one highlighted. The
 * parent holds `value`: a press hands the option's value to `onChange`, also when it is the
 * current one, and the highlight moves once the new `value` comes in.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { FittedText } from '../inside/fitted-text';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

/**
 * `value` is also the React key, so no two options may share one.
 */
type SegmentOption<Value extends string = string> = { value: Value; label: string };

type SegmentedControlProps<Value extends string> = {
  options: readonly SegmentOption<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** What a screen reader calls the choice. */
  label?: string;
};

/**
 * `Value` is inferred from the props, so a caller with a union of strings gets that union in
 * `onChange`, not a plain string.
 */
export function SegmentedControl<Value extends string>({
  options,
  value,
  onChange,
  label,
}: SegmentedControlProps<Value>) {
  const { colors } = usePalette();
  return (
    <View
      accessibilityRole="tablist"
      accessibilityLabel={label}
      style={[styles.strip, { backgroundColor: colors.track }]}
    >
      {options.map((option) => {
        // A `value` that matches no option leaves every segment without a highlight.
        const selected = option.value === value;
        return (
          <Pressable
            key={option.value}
            accessibilityRole="tab"
            accessibilityState={{ selected }}
            onPress={() => onChange(option.value)}
            style={[styles.segment, selected && { backgroundColor: colors.surface }]}
          >
            <SegmentLabel text={option.label} selected={selected} />
          </Pressable>
        );
      })}
    </View>
  );
}

/** A phrase goes on in a second line; a single word too long for its place shrinks, since it would break anywhere. */
function SegmentLabel({ text, selected }: { text: string; selected: boolean }) {
  const { colors } = usePalette();
  // Without `as const` both names would widen to `string`.
  const look = { variant: 'small', weight: selected ? 'bold' : 'semibold' } as const;
  const style = [styles.label, { color: selected ? colors.ink : colors.inkSoft }];
  // "Slow" has no space and may shrink to fit; "Very slow" has one, keeps its size and can wrap.
  if (!text.includes(' ')) return <FittedText text={text} {...look} smallest={0.6} style={style} />;
  return (
    <Text {...look} style={style}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', padding: 4, gap: 4, borderRadius: radii.lg },
  segment: { flex: 1, minHeight: 40, paddingVertical: 4, borderRadius: radii.sm, justifyContent: 'center' },
  label: { textAlign: 'center' },
});
