import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

type ChoiceProps = {
  label: string;
  /** The label's language, where it isn't that of the app. */
  language?: string;
  state?: 'none' | 'good' | 'bad';
  disabled?: boolean;
  onPress: () => void;
};

/** One answer among others, which counts as soon as it is pressed. */
export function Choice({ label, language, state = 'none', disabled = false, onPress }: ChoiceProps) {
  const { colors } = usePalette();
  const look = {
    none: { backgroundColor: colors.surface, borderColor: colors.line, borderWidth: 1 },
    good: { backgroundColor: colors.okBg, borderColor: colors.okBar, borderWidth: 2 },
    bad: { backgroundColor: colors.dangerBg, borderColor: colors.danger, borderWidth: 2 },
  }[state];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: state !== 'none', disabled }}
      disabled={disabled}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.choice, look, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Text weight="semibold" language={language} style={styles.label}>
        {label}
      </Text>
      {state === 'good' && <Icon name="check" size={18} color={colors.ok} />}
      {state === 'bad' && <Icon name="close" size={18} color={colors.danger} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minWidth: touch.min,
    minHeight: touch.min + 4,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radii.lg,
  },
  label: { flexGrow: 1, flexShrink: 1, userSelect: 'none' },
});
