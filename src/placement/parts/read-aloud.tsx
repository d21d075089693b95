/*
 * Has the learner read sentences aloud and hands each take to the placement queue, which uploads
 * it while the test goes on. The outer component keeps the current place in state and chooses anew
 * when the screen gains focus and after each take; the page below it runs the microphone, a
 * countdown before the first sentence, and the line that tells what went wrong. The page isn't
 * keyed by sentence, so its state lives on from one to the next. The part ends when no sentence is
 * left, or at once when the run was already stopped.
 */
import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import type { PlacementForm } from '@/services/http/placement/placement.records';
import type { Take } from '@/sound/device.types';
import { isRefusal, isTooShort } from '@/sound/recorder/recorder-error';
import { Button, Card, Icon, InView, PageTitle, Screen, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { useSpeakInput } from '@/voice/listening/speak-input';
import { micGlow } from '@/voice/listening/voice-bar';
import { placementQueue, useEarlyExit, usePlacementQueue } from '../placement-queue';
import { runStanding } from '../run-standing';
import { nextToRead } from '../whats-left';
import { type PartActions, usePartDone } from './part';
import { TakeLine, useTakeProblem } from './take-line';
import { QuestionHeader } from './test-header';

const COUNTDOWN_S = 3;

type Sentence = PlacementForm['sentences'][number];
type Ways = { onEarlyExit: () => void; onCantRead: () => void };

export function ReadAloud({ sentences, onDone, ...actions }: PartActions & Ways & { sentences: readonly Sentence[] }) {
  // Chosen after each take, and not with every answer of the gateway: the sentence must not change while it is read.
  const [place, setPlace] = useState(() => nextToRead(sentences, 0, placementQueue.get()));
  // Searches from the first sentence each time, so that one whose take was rejected can come up
  // again. It reads the queue directly and not through the hook, which would tie the choice to
  // each upload's answer.
  const chooseNext = useCallback(() => setPlace(nextToRead(sentences, 0, placementQueue.get())), [sentences]);
  useFocusEffect(chooseNext);
  // `useState` calls the function once, on mounting, so a run stopped earlier ends this part
  // straight away. A stop during the part doesn't change it, and so `onDone` isn't called on top
  // of the early exit's own way on.
  const [wasOver] = useState(runStanding.isStopped);
  const sentence = place === null || wasOver ? undefined : sentences[place];
  usePartDone(sentence === undefined, onDone);

  if (place === null || sentence === undefined) return null;
  return (
    <SentencePage
      {...actions}
      sentence={sentence}
      n={place + 1}
      total={sentences.length}
      onTake={(take) => {
        // The take must be in the queue before the next choice, or the sentence just read would
        // still count as unread and be chosen again.
        placementQueue.record(sentence.id, take, 'read');
        chooseNext();
      }}
    />
  );
}

type SentencePageProps = Omit<PartActions, 'onDone'> &
  Ways & { sentence: Sentence; n: number; total: number; onTake: (take: Take) => void };

function SentencePage({ sentence, n, total, onTake, onEarlyExit, onCantRead, ...actions }: SentencePageProps) {
  const { t, i18n } = useTranslation();
  const isLow = useIsLowWindow();
  const isRefused = usePlacementQueue().get(sentence.id)?.status === 'rejected';
  const { problem, clearProblem, reports } = useTakeProblem();
  const [countdown, setCountdown] = useState(COUNTDOWN_S);
  // Only the first sentence has a countdown: 3, 2, 1, and at 0 the preparing ends. Whoever comes
  // back at the second sentence gets none.
  const isPreparing = n === 1 && countdown > 0;

  // A take that was too short counts as failed but doesn't pause the input; a refused microphone
  // pauses it without counting as failed; other problems do both. `maxMs` turns seconds into
  // milliseconds, so a limit of 12 becomes 12000.
  const input = useSpeakInput({
    kind: 'sentence',
    recorder: services.recorder,
    turn: sentence.id,
    maxMs: sentence.maxSeconds * 1000,
    paused: problem !== null && !isTooShort(problem),
    hasFailed: problem !== null && !isRefusal(problem),
    preparing: isPreparing,
    ...reports,
    onComplete: (_durationMs, take) => {
      // The page stays mounted for the next sentence, so an old problem would otherwise still
      // stand under it.
      clearProblem();
      onTake(take);
    },
  });

  // Without an `autoLabel` the countdown neither shows nor runs.
  const isCounting = isPreparing && input.autoLabel !== null;
  useEffect(() => {
    if (!isCounting) return;
    // One interval serves the whole countdown, hence the updater form in place of the captured
    // value. At 0 `isCounting` turns false and the cleanup stops it, so the number never falls
    // below 0.
    const timer = setInterval(() => setCountdown((left) => left - 1), 1000);
    return () => clearInterval(timer);
  }, [isCounting]);

  const isFocused = useIsFocused();
  const isExitOffered = useEarlyExit();
  // An effect event, so that a new `onEarlyExit` in a later render doesn't run the effect again.
  // The offer is dismissed first, so that it is used up before the next part mounts.
  const offerExit = useEffectEvent(() => {
    placementQueue.dismissEarlyExit();
    onEarlyExit();
  });
  // An offer that comes while another screen is in front waits until this one has focus again.
  useEffect(() => {
    if (isFocused && isExitOffered) offerExit();
  }, [isFocused, isExitOffered]);

  return (
    <Screen
      spacing={isLow ? 10 : 20}
      footer={
        <>
          <SpeakBar
            input={input}
            idle={t('onboarding.placement.hold')}
            release={t('onboarding.placement.recording')}
            accessibilityLabel={t('onboarding.placement.recordLabel')}
            onStart={clearProblem}
          />
          <TakeLine
            problem={problem}
            redo={isRefused ? t('onboarding.placement.redoHint') : null}
            usual={input.isInterrupted ? null : t('onboarding.placement.noRetry')}
          />
        </>
      }
    >
      <QuestionHeader {...actions} n={n} total={total} />
      <PageTitle
        variant={isLow ? 'h3' : 'title'}
        subVariant={isLow ? 'small' : 'body'}
        title={t('onboarding.placement.readTitle')}
        sub={t('onboarding.placement.readSub', { n, total })}
      />
      <SentenceCard sentence={sentence} isHeard={input.micOpen} />
      <View style={styles.middle}>
        {isCounting && (
          <Text variant="display" tone="primary" aria-live="polite">
            {formatInteger(countdown, i18n.language)}
          </Text>
        )}
      </View>
      <Button
        variant="text"
        label={t('placementV2.read.cantRead')}
        accessibilityHint={t('placementV2.read.cantReadHint')}
        onPress={onCantRead}
      />
    </Screen>
  );
}

/**
 * `isHeard` follows the open microphone and makes the card glow, which shows the learner when to
 * read.
 */
function SentenceCard({ sentence, isHeard }: { sentence: Sentence; isHeard: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isLow = useIsLowWindow();
  return (
    <Card padding={isLow ? 14 : 20} style={[styles.card, micGlow(isHeard, colors.primary)]}>
      <InView>
        <Text variant="sentence" language={getTarget()} aria-live="polite">
          {sentence.text}
        </Text>
      </InView>
      <View style={[styles.limit, { borderColor: colors.lineSoft }]}>
        <Icon name="clock" size={16} color={colors.muted} />
        <Text variant="caption" tone="muted" style={styles.limitText}>
          {t('onboarding.placement.maxSeconds', { count: sentence.maxSeconds })}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  limit: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 14, borderTopWidth: 1 },
  limitText: { flex: 1 },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', marginVertical: -10 },
});
