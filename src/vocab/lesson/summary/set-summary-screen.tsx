/*
 * Shows how a lesson ended: the words learnt or used, those still unclear, and the ways on. The
 * summary hook saves the reviews and loads the set, and the blocks here depend on separate parts
 * of its answer, so the lesson's words can stand beside a spinner or a warning. Both warnings
 * retry through the same reload, which runs the saving and the loading again.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { failureText } from '@/services/failure-text';
import { conversationHref } from '@/shell/navigation/conversation-links';
import { startOver, useGoBack } from '@/shell/navigation/go-back';
import { Button, PageTitle, RetryWarning, Screen, Text, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { Saving, TierLine, UnclearCard, WordsCard } from './summary-parts';
import { useSummary } from './use-summary';

/**
 * These messages go with load.error only, as the load fails just when the reviews weren't saved. A
 * set that couldn't be loaded arrives as setFailure and gets the loading texts.
 */
const TROUBLES = { network: 'vocab.summary.saveFailed', server_error: 'blocks.error.generic' } as const;

export function SetSummaryScreen({ setId }: { setId?: string }) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  const { load, isSaving, isFromList, setFailure, title, scenarioId, used, unused, unclear, tier } = useSummary(setId);
  useGuide('vocabSetSummary');

  const total = used.length + unused.length;
  const hasUsed = used.length > 0;
  // The conversation is offered only while no word has been used yet and there is a scenario. Done
  // then steps back to the secondary look.
  const talkId = hasUsed ? null : scenarioId;
  const overline = title ? t('vocab.summary.overline', { title }) : t('vocab.summary.overlineNoTitle');
  // With 1 used and 3 unused words the headline gets 1 of 4; with none used it counts all 4 as
  // learnt.
  const headline = hasUsed
    ? t('vocab.summary.usedHeadline', { used: used.length, total })
    : t('vocab.summary.learnedHeadline', { count: total });

  // Done waits for the saving, since closing the screen ends the lesson. A failed save enables it
  // again, so the learner isn't held here.
  const footer = (
    <>
      {talkId ? (
        <Button
          icon="chat"
          label={t('vocab.summary.talk')}
          onPress={() => router.navigate(conversationHref({ scenarioId: talkId }))}
        />
      ) : null}
      <Button
        variant={talkId ? 'secondary' : 'primary'}
        label={t('vocab.summary.done')}
        disabled={isSaving}
        onPress={() => (isFromList ? goBack() : startOver())}
      />
    </>
  );
  // With no words to count, the overline becomes the title, so no headline speaks of 0 words.
  return (
    <Screen spacing={16} footer={footer}>
      {total > 0 ? (
        <PageTitle variant="h2" kicker={overline} title={headline} />
      ) : (
        <PageTitle variant="h2" title={overline} />
      )}
      {isSaving && <Saving />}
      {load.status === 'loading' && total === 0 && <WaitBlock layout="cards" onRetry={load.reload} />}
      {load.status === 'error' && (
        <RetryWarning size="sm" message={t(failureText(load.error, 'sending', TROUBLES))} onRetry={load.reload} />
      )}
      {setFailure !== null && (
        <RetryWarning size="sm" message={t(failureText(setFailure, 'loading'))} onRetry={load.reload} />
      )}
      {hasUsed && <WordsCard title={t('vocab.summary.used')} words={used} tone="ok" />}
      {unused.length > 0 && (
        <WordsCard title={t(hasUsed ? 'vocab.summary.notUsed' : 'vocab.summary.learned')} words={unused}>
          <Text variant="caption" tone="muted">
            {t('vocab.summary.nextReview')}
          </Text>
        </WordsCard>
      )}
      {unclear.length > 0 && <UnclearCard words={unclear} />}
      {tier && <TierLine tier={tier} />}
    </Screen>
  );
}
