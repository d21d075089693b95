/*
 * Shows the graded block: the score of its items, whether it was passed, and what came back on the
 * writing. It only reads the result, and the button hands control back to the lesson, which
 * reports the block as done.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { BlockFeedback, BlockResult } from '@/services/http/path/blocks.records';
import { Banner, Button, Card, Text } from '@/ui';

type ResultViewProps = { result: BlockResult; hasSecondTry: boolean; wrote: boolean; onContinue: () => void };

/**
 * Whether the block was passed comes with the result and isn't worked out from the score. Missing
 * feedback is mentioned only if something was written. Who skipped the writing has an empty text
 * by now and sees neither card nor banner.
 */
export function ResultView({ result: { items, passed, feedback }, hasSecondTry, wrote, onContinue }: ResultViewProps) {
  const { t } = useTranslation();
  // Three correct items out of five give "right" 3 and "total" 5.
  const right = items.filter(({ correct }) => correct).length;
  // The wording depends on whether another try is left, and is used only when the block wasn't
  // passed.
  const notPassed = hasSecondTry ? 'grammar.notPassed' : 'blocks.notPassedFinal';
  return (
    <>
      <Card accessible accessibilityRole="summary" aria-live="polite" style={styles.score}>
        <Text variant="overline" tone="muted">
          {t('grammar.practiceScore')}
        </Text>
        <Text variant="h2" tone={passed ? 'ok' : 'warn'}>
          {t('grammar.scoreLine', { right, total: items.length })}
        </Text>
        <Text variant="bodyS" tone="soft">
          {t(passed ? 'grammar.passed' : notPassed)}
        </Text>
      </Card>
      {feedback ? <WriteFeedback feedback={feedback} /> : wrote && <Banner message={t('grammar.noFeedback')} />}
      <Button label={t('grammar.continue')} onPress={onContinue} />
    </>
  );
}

/**
 * The summary comes first, then each fix with the wrong wording struck out, the right one and the
 * reason. With no fixes the summary stands alone.
 */
function WriteFeedback({ feedback: { summary, fixes } }: { feedback: BlockFeedback }) {
  const { t } = useTranslation();
  return (
    <Card style={styles.feedback}>
      <Text variant="overline" tone="muted">
        {t('grammar.writeFeedback')}
      </Text>
      <Text variant="bodyS">{summary}</Text>
      {fixes.map(({ wrong, right, why }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same mistake may come twice.
        <View key={place}>
          <Text variant="bodyS" tone="danger" language={getTarget()} style={styles.struck}>
            {wrong}
          </Text>
          <Text variant="bodyS" weight="bold" tone="ok" language={getTarget()}>
            {right}
          </Text>
          <Text variant="caption" tone="muted">
            {why}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  score: { gap: 4 },
  feedback: { gap: 10 },
  struck: { textDecorationLine: 'line-through' },
});
