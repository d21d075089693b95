/*
 * Hands in a size test and shows its estimate with a suggested tier. `finish` runs as one chain
 * inside `useAsync`, and its state picks the page: a waiting pause, a pause with trouble, or the
 * estimate itself. The kind of error decides whether a retry repeats the hand-in with the same
 * queue or asks for a new test.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import { Button, Card, PageTitle, Text } from '@/ui';
import { tierName } from '../../kit/meanings';
import { logged } from '../logged';
import { type AnswerQueue, isRefused } from './answer-queue';
import { Pause, TestPage } from './test-page';

const TROUBLES = { network: 'vocabProgress.sizeTest.finishFailed', server_error: 'blocks.error.generic' } as const;

async function finish(testId: string, queue: AnswerQueue) {
  // The answers have to be in before the test is finished. If this rejects, `sizeTestFinish` isn't
  // called and the error ends up in the error state below.
  await queue.flush(true);
  const result = await services.vocab.sizeTestFinish(testId);
  // Progress is needed just for the tier's name, so its failure becomes null and doesn't cost the
  // learner the estimate.
  const progress = await services.vocab.progress().catch(() => null);
  // `tierSuggested` is an index into `tiers`. Without progress, or past the end of the list, the
  // id is undefined and the text without a name is used.
  return { ...result, tierId: progress?.tiers[result.tierSuggested]?.id };
}

type ResultProps = { testId: string; queue: AnswerQueue; onNewTest: () => void };

/** Hands the test in and shows the estimate. */
export function Result({ testId, queue, onNewTest }: ResultProps) {
  const { t, i18n } = useTranslation();
  const router = useRouter();
  const result = useAsync(() => finish(testId, queue).catch(logged('vocab.sizeTest.finish')));

  if (result.status === 'loading') return <Pause hasWork waitsFor="scoring" />;
  if (result.status === 'error') {
    // A refused test can't be handed in again, so the retry starts a new one instead of running
    // `finish` with the same id.
    if (isRefused(result.error)) return <Pause trouble={t('vocabProgress.sizeTest.refused')} onRetry={onNewTest} />;
    const trouble = t(failureText(result.error, 'sending', TROUBLES));
    return <Pause hasWork trouble={trouble} onRetry={result.reload} />;
  }
  const { sizeEst, tierSuggested, tierId } = result.data;
  // The index counts from 0 and learners count from 1: a suggested index of 2 is shown as 3.
  const n = tierSuggested + 1;
  return (
    <TestPage
      footer={
        <Button label={t('vocabProgress.sizeTest.seeProgress')} onPress={() => router.dismissTo('/vocab/progress')} />
      }
    >
      <PageTitle
        kicker={t('vocabProgress.sizeTest.resultOverline')}
        title={t('vocabProgress.sizeTest.result', { value: formatInteger(sizeEst, i18n.language) })}
      />
      <Card style={styles.card}>
        <Text weight="bold">
          {tierId
            ? t('vocabProgress.sizeTest.suggested', { n, name: tierName(t, tierId) })
            : t('vocabProgress.sizeTest.suggestedNoName', { n })}
        </Text>
        <Text variant="caption" tone="muted">
          {t('vocabProgress.sizeTest.resultNote')}
        </Text>
      </Card>
    </TestPage>
  );
}

const styles = StyleSheet.create({ card: { gap: 6 } });
