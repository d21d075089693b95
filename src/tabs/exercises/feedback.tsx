/*
 * Tells whether a graded answer was right, with the expected answer after a wrong one and the
 * explanation if there is one. It sits in a `LiveView`, and one tone colours both the border and
 * the heading.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { ResultItem } from '@/services/http/path/path-shared.records';
import { LiveView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

/** `answerLabel` stands in for an expected answer that is only the id of a choice. */
export function Feedback({ item, answerLabel }: { item: ResultItem; answerLabel?: string | null }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const tone = item.correct ? 'ok' : 'danger';
  // Only null or undefined falls back to `item.answer`; an empty label would leave the answer line
  // out.
  const answer = answerLabel ?? item.answer;
  return (
    <LiveView style={[styles.feedback, { borderStartColor: colors[tone] }]}>
      <Text variant="bodyS" weight="bold" tone={tone}>
        {t(item.correct ? 'practiceGen.correct' : 'practiceGen.wrong')}
      </Text>
      {!item.correct && answer ? <Text variant="bodyS">{t('practiceGen.answerIs', { answer })}</Text> : null}
      {item.explain ? (
        <Text variant="small" tone="muted">
          {item.explain}
        </Text>
      ) : null}
    </LiveView>
  );
}

const styles = StyleSheet.create({ feedback: { gap: 2, paddingStart: 12, borderStartWidth: 3 } });
