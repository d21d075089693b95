/*
 * Shows a text with its errors marked, a card that explains one of them and, where there are
 * several, a row of numbered buttons. Marks, card and buttons share one selected position, an
 * index into the errors that starts at the first. A tap on a mark also brings the card into view,
 * while the buttons, which sit right below the card, only select.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import type { FeedbackError } from '@/services/http/exam/exam-writing.records';
import { Button, Card, MarkedText, Pill, Text, useRevealView } from '@/ui';

/** A graded text with its errors marked, and the one that the learner picked explained. */
export function ErrorsView({ text, errors }: { text: string; errors: readonly FeedbackError[] }) {
  const { t } = useTranslation();
  const [selected, setSelected] = useState(0);
  // The view behind it is marked as not collapsable, since Android may otherwise leave out a view
  // that only wraps others, and the ref would have nothing native to point at.
  const explanation = useRef<View>(null);
  const reveal = useRevealView();
  // Undefined for an empty list: the hint then says that there are no errors, and the card is left
  // out.
  const error = errors[selected];

  const explain = (position: number) => {
    // The card is mounted from the start if there are errors, so its ref can be used before the
    // new selection is rendered.
    setSelected(position);
    // Below a whole essay it is off the screen.
    reveal(explanation.current);
  };

  return (
    <>
      <Card radius="lg">
        <MarkedText text={text} wrongs={errors} selected={selected} onSelect={explain} />
      </Card>
      <Text variant="small" tone={error ? 'soft' : 'ok'}>
        {error ? t('exam.writing.result.tapHint', { count: errors.length }) : t('exam.writing.result.noErrors')}
      </Text>
      {error && (
        <View ref={explanation} collapsable={false}>
          <Card aria-live="polite" style={styles.error}>
            <Text weight="semibold" tone="danger">{`${selected + 1}. ${error.wrong}`}</Text>
            <Pill
              label={textOr(t, `exam.writing.result.errorType.${error.type}`, t('exam.writing.result.errorType.other'))}
              tone="danger"
            />
            <Text weight="bold" tone="ok">
              {error.fix}
            </Text>
            <Text variant="small" tone="soft">
              {error.why}
            </Text>
          </Card>
        </View>
      )}
      {errors.length > 1 && (
        <View style={styles.chips}>
          {[...errors.keys()].map((position) => (
            <Button
              key={position}
              label={t('exam.writing.result.errorChip', { n: position + 1 })}
              variant={position === selected ? 'primary' : 'secondary'}
              size="xs"
              fullWidth={false}
              onPress={() => setSelected(position)}
            />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ error: { gap: 6 }, chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
