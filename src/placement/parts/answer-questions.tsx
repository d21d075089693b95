import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatClock, formatInteger } from '@/core/formatters';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import type { PlacementForm } from '@/services/http/placement/placement.records';
import type { Take } from '@/sound/device.types';
import { Button, Card, InView, LiveView, PageTitle, Screen, TapShield, Text } from '@/ui';
import { useSingleTap } from '@/ui/tap-shield';
import { radii, usePalette } from '@/ui/theme';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import { HoldBar } from '@/voice/listening/speak-bar';
import { MIC_SIZE } from '@/voice/listening/voice-bar';
import { placementQueue, usePlacementQueue } from '../placement-queue';
import { runStanding } from '../run-standing';
import { firstLeft, nextToRead } from '../whats-left';
import { type PartActions, usePartDone } from './part';
import { TakeLine, useTakeProblem } from './take-line';
import { QuestionHeader } from './test-header';
import { usePromptSound } from './use-prompt-sound';

const LONGEST_ANSWER_S = 30;
const REVEAL_MS = 5000;

type Question = PlacementForm['questions'][number];

export function AnswerQuestions({ questions, onDone, ...actions }: PartActions & { questions: readonly Question[] }) {
  const [place, setPlace] = useState(() => (runStanding.isStopped() ? -1 : firstLeft(questions, placementQueue.get())));
  const question = questions[place];
  usePartDone(question === undefined, onDone);

  if (question === undefined) return null;
  return (
    <QuestionPage
      key={question.id}
      {...actions}
      question={question}
      n={place + 1}
      total={questions.length}
      onTake={(take) => {
        placementQueue.record(question.id, take, 'answer');
        setPlace(nextToRead(questions, 0, placementQueue.get()) ?? -1);
      }}
    />
  );
}

type QuestionPageProps = Omit<PartActions, 'onDone'> & {
  question: Question;
  n: number;
  total: number;
  onTake: (take: Take) => void;
};

function QuestionPage({ question, n, total, onTake, ...actions }: QuestionPageProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const limit = Math.min(question.maxSeconds, LONGEST_ANSWER_S);
  const refusal = usePlacementQueue().get(question.id)?.status === 'rejected' ? t('errors.audio_quality') : null;
  const { problem, clearProblem, reports } = useTakeProblem();
  const [isRevealed, setRevealed] = useState(false);
  const sound = usePromptSound('placementAnswer', question, () => setRevealed(true));
  useEffect(() => {
    const timer = setTimeout(() => setRevealed(true), REVEAL_MS);
    return () => clearTimeout(timer);
  }, []);

  const hold = useHoldToRecord({
    maxMs: limit * 1000,
    recorder: services.recorder,
    ...reports,
    onComplete: (_durationMs, take) => onTake(take),
  });
  const isTaking = hold.preparing || hold.recording;

  function press() {
    if (!hold.start()) return;
    clearProblem();
    sound.silence();
    setRevealed(true);
  }
  const tapWords = useSingleTap(() => (isTaking ? void hold.finish(true) : press()));

  return (
    <Screen
      spacing={20}
      footer={
        <>
          <TapShield>
            <HoldBar
              take={hold}
              idle={t('placementV2.answer.tapToStart')}
              clock={t('placementV2.answer.timer', {
                elapsed: formatClock(hold.elapsedMs / 1000),
                max: formatClock(limit),
              })}
              accessibilityLabel={t(hold.recording ? 'placementV2.answer.stopLabel' : 'placementV2.answer.startLabel')}
              onPressIn={press}
            />
            {/* The words beside the button say "tap". A screen reader taps the button. */}
            <Pressable accessible={false} focusable={false} onPress={tapWords} style={styles.words} />
          </TapShield>
          <TakeLine
            problem={problem}
            redo={hold.isInterrupted ? t('conversation.voice.interrupted') : refusal}
            usual={t('placementV2.answer.tip')}
          />
        </>
      }
    >
      <QuestionHeader {...actions} n={n} total={total} />
      <PageTitle
        title={t('placementV2.answer.title')}
        sub={t('placementV2.answer.sub', { n, total, seconds: formatInteger(Math.floor(limit), i18n.language) })}
      />
      <Card padding={20} style={styles.card}>
        <Button
          variant="secondary"
          size="sm"
          icon="speaker"
          label={t('placementV2.answer.play')}
          // It would be graded as the learner's own voice.
          disabled={isTaking}
          onPress={sound.toggle}
        />
        <InView>
          <LiveView>
            {isRevealed ? (
              <Text variant="h3" language={getTarget()}>
                {question.text}
              </Text>
            ) : (
              <View aria-hidden style={[styles.blank, { backgroundColor: colors.chip }]} />
            )}
          </LiveView>
        </InView>
        <Text variant="caption" tone="muted">
          {t('placementV2.answer.textLater')}
        </Text>
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  blank: { height: 56, borderRadius: radii.md },
  words: { ...StyleSheet.absoluteFill, right: MIC_SIZE + 20 },
});
