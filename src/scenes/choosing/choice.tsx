/*
 * Draws one answer as a button whose colours tell whether it was picked and whether that was
 * right. `choiceState` derives a state from the value, the pick and the right answer; `LOOKS` maps
 * it to palette names and a border width, which `Choice` paints. The pick itself is kept by the
 * caller, who passes the state in.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type ChoiceState = 'none' | 'good' | 'bad';

/**
 * Only the picked answer is ever marked. With "a" picked and "b" right, "a" is `bad` and "b" stays
 * `none`, so a miss doesn't give the answer away. Values are compared with `===`, so objects must
 * be the same instance.
 */
export function choiceState<Value>(value: Value, picked: Value | null, right: Value): ChoiceState {
  if (value !== picked) return 'none';
  return value === right ? 'good' : 'bad';
}

/**
 * The padding gives back what a border takes: 1 + 16 and 2 + 15 both make 17 at the sides.
 */
const LOOKS = {
  none: { fill: 'surface', border: 'line', borderWidth: 1 },
  good: { fill: 'okBg', border: 'okBar', borderWidth: 2 },
  bad: { fill: 'dangerBg', border: 'danger', borderWidth: 2 },
} as const;

type ChoiceProps = {
  label: string;
  /** The label's language, where it isn't that of the app. */
  language?: string;
  state: ChoiceState;
  onPress: () => void;
  /** Two to a row. */
  center?: boolean;
  disabled?: boolean;
};

export function Choice({ label, language, state, onPress, center = false, disabled = false }: ChoiceProps) {
  const { colors } = usePalette();
  const { fill, border, borderWidth } = LOOKS[state];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected: state !== 'none' }}
      disabled={disabled}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.choice,
        center && styles.half,
        { backgroundColor: colors[fill], borderColor: colors[border], borderWidth, opacity: pressed ? 0.85 : 1 },
        // The label stays where it is when the border grows.
        { paddingHorizontal: 17 - borderWidth, paddingVertical: 12 - borderWidth },
      ]}
    >
      <Text weight="semibold" language={language} style={[styles.label, center && styles.centred]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  choice: { minHeight: 52, justifyContent: 'center', borderRadius: radii.lg },
  half: { flexGrow: 1, flexBasis: '45%' },
  label: { userSelect: 'none' },
  centred: { textAlign: 'center' },
});
