/*
 * Turns a graded block result into a column: a verdict card with the score, then the criteria,
 * then one card per fix. The criteria and fixes are each left out when their list is empty, and
 * missing feedback counts as empty lists, so a result with nothing but a score still renders.
 * Shares from 0 to 1 become whole percentages through one helper, which keeps the figures
 * consistent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { textOr } from '@/core/i18n/lookup';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Card } from '../card';
import { Text } from '../text';
import { FixCard } from './fix-card';

type FeedbackCardProps = {
  /**
   * Only these three fields are needed, so a caller can pass an object that isn't a complete block
   * result.
   */
  result: Pick<BlockResult, 'passed' | 'score' | 'feedback'>;
  /** The score of the first try, from 0 to 1. */
  previousScore?: number | null;
};

/** How a spoken or written answer of the path was graded. */
export function FeedbackCard({ result: { passed, score, feedback }, previousScore = null }: FeedbackCardProps) {
  // The i18n object supplies the language in which the numbers are formatted, the same one the
  // texts use.
  const { t, i18n } = useTranslation();
  // Rounds before formatting: a share of 0.847 becomes 84.7 and then 85.
  const percent = (share: number) => formatInteger(Math.round(share * 100), i18n.language);
  const criteria = feedback?.criteria ?? [];
  // The number counts from 1 and serves twice, as the React key and as the "1. " before the wrong
  // wording. It follows the order of the feedback, so reordering the fixes renumbers them.
  const fixes = (feedback?.fixes ?? []).map((fix, index) => ({ ...fix, n: index + 1 }));

  // The earlier score is compared with null and not tested for truth, so a first try of 0 still
  // shows the change. A fix whose reason is blank gets a general text in its place.
  return (
    <View style={styles.column}>
      <Card tone={passed ? 'primarySoft' : 'warn'} style={styles.lines}>
        <Text variant="caption" weight="bold" tone="soft">
          {t(passed ? 'blockWrite.passed' : 'blockWrite.notYet')}
        </Text>
        <Text variant="h2" accessibilityRole="header">
          {previousScore === null
            ? t('blockWrite.score', { score: percent(score) })
            : t('blockWrite.scoreChange', { before: percent(previousScore), after: percent(score) })}
        </Text>
        {feedback?.summary ? <Text variant="bodyS">{feedback.summary}</Text> : null}
      </Card>
      {criteria.length > 0 && (
        <Card role="group" accessibilityLabel={t('blockWrite.criteriaTitle')} style={styles.lines}>
          {criteria.map(({ id, score }) => (
            <View key={id} style={styles.row}>
              <Text variant="bodyS" style={styles.label}>
                {textOr(t, `blockWrite.criterion.${id}`, id)}
              </Text>
              <Text variant="bodyS" weight="bold">
                {t('blockWrite.percent', { n: percent(score) })}
              </Text>
            </View>
          ))}
        </Card>
      )}
      {fixes.length > 0 && (
        <Text variant="caption" weight="bold" tone="muted">
          {t('blockWrite.fixesTitle', { count: fixes.length })}
        </Text>
      )}
      {fixes.map(({ n, wrong, right, why }) => (
        <FixCard key={n} wrong={`${n}. ${wrong}`} right={right} why={why.trim() ? why : t('blocks.marksMissing')} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  lines: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
});
