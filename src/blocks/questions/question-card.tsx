/*
 * Shows one question with its number, its stem and a way to answer: options if it has some, a text
 * field if not. The card keeps no answer of its own; `value` comes in and changes go out through
 * `onChange`. Grading closes the input and adds marks or a colored border, with a verdict below.
 * `locked` closes the input too, while answers are being sent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { Question, ResultItem } from '@/services/http/path/path-shared.records';
import { Card, Text, TextField } from '@/ui';
import { typeScale } from '@/ui/text';
import { radii, touch, usePalette } from '@/ui/theme';
import { OptionRow } from './option-row';
import { Verdict } from './verdict';

type QuestionCardProps = {
  q: Question;
  value: string;
  onChange: (value: string) => void;
  item: ResultItem | null;
  /**
   * Kept apart from `item`, which may be null in a graded set: the input then closes, but no
   * verdict is shown.
   */
  graded: boolean;
  /** The answers are on their way: what is graded must be what is shown. */
  locked?: boolean;
};

export function QuestionCard(props: QuestionCardProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();
  const { q, item, graded } = props;
  // An empty list of options counts as none, so such a question gets a text field instead of an
  // empty radio group.
  const isChoice = Boolean(q.options?.length);
  // Names the card for screen readers, and labels the input where the stem is missing or empty.
  const name = t('blocks.question', { n: q.n });
  return (
    <Card role="group" accessibilityLabel={name} padding={14} style={styles.card}>
      <View style={styles.heading}>
        <View style={[styles.number, { backgroundColor: colors.chip }]}>
          <Text variant="caption" weight="bold" tone="soft">
            {q.n}
          </Text>
        </View>
        {q.stem ? (
          <Text weight="semibold" language={target} style={styles.stem}>
            {q.stem}
          </Text>
        ) : null}
      </View>
      {isChoice ? <Choices {...props} label={q.stem || name} /> : <TypedAnswer {...props} label={q.stem || name} />}
      {graded && item && <Verdict item={item} showAnswer={!isChoice} />}
    </Card>
  );
}

/**
 * The card's props are passed on whole, with the accessible name of the input added.
 */
type AnswerProps = QuestionCardProps & { label: string };

function Choices({ q, value, onChange, item, graded, locked = false, label }: AnswerProps) {
  // With B as the answer and A chosen, B is marked right and A wrong, while a third option stays
  // unmarked. The answer is marked whether or not it was chosen.
  const markOf = (id: string) => {
    if (!graded || !item) return null;
    if (id === item.answer) return 'right';
    if (id !== value) return null;
    // Reached by the chosen option when its id isn't `item.answer`. The item may still count it as
    // correct, so `item.correct` decides.
    return item.correct ? 'right' : 'wrong';
  };
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.answer}>
      {q.options?.map((option) => (
        <OptionRow
          key={option.id}
          option={option}
          selected={option.id === value}
          mark={markOf(option.id)}
          disabled={graded || locked}
          onPress={() => onChange(option.id)}
        />
      ))}
    </View>
  );
}

/**
 * On grading, the field closes and loses its placeholder, so that an unanswered question doesn't
 * still invite typing. The border takes the `ok` color for a correct item and `danger` otherwise.
 */
function TypedAnswer({ q, value, onChange, item, graded, locked = false, label }: AnswerProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.answer}>
      <TextField
        value={value}
        onChangeText={onChange}
        editable={!graded && !locked}
        placeholder={graded ? undefined : t('blocks.answerPlaceholder')}
        placeholderTextColor={colors.muted}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        spellCheck={false}
        accessibilityLabel={label}
        style={[styles.field, graded && { borderWidth: 2, borderColor: item?.correct ? colors.ok : colors.danger }]}
      />
      {q.wordLimit !== null && (
        <Text variant="caption" tone="muted">
          {t('blocks.wordLimit', { count: q.wordLimit })}
        </Text>
      )}
    </View>
  );
}

/**
 * `number` is a pill of at least 26 by 26 that widens for longer numbers; `field` stands 4 above
 * the smallest touch height.
 */
const styles = StyleSheet.create({
  card: { gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  number: {
    minWidth: 26,
    minHeight: 26,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.pill,
  },
  stem: { flex: 1 },
  answer: { gap: 8 },
  field: { minHeight: touch.min + 4, paddingHorizontal: 12, fontSize: typeScale.body.fontSize },
});
