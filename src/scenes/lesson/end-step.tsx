/*
 * Closes a scene: it saves the reviews as soon as it is on the screen, offers another try when
 * that fails, and shows the words once more. The title claims added words only after `save` has
 * succeeded. The caller decides what `save` sends.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { useAction } from '@/shell/use-action';
import { Banner, Button, PageTitle, RetryWarning, Screen } from '@/ui';
import { RateSlider } from '@/voice/playback/rate-slider';
import { Head, STEP_SCREEN } from '../head';
import { WordRecap } from '../words/word-recap';

type EndStepProps = {
  scene: SceneDetail;
  /** False for a learner who has skipped everything. */
  addsWords: boolean;
  /** Succeeds once the gateway has the scene's reviews. */
  save: () => Promise<void>;
  /**
   * Null leaves the button out.
   */
  onMission: (() => void) | null;
};

export function EndStep({ scene, addsWords, save, onMission }: EndStepProps) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  const { run, failed } = useAction();
  const [isSaved, setSaved] = useState(false);
  // Already true in the first render, before the effect has run, so the buttons can't be pressed
  // ahead of the first save. A failure enables them again: the learner may leave without having
  // saved.
  const isSaving = !isSaved && !failed;

  // Serves the first save and the retry alike. Without a success `isSaved` stays false, and the
  // title stays the neutral one.
  async function send() {
    if (await run('scene.submit', save)) setSaved(true);
  }
  const sendFirst = useEffectEvent(send);
  // Runs on mount alone. As an effect event, `send` needs no place in the dependencies; with it
  // there, a `save` that is new at each render would send again and again.
  useEffect(() => void sendFirst(), []);

  const footer = (
    <>
      {onMission && <Button icon="chat" label={t('scene.end.mission')} disabled={isSaving} onPress={onMission} />}
      <Button variant="secondary" label={t('scene.end.done')} disabled={isSaving} onPress={goBack} />
    </>
  );
  return (
    <Screen {...STEP_SCREEN} footer={footer}>
      <Head scene={scene} step="end" />
      <PageTitle
        variant="h2"
        title={isSaved && addsWords ? t('scene.end.title', { count: scene.newWords.length }) : t('scene.end.over')}
      />
      {failed && <RetryWarning size="sm" message={t('scene.end.saveFailed')} onRetry={send} />}
      <WordRecap scene={scene} />
      {scene.words.length > 0 && <RateSlider compact />}
      {scene.next ? <Banner message={t('scene.end.next', { next: scene.next })} /> : null}
    </Screen>
  );
}
