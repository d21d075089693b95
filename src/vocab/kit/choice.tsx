import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

const LOOKS = {
  none: { fill: 'surface', border: 'line', borderWidth: 1, icon: null },
  good: { fill: 'okBg', border: 'okBar', borderWidth: 2, icon: { name: 'check', color: 'ok' } },
  bad: { fill: 'dangerBg', border: 'danger', borderWidth: 2, icon: { name: 'close', color: 'danger' } },
} as const;

type ChoiceState = keyof typeof LOOKS;

/** How an answer looks where only the one that was picked is marked. */
export function pickedState<Value>(value: Value, picked: Value | null, right: Value): ChoiceState {
  if (value !== picked) return 'none';
  return value === right ? 'good' : 'bad';
}

type ChoiceProps = {
  label: string;
  /** The label's language, where it isn't that of the app. */
  language?: string;
  state?: ChoiceState;
  /** Tells the right answer from the wrong one where both are marked. */
  hasIcon?: boolean;
  /** Two to a row. */
  center?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** One answer among others, which counts as soon as it is pressed. */
export function Choice(props: ChoiceProps) {
  const { label, language, state = 'none', hasIcon = false, center = false, disabled = false, onPress } = props;
  const { colors } = usePalette();
  const { fill, border, borderWidth, icon } = LOOKS[state];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: state !== 'none', disabled }}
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
      {hasIcon && icon && <Icon name={icon.name} size={18} color={colors[icon.color]} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minWidth: touch.min,
    minHeight: 52,
    borderRadius: radii.lg,
  },
  half: { flexGrow: 1, flexBasis: '45%' },
  label: { flexGrow: 1, flexShrink: 1, userSelect: 'none' },
  centred: { textAlign: 'center' },
});
