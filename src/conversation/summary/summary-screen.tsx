/*
 * Waits for the last turn, ends the conversation and draws the answer as a summary page.
 * `useAsync` runs that chain and gives the screen its three states: a waiting page, an error with
 * a retry, and the finished summary. The promise of the ending is also handed to `noteEnd`, so
 * that other screens can wait for it. The ways out are `done` to the home screen, `playFloor` to a
 * next floor, and the practice link in the footer.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDuration } from '@/core/formatters';
import { targetName } from '@/core/i18n/lookup';
import { useAsync } from '@/core/use-async';
import { waitBriefly } from '@/core/wait';
import { practiseLink } from '@/lab';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import type { ConversationSummary } from '@/services/http/conversation/conversation.records';
import { conversationHref, type SummaryPlace } from '@/shell/navigation/conversation-links';
import { openHome } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { Banner, Button, PageTitle, RetryWarning, Screen, Text, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { scenarioTitle } from '../names';
import { conversationSettled, lastTurnOf, noteEnd } from '../turns/last-turn';
import { Corrections, WordsToPractise } from './corrections';
import { NaturalPhrasing } from './natural-phrasing';
import { FloorCard, TargetWordsCard } from './progress-cards';

/** Ends the conversation on the gateway, and shows what it brought. */
export function SummaryScreen({ place }: { place: SummaryPlace }) {
  const { t, i18n } = useTranslation();
  const isStillHere = useStillHere();
  const [isLeaving, setLeaving] = useState(false);
  // Looked up once per mount, so a retry uses the same function. `lastTurnOf` returns a function,
  // and the arrow around it is needed: given directly, React would take that function for the
  // initialiser and call it.
  const [lastTurnArrived] = useState(() => lastTurnOf(place.sessionId));
  const summary = useAsync(() => {
    // `end` is called only after the last turn has resolved. If that turn fails, the rejection
    // skips `end` and becomes this screen's error, and a reload goes through both steps again.
    const ended = lastTurnArrived().then(() => services.conversation.end(place.sessionId, i18n.language));
    // Whoever begins the same scenario meanwhile would otherwise take up the conversation that is being ended.
    noteEnd(place.sessionId, ended);
    return ended;
  });
  // The spoken guide waits for the finished data, so it doesn't talk over a waiting or failed
  // page.
  useGuide('summary', { when: summary.status === 'ready' });

  async function done() {
    // Disables the footer's “Done” during the wait, so a second press can't start a second
    // departure.
    setLeaving(true);
    // The home tabs count this talk.
    await waitBriefly(conversationSettled(place.sessionId));
    // The learner may have gone elsewhere during the wait. Opening home then would pull them away,
    // so the button is merely enabled again for their return.
    if (isStillHere()) openHome();
    else setLeaving(false);
  }

  const doneButton = (
    <Button variant="secondary" label={t('summary.done')} disabled={isLeaving} onPress={() => void done()} />
  );
  if (summary.status === 'loading') {
    return (
      <Screen footer={doneButton}>
        <WaitBlock note layout="cards" label={t('summary.preparing')} onRetry={summary.reload} />
      </Screen>
    );
  }
  // A `network` failure gets a text of its own, `summary.loadFailed`; other failures keep the
  // general wording of `failureText`.
  if (summary.status === 'error') {
    return (
      <Screen spacing={14}>
        <RetryWarning
          gap={14}
          message={t(failureText(summary.error, 'loading', { network: 'summary.loadFailed' }))}
          onRetry={summary.reload}
        />
        <Button variant="text" label={t('summary.done')} onPress={() => void done()} />
      </Screen>
    );
  }

  const { data } = summary;
  // With `||` an empty id in the address counts as missing too. Opened with just `sessionId=s1`,
  // the screen takes the scenario from the answer.
  const scenarioId = place.scenarioId || data.scenarioId;
  const scenario = scenarioTitle(t, scenarioId, data);
  // Both must be zero. Someone with 0 own turns but 4 seconds of speech still gets the full
  // summary below.
  if (data.ownTurns === 0 && data.speakingSeconds === 0) {
    return (
      <Screen spacing={16} footer={doneButton}>
        <Heading scenario={scenario} title={t('summary.emptyTitle')} />
        <Banner message={t('summary.emptyBody')} />
      </Screen>
    );
  }

  // Replaces the summary, so going back from the new floor doesn't return to it. The check stops a
  // late press from navigating once the learner has left.
  function playFloor(floor: number) {
    if (isStillHere()) router.replace(conversationHref({ scenarioId, floor }));
  }

  // The optional parts depend on their own counts: without suggestions, target words or words to
  // practise, those blocks are left out. The rescue banner always appears, with a count or with
  // the text for none.
  return (
    <Screen spacing={14} footer={<NextSteps words={data.words} onDone={() => void done()} />}>
      <Heading
        scenario={scenario}
        title={t('summary.title', { target: targetName(t), duration: formatDuration(data.speakingSeconds) })}
      />
      <Banner
        variant="ok"
        message={data.rescueCount > 0 ? t('summary.rescueNote', { count: data.rescueCount }) : t('summary.rescueNone')}
      />
      <FloorCard data={data} onPlay={playFloor} />
      {data.suggestionsUsed > 0 && (
        <Text variant="small" tone="muted">
          {t('summary.ownAndHelp', {
            own: t('summary.ownTurns', { count: data.ownTurns }),
            help: t('summary.suggestionsUsed', { count: data.suggestionsUsed }),
          })}
        </Text>
      )}
      {data.wordsTotal > 0 && <TargetWordsCard data={data} />}
      <Corrections fixes={data.fixes} />
      <NaturalPhrasing tips={data.naturalTips} natural={data.natural} />
      {data.words.length > 0 && <WordsToPractise words={data.words} />}
    </Screen>
  );
}

function Heading({ scenario, title }: { scenario: string; title: string }) {
  const { t } = useTranslation();
  return <PageTitle variant="h2" kicker={t('summary.kicker', { scenario })} kickerTone="primary" title={title} />;
}

/**
 * One button stretches over the free width: “Done” when there are no words, otherwise the practice
 * button, with “Done” keeping its natural width beside it. The link carries the words themselves,
 * not their ids.
 */
function NextSteps({ words, onDone }: { words: ConversationSummary['words']; onDone: () => void }) {
  const { t } = useTranslation();
  const hasWords = words.length > 0;
  return (
    <View style={styles.steps}>
      <Button variant="secondary" label={t('summary.done')} style={!hasWords && styles.wide} onPress={onDone} />
      {hasWords && (
        <Button
          label={t('summary.practiceWords', { count: words.length })}
          style={styles.wide}
          onPress={() => router.navigate(practiseLink(words.map(({ word }) => word)))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', gap: 10 },
  wide: { flex: 1 },
});
