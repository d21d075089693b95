/*
 * Lets the learner watch or hear a scene shot by shot while its transcript grows. The viewing
 * state comes from one hook and is passed to the media, the controls, the transcript and the
 * buttons, whose actions go back to that hook. Two of them pass through here first, because they
 * also decide whether the transcript keeps scrolling to its newest line. The same elements are
 * then placed in one of two layouts, according to the screen's mode.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Banner, Screen } from '@/ui';
import { usePalette } from '@/ui/theme';
import { RateSlider } from '@/voice/playback/rate-slider';
import { voiceOnly } from '../acts';
import { Head, STEP_SCREEN } from '../head';
import { MediaStage, useMediaScreen } from '../media/media-stage';
import { SceneMedia } from '../media/scene-media';
import { ListenButtons } from './listen-buttons';
import { ShotControls } from './shot-controls';
import { Transcript } from './transcript';
import { useViewing } from './use-viewing';

type ListenStepProps = {
  scene: SceneDetail;
  onDone: () => void;
  startIndex?: number;
  /** In place of the labels that lead to the question. */
  doneLabel?: string;
};

export function ListenStep({ scene, onDone, startIndex = 0, doneLabel }: ListenStepProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { mode, maxWidth } = useMediaScreen();
  const player = useViewing(scene.shots, startIndex);
  // Whether the transcript scrolls down as it grows.
  const [follows, setFollows] = useState(true);
  const scroller = useRef<ScrollView>(null);

  const { viewing } = player;
  // Undefined if the scene has no shots; media and controls are then left out.
  const shot = scene.shots[viewing.shot];
  const isVoiceOnly = voiceOnly(scene);
  const phrases = [...scene.newWords, ...scene.reviewWords].map(({ text }) => text);

  function toggle() {
    // Starting over from the end takes up the scrolling that a replay had stopped.
    if (viewing.atEnd) setFollows(true);
    player.toggle();
  }
  function replay(index: number) {
    // The learner has tapped a line and is reading there; scrolling to the end would carry it out
    // of sight.
    setFollows(false);
    player.replay(index);
  }
  // Called when the content changes its size. Opening a meaning does that too, so the scroll
  // depends on playback and on the learner not having gone back.
  function follow() {
    if (follows && viewing.playing) scroller.current?.scrollToEnd();
  }

  const head = <Head scene={scene} step="listen" />;
  const ask = t(isVoiceOnly ? 'scene.voiceOnly.listenAsk' : 'scene.listen.ask', { question: scene.question ?? '' });
  const question = <Banner variant="warn" message={ask} />;
  // A new generation gives a new key, which mounts the media afresh even when the shot is the same
  // one.
  const media = shot && <SceneMedia key={viewing.generation} part={shot} phrases={phrases} {...player.media} />;
  const controls = shot && (
    <ShotControls
      count={viewing.count}
      pos={{ shot: viewing.shot, frac: viewing.position }}
      playing={viewing.playing}
      onToggle={toggle}
      onPrev={player.previous}
      onNext={player.next}
      onSeek={player.seek}
    />
  );
  const transcript = <Transcript scene={scene} viewing={viewing} phrases={phrases} onReplay={replay} />;
  const buttons = (
    <ListenButtons viewing={viewing} isVoiceOnly={isVoiceOnly} doneLabel={doneLabel} onPlay={toggle} onDone={onDone} />
  );

  // The sticky index 2 counts the scroll view's children: head 0, question 1, media 2. Anything
  // added before the media must raise it. In the "row" mode the buttons stand beside the media, so
  // the footer is left empty there.
  return (
    <Screen {...STEP_SCREEN} scroll={false} maxWidth={maxWidth} footer={mode !== 'row' && buttons}>
      {mode === 'stack' ? (
        <ScrollView
          ref={scroller}
          stickyHeaderIndices={[2]}
          contentContainerStyle={styles.stack}
          showsVerticalScrollIndicator={false}
          onContentSizeChange={follow}
        >
          {head}
          {question}
          <View style={[styles.media, { backgroundColor: colors.canvas }]}>
            {media}
            {controls}
          </View>
          <RateSlider compact />
          {transcript}
        </ScrollView>
      ) : (
        <MediaStage
          mode={mode}
          head={head}
          media={media}
          controls={controls}
          sideRef={scroller}
          onSideContentSizeChange={follow}
          side={
            <>
              {question}
              {mode === 'row' && buttons}
              <RateSlider compact />
              {transcript}
            </>
          }
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ stack: { gap: 12 }, media: { paddingBottom: 6 } });
