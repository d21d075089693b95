/*
 * Runs the vocabulary size test from start to result. `SizeTestScreen` fetches a test, and
 * `RunningTest` walks through its words, with the walk state deciding what is shown: a word, a
 * pause after too much silence, or the result. Answers go into a queue beside the walk, so sending
 * doesn't hold up the next word. The same queue is passed on to `Result`, which flushes it before
 * it finishes the test.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { failureText } from '@/services/failure-text';
import type { SizeTest } from '@/services/http/vocabulary/vocab.records';
import type { SizeTestAnswer } from '@/services/http/vocabulary/vocab.types';
import { Banner, ProgressBar, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { logged } from '../logged';
import { createAnswerQueue, isRefused } from './answer-queue';
import { Question } from './question';
import { Result } from './result';
import { Pause, TestPage } from './test-page';
import { afterAnswer, afterSilence, backToUnheard, isSilent, minutesLeft, START } from './walk';

export function SizeTestScreen() {
  const { t } = useTranslation();
  useGuide('vocabSizeTest');
  const test = useAsync(() => services.vocab.sizeTestStart().catch(logged('vocab.sizeTest.start')));

  if (test.status === 'loading') return <Pause waitsFor="loading" />;
  // A test without words is treated as a failed start. With a total of 0, `isSilent` would be true
  // from the outset, and its retry would lead back to the same place.
  if (test.status === 'error' || test.data.items.length === 0) {
    const error = test.status === 'error' ? test.error : null;
    const trouble = t(failureText(error, 'loading', { network: 'vocabProgress.sizeTest.startFailed' }));
    return <Pause trouble={trouble} onRetry={test.reload} />;
  }
  return <RunningTest test={test.data} onNewTest={test.reload} />;
}

function RunningTest({ test: { testId, items, meanings }, onNewTest }: { test: SizeTest; onNewTest: () => void }) {
  const { t } = useTranslation();
  // The initializer runs once per mount, so the queue and the answers in it outlast each
  // re-render.
  const [queue] = useState(() => createAnswerQueue((answers) => services.vocab.sizeTestAnswer(testId, answers)));
  const [walk, setWalk] = useState(START);
  const [isClosed, setClosed] = useState(false);
  const { index } = walk;
  const total = items.length;
  const item = items[index];
  // Words passed over just before this one don't count as work, and a single step doesn't either:
  // index 1 with none unheard gives false, index 4 with 2 unheard gives 2 and so true.
  const hasWork = index - walk.unheard > 1;

  // Nobody is to answer on for a test that the gateway no longer takes.
  if (isClosed) return <Pause trouble={t('vocabProgress.sizeTest.refused')} onRetry={onNewTest} />;
  // This has to come before the check for a missing item. If the last 3 of 10 words stay silent,
  // index is 10 and the test would otherwise be handed in. The retry goes back to the first of
  // them, here from index 10 to 7. A test of 2 words already stops after 2.
  if (isSilent(walk, total)) {
    const trouble = t('vocabProgress.sizeTest.silent');
    return <Pause hasWork={hasWork} trouble={trouble} onRetry={() => setWalk(backToUnheard(walk))} />;
  }
  if (!item) return <Result testId={testId} queue={queue} onNewTest={onNewTest} />;

  function answer(given: SizeTestAnswer) {
    queue.add(given);
    // Not awaited, so the next word comes at once. Failures are logged, and a refusal closes the
    // test; after other failures the walk goes on, and `Result` flushes the queue again.
    queue.flush().catch((error: unknown) => {
      logFailure('vocab.sizeTest.answer', error);
      if (isRefused(error)) setClosed(true);
    });
    setWalk(afterAnswer(walk));
  }

  // At 6 seconds a word, 25 words left are 150 seconds, shown as 3 minutes. The count doesn't fall
  // below 1.
  const place = t('vocabProgress.sizeTest.progress', { n: index + 1, total, count: minutesLeft(index, total) });
  // The key mounts a new page for each word, so the tap shield and the question's own state start
  // afresh.
  return (
    <TestPage key={item.id} hasWork={hasWork}>
      <Text variant="small" weight="semibold" tone="muted" aria-live="polite">
        {place}
      </Text>
      <ProgressBar value={index / total} label={t('vocabProgress.sizeTest.title')} />
      {walk.unheard > 0 && <Banner message={t('vocabProgress.sizeTest.passedOver')} />}
      <Question item={item} meanings={meanings} onAnswer={answer} onUnheard={() => setWalk(afterSilence(walk))} />
      <Text variant="caption" tone="muted">
        {t('vocabProgress.sizeTest.pseudoNote')}
      </Text>
    </TestPage>
  );
}
