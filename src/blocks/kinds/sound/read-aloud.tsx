/*
 * Takes the learner through sentences to say aloud, one at a time: listen to the model, record,
 * see the score, go on. Only the place in the list is kept here; the scores and the grading flag
 * belong to the parent, which gets them through onScored and onGrading and passes them back as
 * props. useGradedTake handles recording and grading, and sayScoreOf turns its result into a score
 * with notes on the focus sounds. The last sentence offers the check in place of the next one.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { useRemoteConfig } from '@/core/remote-config';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { AtFoot, Button, Card, InView, LiveView, ScoreCard, TapShield, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { useGradedTake } from '@/voice/listening/use-graded-take';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { TakeNotice } from '@/voice/recording/take-notice';
import { FocusList } from './focus-list';
import { type SayScore, type SayScores, sayScoreOf } from './say-score';

/**
 * An upper bound on the remote setting: a setting of 30 gives 15 seconds, one of 10 gives 10.
 */
const SAY_MAX_SECONDS = 15;

/**
 * This step's own wording for three kinds of failure, passed to TakeNotice.
 */
const TEXTS = {
  lane_busy: 'blockSound.problem.busy',
  audio_quality: 'blockSound.problem.quality',
  server_error: 'blockSound.problem.failed',
} as const;

type ReadAloudProps = {
  sentences: PathBlockOf<'sound'>['say'];
  /**
   * Kept by the parent, so going back to a sentence, or leaving this step, doesn't lose a score.
   */
  scores: SayScores;
  /**
   * `index` is the sentence's place in `sentences`, the same key under which `scores` is read.
   */
  onScored: (index: number, score: SayScore) => void;
  /** A take is being graded, perhaps one from an earlier visit of this step. */
  isGrading: boolean;
  onGrading: (isGrading: boolean) => void;
  /** Leads from the first sentence back to the sorting, where there is one. */
  onBack?: () => void;
  onCheck: () => void;
  /**
   * While true, recording, checking and going back are all shut.
   */
  busy: boolean;
};

export function ReadAloud(props: ReadAloudProps) {
  const { sentences, scores, onScored, isGrading, onGrading, onBack, onCheck, busy } = props;
  const { t, i18n } = useTranslation();
  const [index, setIndex] = useState(0);
  const maxSeconds = Math.min(SAY_MAX_SECONDS, useRemoteConfig().labReadAloudMaxS);
  const playback = usePlayback();
  const isLow = useIsLowWindow();
  // With no sentence at this place, as in an empty list, the step shows an empty text without
  // focus sounds instead of failing.
  const { text, focus } = sentences[index] ?? { text: '', focus: [] };
  const score = scores[index] ?? null;
  const { input, isUnderWay, failure, clearProblem } = useGradedTake({
    maxSeconds,
    turn: index,
    answered: score,
    disabled: busy || isGrading,
    tags: { grade: 'blockSound.speak', recorder: 'blockSound.recorder' },
    // Graded as free speech against the sentence's text. The focus sounds play no part in the
    // request; they are looked up in the result afterwards.
    grade: (take) => services.lab.assessFree(text, take),
    onGraded: (result) => onScored(index, sayScoreOf(result, focus)),
    onGrading,
  });

  // Also run when the learner starts to speak, so that the model's voice doesn't run into the
  // recording and the notice about the last take goes away.
  const calmDown = () => {
    playback.stop();
    clearProblem();
  };
  // Checks no bounds: the back button goes down only from above 0, and the next button isn't there
  // on the last sentence.
  const goTo = (next: number) => {
    calmDown();
    setIndex(next);
  };
  // Once a take is with the gateway, its score finds its sentence wherever the learner is.
  const mustStay = isUnderWay && !isGrading;
  // On the first sentence this is the parent's `onBack`. Where that is missing too, no back button
  // is drawn.
  const back = index > 0 ? () => goTo(index - 1) : onBack;
  const n = formatInteger(index + 1, i18n.language);
  const total = formatInteger(sentences.length, i18n.language);

  // The sentence, the foot and the back button are keyed by the index, so each is mounted anew for
  // the next sentence. Going on is possible while a take is being graded, but the check waits for
  // it, since its score would otherwise be missing from the answer. On a low window the slider
  // gives way once there is a score, and the score loses its caption.
  return (
    <View style={styles.step}>
      <Text accessibilityRole="header" weight="bold">
        {t('blockSound.sayTitle')} · {t('blockSound.sayOf', { n, total })}
      </Text>
      <Card style={styles.sentence}>
        <InView key={index}>
          <Text variant="sentence" language={getTarget()}>
            {text}
          </Text>
        </InView>
        {focus.length > 0 && (
          <Text variant="small" weight="semibold" tone="muted">
            {focus.map((sound) => `/${sound}/`).join(' · ')}
          </Text>
        )}
        <Button
          label={t('blockSound.listen')}
          icon={playback.playing ? 'pause' : 'speaker'}
          variant="secondary"
          size="sm"
          fullWidth={false}
          onPress={() => playModel(playback, 'sample', { text })}
        />
        {/* A short screen needs the room for the sentence beside its score: it can be said again. */}
        {!(isLow && score) && (
          <View style={styles.slider}>
            <RateSlider compact />
          </View>
        )}
      </Card>
      <InView style={styles.step}>
        {score && (
          <LiveView style={styles.sentence}>
            <ScoreCard
              title={t('blockSound.score')}
              value={score.score}
              level={scoreToLevel(score.score)}
              caption={isLow ? undefined : t('blockSound.scoreHint')}
            />
            {score.checked && <FocusList notes={score.notes} />}
          </LiveView>
        )}
        <TakeNotice failure={failure} own={TEXTS} />
        <SpeakBar
          input={input}
          busy={isGrading ? t('blockSound.scoring') : null}
          idle={t('blockSound.holdToSpeak')}
          release={t('blockSound.releaseWhenDone')}
          sub={t('blockSound.maxSeconds', { count: maxSeconds })}
          accessibilityLabel={t('blockSound.holdToSpeak')}
          disabled={busy}
          onStart={calmDown}
        />
      </InView>
      <AtFoot key={index}>
        {index >= sentences.length - 1 ? (
          <Button label={t('blockSound.check')} disabled={busy || isGrading || isUnderWay} onPress={onCheck} />
        ) : (
          <Button
            label={t(score ? 'blockSound.nextSay' : 'blockSound.skipSay')}
            variant={score ? 'primary' : 'secondary'}
            disabled={mustStay}
            onPress={() => goTo(index + 1)}
          />
        )}
      </AtFoot>
      {back && (
        <TapShield key={`back ${index}`}>
          <Button label={t('blockSound.back')} variant="text" disabled={busy || mustStay} onPress={back} />
        </TapShield>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  step: { gap: 12 },
  // It brings a margin of its own, and a narrow phone has no room for two.
  slider: { marginHorizontal: -12 },
  sentence: { gap: 8 },
});
