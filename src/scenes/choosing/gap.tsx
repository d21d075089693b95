/*
 * Shows a dialogue line with one word left out and asks the user to choose that word. The value in
 * `picked` steers the whole step: once it equals the answer, the blank is filled in the text and
 * in the media, the meaning can appear and the way on opens. A wrong choice brings a warning and
 * leaves the user free to choose again. A gap with a video or picture plays through `SceneMedia`;
 * one without falls back to `LinePlayer`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { SceneCloze, SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Banner, Button, Card, Screen, TapShield, Text } from '@/ui';
import { Choice, pickedState } from '@/vocab';
import { RateSlider } from '@/voice/playback/rate-slider';
import { Head, STEP_SCREEN } from '../head';
import { LinePlayer } from '../lines/line-player';
import { GAP } from '../lines/mark-words';
import { MediaStage, useMediaScreen } from '../media/media-stage';
import { SceneMedia } from '../media/scene-media';

/**
 * `onFirstPick` gets the result of the choice made while nothing was picked yet, so later
 * corrections don't change what was reported. `onNext` can be reached only after the right choice.
 */
type GapProps = { scene: SceneDetail; gap: SceneCloze; onFirstPick: (isRight: boolean) => void; onNext: () => void };

export function Gap({ scene, gap, onFirstPick, onNext }: GapProps) {
  const { t } = useTranslation();
  const [target] = useTarget();
  const mediaScreen = useMediaScreen();
  const [picked, setPicked] = useState<string | null>(null);
  // Serves only as the key of `SceneMedia`: a new number mounts the player afresh, and `autoPlay`
  // then starts it from the beginning.
  const [replays, setReplays] = useState(0);

  const { answer, meaning } = gap;
  const hasMedia = Boolean(gap.videoUrl || gap.imageUrl);
  // Without media the step is a plain stack and `layout` is empty, so the screen keeps the bare
  // `STEP_SCREEN` settings.
  const { mode, ...layout } = hasMedia ? mediaScreen : { mode: 'stack' as const };
  const isRight = picked === answer;
  const hearAgain = t('scene.voiceOnly.clozeListen');

  function pick(choice: string) {
    // This has to look at `picked` before it is set below. Choosing wrong and then right reports
    // one `false` and no `true`.
    if (picked === null) onFirstPick(choice === answer);
    setPicked(choice);
  }

  const next = isRight && (
    <TapShield>
      <Button label={t('scene.next')} onPress={onNext} />
    </TapShield>
  );
  const replay = hasMedia && (
    <Button
      variant="secondary"
      size="xs"
      icon="speaker"
      fullWidth={false}
      label={hearAgain}
      onPress={() => setReplays(replays + 1)}
    />
  );
  // The set keeps the answer from showing twice, which would also give two choices the same key.
  // With choices a and b, the answer b changes nothing, while the answer c is added at the end.
  const side = (
    <>
      <RateSlider compact />
      <Card>
        <Text variant="h3" language={target}>
          {gap.before}
          <Text variant="h3" tone={isRight ? 'ok' : 'muted'}>
            {isRight ? answer : GAP}
          </Text>
          {gap.after}
        </Text>
      </Card>
      <View style={styles.choices}>
        {/* Choices without the answer would leave no way on. */}
        {[...new Set([...gap.choices, answer])].map((choice) => (
          <Choice
            key={choice}
            center
            label={choice}
            language={target}
            state={pickedState(choice, picked, answer)}
            onPress={() => pick(choice)}
          />
        ))}
      </View>
      {isRight && meaning ? <Banner variant="ok" message={t('scene.cloze.meaning', { answer, meaning })} /> : null}
      {picked !== null && !isRight && <Banner variant="warn" message={t('scene.cloze.wrong')} />}
      {mode === 'row' && next}
    </>
  );

  // The button for going on stands in one place at a time: within the side column in row mode,
  // otherwise in the footer.
  return (
    <Screen {...STEP_SCREEN} {...layout} followsEnd={picked !== null} footer={mode !== 'row' && next}>
      <MediaStage
        mode={mode}
        head={<Head scene={scene} step="cloze" />}
        media={
          hasMedia ? (
            <SceneMedia key={replays} part={gap} gap={isRight ? undefined : gap} autoPlay />
          ) : (
            <LinePlayer lines={gap.lines} label={hearAgain} />
          )
        }
        controls={replay}
        side={side}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } });
