/*
 * Takes a real exam score as free text and shows below it either a hint or the range it must lie
 * in. The text stays in `values.declared` exactly as typed and is parsed on each render just to
 * judge it, so a half-typed "5." is kept while it counts as invalid.
 */
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet } from 'react-native';
import { NextView } from '@/block-kit';
import { formatDecimal } from '@/core/formatters';
import { ErrorLine, Text, TextField } from '@/ui';
import { declaredValid, optionsFor, parseScore } from '../goal-rules';
import { Field, type FieldProps } from './field';

/** A score that the learner got in the real exam. */
export function ScoreField({ goal, values, onChange, locked }: FieldProps) {
  const { t, i18n } = useTranslation();
  const options = optionsFor(values.exam, goal);
  // An empty text parses to null and is valid. "x" gives NaN, which fails both comparisons with
  // the range.
  const isValid = declaredValid(parseScore(values.declared), options);
  const written = (score: number) => formatDecimal(score, i18n.language);
  const title = t('goalPick.declaredTitle');
  // Without options there is no range to name: the minimum would read Infinity and the maximum
  // -Infinity. The hint stays in that case.
  return (
    <Field title={title}>
      <TextField
        accessibilityLabel={title}
        placeholder={t('goalPick.declaredPlaceholder')}
        keyboardType="numbers-and-punctuation"
        returnKeyType="done"
        maxLength={7}
        value={values.declared}
        hasError={!isValid}
        readOnly={locked}
        onChangeText={(declared) => onChange({ ...values, declared })}
        onSubmitEditing={() => Keyboard.dismiss()}
        style={styles.input}
      />
      {isValid || options.length === 0 ? (
        <Text variant="caption" tone="muted">
          {t('goalPick.declaredHint')}
        </Text>
      ) : (
        <NextView>
          <ErrorLine
            message={t('goalPick.declaredInvalid', {
              min: written(Math.min(...options)),
              max: written(Math.max(...options)),
            })}
          />
        </NextView>
      )}
    </Field>
  );
}

const styles = StyleSheet.create({ input: { minHeight: 48, paddingHorizontal: 14, fontSize: 16 } });
