import { useAsync } from '@/core/use-async';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { reviewSender } from '@/shell/sender/review-sender';
import { DataPending, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { keepLesson, VocabHeader } from '../kit/vocab-header';
import { loadCards } from './load-cards';
import { Session } from './session';

type ReviewScreenProps = { only?: 'grammar'; guide?: 'review' | 'grammarReview' };

export function ReviewScreen({ only, guide = 'review' }: ReviewScreenProps) {
  useGuide(guide);
  const isOnPath = usePathEnabled();
  const load = useAsync(() => reviewSender.sendFirst().then(() => loadCards(only)));

  if (load.status === 'ready') {
    const { queue, hasPathCards } = load.data;
    // Their request failed, or the app has learnt only since that the path is open.
    const lacksCards = isOnPath && !hasPathCards;
    return <Session queue={queue} onLoadRest={lacksCards ? load.reload : undefined} />;
  }
  return (
    <Screen spacing={16}>
      <VocabHeader onExit={keepLesson} />
      <DataPending load={load} layout="cards" />
    </Screen>
  );
}
