/*
 * Loads the day's review and hands it to Session as soon as the main load is ready, with a pending
 * layout until then. The path cards load beside it, so a slow or failed path load does not hold up
 * the rest; the queue is built again when they arrive.
 */
import { useAsync } from '@/core/use-async';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { afterReviews } from '@/shell/sender/review-sender';
import { DataPending, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { keepLesson, VocabHeader } from '../kit/vocab-header';
import { cardsToAsk, loadDay, loadPathCards } from './load-cards';
import { Session } from './session';

type ReviewScreenProps = { only?: 'grammar'; guide?: 'review' | 'grammarReview' };

export function ReviewScreen({ only, guide = 'review' }: ReviewScreenProps) {
  useGuide(guide);
  const isOnPath = usePathEnabled();
  const load = useAsync(
    () => afterReviews(loadDay),
    () => ({ pathCards: afterReviews(loadPathCards) }),
  );

  if (load.status === 'ready') {
    // The key is in the extras once that load has ended, so no key means waiting, and a key
    // without cards means failure.
    const { pathCards } = load.extras;
    const { queue } = cardsToAsk(load.data, pathCards, only);
    // They are still to come or have failed, or the app has learnt only since that the path is open.
    const rest = isOnPath && !pathCards && { isComing: !('pathCards' in load.extras), onLoad: load.reload };
    return <Session queue={queue} rest={rest || undefined} />;
  }
  return (
    <Screen spacing={16}>
      <VocabHeader onExit={keepLesson} />
      <DataPending load={load} layout="cards" />
    </Screen>
  );
}
