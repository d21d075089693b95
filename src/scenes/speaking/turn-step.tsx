/*
 * Has the learner answer freely in a dialogue, and scores the answer by the share of target
 * phrases found in it. What `useScoredSay` reports goes into `heard`, and `used` and `score` are
 * worked out from that at each render, so they can't drift apart from it. `Prompt` shows the line
 * to be answered, with a player if the scene is voiced.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useTarget } from '@/core/target';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Banner, Button, Card, InView, Screen, Text } from '@/ui';
import { useScoredSay } from '@/vocab';
import { RateSlider } from '@/voice/playback/rate-slider';
import { voiceOnly } from '../acts';
import { Head, STEP_SCREEN } from '../head';
import { lineOf } from '../lines/line-of';
import { LinePlayer } from '../lines/line-player';
import { usesPhrase } from '../lines/mark-words';
import { SpeakingFooter, type SpeakingStepProps } from './speaking-footer';
import { useSettled } from './use-settled';

export function TurnStep({ scene, nextLabel, onDone, onSkip }: SpeakingStepProps) {
  const { t } = useTranslation();
  const [target] = useTarget();
  // Null means no answer yet, while an empty string is an answer in which nothing was heard. The
  // two must stay apart: the empty one already shows the result card and lets the learner go on.
  const [heard, setHeard] = useState<string | null>(null);
  const [showsHint, setShowsHint] = useState(false);
  // No model starts by itself in this step, so the microphone waits only for the delay after
  // opening.
  const isSettled = useSettled(false);
  const say = useScoredSay({
    wordId: `scene:${scene.id}:turn`,
    part: 'frame',
    paused: !isSettled,
    // A missing text becomes an empty string here; left as null it would look as if the learner
    // had not spoken, and the next button would not come.
    onResult: (answer) => setHeard(answer.heard ?? ''),
  });

  const { turn } = scene;
  const used = turn.targets.filter((phrase) => usesPhrase(heard ?? '', phrase));
  // With 2 of 4 phrases used the score is 0.5. A turn without targets gives null, as dividing by
  // zero would yield NaN.
  const score = turn.targets.length > 0 ? used.length / turn.targets.length : null;
  const footer = (
    <SpeakingFooter
      say={say}
      isSettled={isSettled}
      nextLabel={nextLabel}
      onNext={heard === null ? null : () => onDone(score)}
      onSkip={onSkip}
    />
  );

  // The hint button goes away once the hint is open or an answer is in, but an opened hint stays
  // beside the result. The sample sentence appears only when none of the target phrases was used.
  return (
    <Screen {...STEP_SCREEN} footer={footer}>
      <Head scene={scene} step="turn" />
      {turn.task ? <Banner variant="warn" message={turn.task} /> : null}
      <Prompt scene={scene} />
      {showsHint && (
        <InView>
          <Card tone="primarySoft">
            <Text weight="semibold" language={target}>
              {turn.hint}
            </Text>
          </Card>
        </InView>
      )}
      {!showsHint && heard === null && (
        <Button variant="secondary" size="sm" label={t('scene.turn.hint')} onPress={() => setShowsHint(true)} />
      )}
      {heard !== null && (
        <InView>
          <Card aria-live="polite" style={styles.card}>
            <Text variant="overline" tone="muted">
              {t('scene.turn.heard')}
            </Text>
            <Text variant="lead" language={heard ? target : undefined}>
              {heard || t('scene.turn.nothing')}
            </Text>
            {used.length > 0 ? (
              <Banner variant="ok" message={t('scene.turn.used', { items: used.join(', ') })} />
            ) : (
              <Text variant="small" tone="soft">
                {t('scene.turn.sample', { sentence: turn.say })}
              </Text>
            )}
          </Card>
        </InView>
      )}
    </Screen>
  );
}

/**
 * Without a prompt nothing is shown, not even the rate slider.
 */
function Prompt({ scene }: { scene: SceneDetail }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  const { speaker, prompt, promptAudioUrl } = scene.turn;
  if (!prompt) return null;
  // One shot with an image is enough. In other scenes that aren't voice-only the prompt stays
  // text, without player and slider.
  const isVoiced = voiceOnly(scene) || scene.shots.some(({ imageUrl }) => imageUrl);
  return (
    <>
      <Card style={styles.card}>
        {speaker ? (
          <Text variant="caption" weight="semibold" tone="muted">
            {speaker}
          </Text>
        ) : null}
        <InView>
          <Text language={target}>{prompt}</Text>
        </InView>
        {isVoiced && (
          <LinePlayer lines={[lineOf(speaker, prompt, promptAudioUrl)]} label={t('scene.voiceOnly.turnListen')} />
        )}
      </Card>
      {isVoiced && <RateSlider compact />}
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
