/*
 * Lets the learner say a sentence for each frame, listen to a model first, and see how the take
 * was graded. A take goes from the speak bar through the recording hook to the grammar service,
 * and the graded answer comes back as the verdict of the current frame. The verdict turns the skip
 * button into one that leads on, but the learner may also say the sentence again. The lesson hears
 * only that something was spoken and that the last frame was left.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import type { GrammarPoint, SpokenFrame } from '@/services/http/path/grammar.records';
import { AtFoot, Button, Card, InView, TapShield, Text } from '@/ui';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { useGradedTake } from '@/voice/listening/use-graded-take';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { TakeNotice } from '@/voice/recording/take-notice';
import { SpeakVerdict } from './speak-verdict';

/**
 * In seconds. The recording hook and the hint under the speak bar both use it, so the limit shown
 * is the limit set.
 */
const MAX_SECONDS = 15;

const TEXTS = {
  lane_busy: 'grammar.speakProblem.busy',
  audio_quality: 'grammar.speakProblem.quality',
  server_error: 'grammar.speakProblem.failed',
} as const;

type SpeakStepProps = {
  pointId: string;
  speak: GrammarPoint['speak'];
  /** A take was graded. */
  onSpoken: () => void;
  /** The learner leaves the last frame. */
  onDone: () => void;
  /** The block's answer is on its way. */
  busy: boolean;
};

export function SpeakStep({ pointId, speak, onSpoken, onDone, busy }: SpeakStepProps) {
  const { t } = useTranslation();
  const [index, setIndex] = useState(0);
  // Belongs to the frame at index, so the two have to change together.
  const [verdict, setVerdict] = useState<SpokenFrame | null>(null);
  const playback = usePlayback();
  // Undefined when the point has no frames. The hook below must still run then, as hooks can't be
  // skipped between renders, so it is disabled and the view returns null further down.
  const frame = speak[index];
  const { input, isGrading, isUnderWay, failure, clearProblem } = useGradedTake({
    maxSeconds: MAX_SECONDS,
    turn: index,
    answered: verdict,
    disabled: busy || !frame,
    tags: { grade: 'grammar.speak', recorder: 'grammar.recorder' },
    // The frame is named by its place in speak, so the frames must be shown in the order in which
    // they came.
    grade: (take) => services.grammar.speak(pointId, index, take.uri),
    onGraded: (heard) => {
      // Each graded take replaces the verdict before it. Telling the lesson again is harmless, as
      // it only sets spoke to true.
      setVerdict(heard);
      onSpoken();
    },
  });

  // Runs before a new take as well as before moving on: the model's voice shouldn't play into a
  // recording, and an old problem shouldn't stand beside a new take.
  const calmDown = () => {
    playback.stop();
    clearProblem();
  };
  const moveOn = () => {
    calmDown();
    // On the last frame the verdict and index stay, so the view doesn't change while the block's
    // answer is being sent or after that has failed. With three frames this is index 2. From index
    // 0 the verdict is cleared and index 1 follows.
    if (index === speak.length - 1) return onDone();
    setVerdict(null);
    setIndex(index + 1);
  };
  // Tells the learner to repeat a good sentence or to say the corrected one. Without a verdict
  // this value isn't used, and the bar shows its first invitation.
  const again = verdict?.structure === 'ok' ? 'grammar.sayAgain' : 'grammar.sayFixed';

  if (!frame) return null;
  return (
    <TapShield key={index} style={styles.step}>
      <Text variant="small" tone="muted">
        {t('grammar.speakIntro')}
      </Text>
      <Card style={styles.frame}>
        <Text variant="overline" tone="muted">
          {t('grammar.frame')}
        </Text>
        <InView style={styles.frame}>
          <Text variant="lead" weight="bold" language={getTarget()}>
            {frame.frame}
          </Text>
          <Text variant="bodyS" tone="soft">
            {t('grammar.speakModel', { text: frame.say })}
          </Text>
        </InView>
        <Button
          label={t('grammar.listen')}
          icon={playback.playing === 'sample' ? 'pause' : 'speaker'}
          variant="secondary"
          size="sm"
          fullWidth={false}
          onPress={() => playModel(playback, 'sample', { text: frame.say })}
        />
        <View style={styles.slider}>
          <RateSlider compact />
        </View>
      </Card>
      <InView style={styles.step}>
        {verdict && <SpeakVerdict verdict={verdict} onListen={(text) => playModel(playback, 'fix', { text })} />}
        <TakeNotice failure={failure} own={TEXTS} />
        <SpeakBar
          input={input}
          busy={isGrading ? t('grammar.scoring') : null}
          idle={t(verdict ? again : 'grammar.holdToSpeak')}
          release={t('grammar.releaseWhenDone')}
          sub={t('grammar.maxSeconds', { count: MAX_SECONDS })}
          accessibilityLabel={t('grammar.holdToSpeak')}
          disabled={busy}
          onStart={calmDown}
        />
      </InView>
      <AtFoot>
        <Button
          label={t(verdict ? 'grammar.next' : 'grammar.skipSpeak')}
          variant={verdict ? 'primary' : 'text'}
          disabled={busy || isUnderWay}
          onPress={moveOn}
        />
      </AtFoot>
    </TapShield>
  );
}

const styles = StyleSheet.create({
  step: { gap: 12 },
  // It brings a margin of its own, and a narrow phone has no room for two.
  slider: { marginHorizontal: -12 },
  frame: { gap: 8 },
});
