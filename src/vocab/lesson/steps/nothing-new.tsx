import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import type { VocabToday } from '@/services/http/vocabulary/vocab.records';
import { startOver } from '@/shell/navigation/go-back';
import { Button, PageTitle, Screen } from '@/ui';
import { VocabHeader } from '../../kit/vocab-header';
import { answeredCards } from '../../review/load-cards';

export function NothingNew({ day: { paused, reviewsDue, reviewWords, grammarReviews } }: { day: VocabToday }) {
  const { t } = useTranslation();
  // The count may promise cards that the session wouldn't have.
  const answered = answeredCards();
  const cards = [...reviewWords, ...grammarReviews];
  const open = cards.filter(({ id }) => !answered.has(id)).length;
  const count = reviewsDue - (cards.length - open);
  const canReview = count > 0 && open > 0;
  const footer = (
    <>
      {canReview && (
        <Button label={t('vocab.empty.review', { count })} onPress={() => router.replace('/vocab/review')} />
      )}
      <Button variant={canReview ? 'text' : 'primary'} label={t('vocab.empty.back')} onPress={() => startOver()} />
    </>
  );
  return (
    <Screen guideRoom footer={footer}>
      <VocabHeader />
      <PageTitle title={t('vocab.empty.title')} sub={t(paused ? `vocab.paused.${paused}` : 'vocab.empty.body')} />
    </Screen>
  );
}
