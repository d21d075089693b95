/*
 * Shows choices as a radio group and, once graded, marks which were right or wrong. `Options`
 * works out a verdict for each choice from the value and the grade, and `Option` turns verdict and
 * selection into colours and an icon. The selection itself is held by the caller, which learns of
 * a tap through `onChange`.
 */
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { ConceptImage, Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import type { AnswerProps } from './answer-props';

/**
 * `id` is what is sent as the answer, so it has to be unique within the group.
 */
type Choice = { id: string; text: string; imageUrl?: string | null };
type Verdict = 'right' | 'wrong' | null;

export function Options({
  options,
  label,
  value,
  onChange,
  graded,
}: AnswerProps & { options: Choice[]; label: string }) {
  // With C chosen and B expected, B is right, C is wrong and A gets no mark.
  const verdictOf = (id: string): Verdict => {
    if (!graded) return null;
    // The gateway may accept several choices while it names one, or none.
    if (id === value && graded.correct) return 'right';
    // Also marks the expected choice when another was accepted: with A chosen and correct while B
    // is named, both are right.
    if (id === graded.answer) return 'right';
    return id === value ? 'wrong' : null;
  };
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.options}>
      {options.map((choice) => (
        <Option
          key={choice.id}
          choice={choice}
          selected={choice.id === value}
          verdict={verdictOf(choice.id)}
          onPress={graded ? undefined : () => onChange(choice.id)}
        />
      ))}
    </View>
  );
}

type OptionProps = { choice: Choice; selected: boolean; verdict: Verdict; onPress?: () => void };

function Option({ choice: { id, text, imageUrl }, selected, verdict, onPress }: OptionProps) {
  const { colors } = usePalette();
  // A verdict outranks the selection. The chosen one has a verdict after grading, so the
  // `selected` colours appear only before it.
  const frame = {
    right: { borderColor: colors.ok, backgroundColor: colors.okBg },
    wrong: { borderColor: colors.danger, backgroundColor: colors.dangerBg },
    selected: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
    idle: { borderColor: colors.lineStrong, backgroundColor: colors.surface },
  }[verdict ?? (selected ? 'selected' : 'idle')];
  // A choice that is only a picture goes by its letter.
  const label = text || id;
  // Without `onPress`, as after grading, the choice is disabled for touch and announced as such.
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ selected, checked: selected, disabled: !onPress }}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.option, frame]}
    >
      {imageUrl ? <ConceptImage concept={id} uri={imageUrl} size={88} /> : null}
      <Text language={getTarget()} style={styles.label}>
        {label}
      </Text>
      {verdict && <Icon name={verdict === 'right' ? 'check' : 'close'} size={18} color={frame.borderColor} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  options: { gap: 8 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1.5,
    borderRadius: radii.lg,
  },
  label: { flex: 1, userSelect: 'none' },
});
