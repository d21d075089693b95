/*
 * Draws the fields that hang on an exam: the exam itself, its test type and the target score. Each
 * takes its choices from the loaded goal, draws nothing where there is too little to choose from,
 * and hands a complete new set of values to `onChange`. They keep no state of their own.
 */
import { useTranslation } from 'react-i18next';
import { formatDecimal } from '@/core/formatters';
import { variantName } from '@/exam';
import { ChoiceChips, ChoiceRow, Text } from '@/ui';
import { optionsFor, recordedVariant, variantsOf, withExam } from '../goal-rules';
import { ChoiceField, Field, type FieldProps } from './field';

/**
 * A pick goes through `withExam`, because the old test type and target may not exist in the new
 * exam. For an exam other than the saved one with the scores 5, 6, 7 and 8, the target becomes 7,
 * the one at index 2.
 */
export function ExamField({ goal, values, onChange, locked }: FieldProps) {
  const { t } = useTranslation();
  if (goal.exams.length < 2) return null;
  return (
    <ChoiceField title={t('goalPick.examTitle')}>
      {goal.exams.map(({ id, name }) => (
        <ChoiceRow
          key={id}
          icon="graduation"
          title={name}
          caption={t('goalPick.examCaption')}
          selected={id === values.exam}
          disabled={locked}
          onPress={() => onChange(withExam(values, id, goal))}
        />
      ))}
    </ChoiceField>
  );
}

export function VariantField({ goal, values, onChange, locked }: FieldProps) {
  const { t } = useTranslation();
  const variants = variantsOf(values.exam, goal);
  if (variants.length < 2) return null;
  // Null where no test type is on record. The form then starts with the first one offered, and no
  // hint appears whatever is picked.
  const recorded = recordedVariant(values.exam, goal);
  const note = recorded !== null && recorded !== values.variant && (
    <Text variant="caption" tone="muted">
      {t('exam.goal.variantHint')}
    </Text>
  );
  return (
    <ChoiceField title={t('exam.goal.variant')} note={note}>
      {variants.map((variant) => (
        <ChoiceRow
          key={variant}
          icon="graduation"
          title={variantName(t, variant)}
          selected={variant === values.variant}
          disabled={locked}
          onPress={() => onChange({ ...values, variant })}
        />
      ))}
    </ChoiceField>
  );
}

export function TargetField({ goal, values, onChange, locked }: FieldProps) {
  const { t, i18n } = useTranslation();
  const options = optionsFor(values.exam, goal).map((value) => {
    const text = formatDecimal(value, i18n.language);
    return { value, text, spoken: t('goalPick.targetA11y', { value: text }) };
  });
  // A single score is still shown, unlike a single exam or test type, because `target` can be null
  // until one is picked.
  if (options.length === 0) return null;
  const title = t('goalPick.targetTitle');
  return (
    <Field title={title}>
      <ChoiceChips
        look="filled"
        label={title}
        options={options}
        value={values.target ?? undefined}
        disabled={locked}
        onPick={(target) => onChange({ ...values, target })}
      />
    </Field>
  );
}
