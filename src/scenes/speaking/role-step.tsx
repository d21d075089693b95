/*
 * Plays a model and then has the learner say the line for a score. `modelEnd` drives the step:
 * while it is null the media plays and the microphone is paused, and once an end is reported the
 * replay button takes the media's place and `useSettled` frees the microphone after its delay.
 * Each result lands in `answer`, which feeds the side panel and unlocks the next button.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PlayEnd } from '@/sound/device.types';
import { Button, ErrorLine, Screen } from '@/ui';
import { type SpokenAnswer, useScoredSay } from '@/vocab';
import { voiceOnly } from '../acts';
import { Head, STEP_SCREEN } from '../head';
import { lineOf } from '../lines/line-of';
import { MediaStage, useMediaScreen } from '../media/media-stage';
import { SceneMedia } from '../media/scene-media';
import { RoleSide } from './role-side';
import { SpeakingFooter, type SpeakingStepProps } from './speaking-footer';
import { useSettled } from './use-settled';

export function RoleStep({ scene, nextLabel, onDone, onSkip }: SpeakingStepProps) {
  const { t } = useTranslation();
  const { mode, scroll, maxWidth } = useMediaScreen();
  // However the model comes to a halt, the learner may speak.
  const [modelEnd, setModelEnd] = useState<PlayEnd | null>(null);
  // Survives a replay, since only `modelEnd` is reset there: the learner can still go on with the
  // score they have.
  const [answer, setAnswer] = useState<SpokenAnswer | null>(null);
  const isWatching = modelEnd === null;
  const isSettled = useSettled(isWatching);
  const say = useScoredSay({
    wordId: `scene:${scene.id}:role`,
    part: 'example',
    paused: !isSettled,
    onResult: setAnswer,
  });

  const { role } = scene;
  // A role without lines gets a single one made from what the learner is to say, so the media part
  // never has an empty list.
  const lines = role.lines.length > 0 ? role.lines : [lineOf(scene.learner, role.say, role.audioUrl)];
  // The error line needs both a video and a failed end. Replay is barred during a take, because it
  // would set `modelEnd` to null and pause the microphone in the middle.
  const media = isWatching ? (
    <SceneMedia part={{ ...role, lines }} autoPlay onEnd={setModelEnd} />
  ) : (
    <View style={styles.replay}>
      <ErrorLine message={role.videoUrl && modelEnd === 'failed' ? t('common.loadFailed') : null} />
      <Button
        variant="secondary"
        size="sm"
        icon="play"
        fullWidth={false}
        label={t(voiceOnly(scene) ? 'scene.voiceOnly.roleReplay' : 'scene.role.replay')}
        disabled={say.isUnderWay}
        onPress={() => setModelEnd(null)}
      />
    </View>
  );
  // `onDone` takes a share, so an `understandable` of 85 is passed on as 0.85.
  const footer = (
    <SpeakingFooter
      say={say}
      isSettled={isSettled}
      nextLabel={nextLabel}
      onNext={answer && (() => onDone(answer.result.understandable / 100))}
      onSkip={onSkip}
    />
  );

  return (
    // Without the media the page scrolls as a whole: in a low window the microphone leaves no room for a side panel.
    <Screen {...STEP_SCREEN} scroll={scroll || !isWatching} maxWidth={maxWidth} footer={footer}>
      <MediaStage
        mode={isWatching ? mode : 'stack'}
        head={<Head scene={scene} step="role" />}
        media={media}
        side={<RoleSide scene={scene} watching={isWatching} answer={answer} problem={say.failure !== null} />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ replay: { gap: 8 } });
