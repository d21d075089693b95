/*
 * Shows that there is no lesson to start, with the reason if learning is paused, and offers the
 * due reviews instead.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { startOver } from '@/shell/navigation/go-back';
import { Button, PageTitle, Screen } from '@/ui';
import { VocabHeader } from '../../kit/vocab-header';
import type { NothingToLearn } from './plan-lesson';

export function NothingNew({ paused, due }: NothingToLearn) {
  const { t } = useTranslation();
  // With reviews due, they get the main button and going back turns into a text button. `replace`
  // keeps this screen out of the way back from the reviews.
  const footer = (
    <>
      {due > 0 && (
        <Button label={t('vocab.empty.review', { count: due })} onPress={() => router.replace('/vocab/review')} />
      )}
      <Button variant={due > 0 ? 'text' : 'primary'} label={t('vocab.empty.back')} onPress={() => startOver()} />
    </>
  );
  return (
    <Screen footer={footer}>
      <VocabHeader />
      <PageTitle title={t('vocab.empty.title')} sub={t(paused ? `vocab.paused.${paused}` : 'vocab.empty.body')} />
    </Screen>
  );
}
