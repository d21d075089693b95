/*
 * Plays a comic picture by laying one speech bubble at a time over it while the line is spoken.
 * `useMediaRun` starts `playComic`, which calls `show` with the index of the current line or with
 * null; that index selects the line, its bubble and its gloss. The overlay measures its own size,
 * and bubbles wait for that measure because their places are worked out in pixels. When the run
 * ends, the bubble is cleared before the caller is told.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { SceneShot } from '@/services/http/vocabulary/vocab-scenes.records';
import type { PlayEnd } from '@/sound/device.types';
import { LiveView, Text } from '@/ui';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { radii, usePalette } from '@/ui/theme';
import { type GapText, phrasesOf, withGap } from '../lines/mark-words';
import { useMediaRun } from '../media/use-media-run';
import { playComic } from './play-comic';
import { COMIC_INK, SpeechBubble } from './speech-bubble';

type ComicPlayerProps = Pick<SceneShot, 'faces' | 'lines'> & {
  imageUrl: string;
  /** Shown in bold, beside what each line marks itself. */
  phrases?: readonly string[];
  /** Its answer is heard, but left blank in the bubbles. */
  gap?: GapText;
  /**
   * Handed to `useMediaRun` together with the run.
   */
  autoPlay: boolean;
  onEnd?: (end: PlayEnd) => void;
};

/** A still picture on which the lines come up as speech bubbles. It runs once, when it is first shown. */
export function ComicPlayer({ imageUrl, faces, lines, phrases = [], gap, autoPlay, onEnd }: ComicPlayerProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Zero until the overlay has been laid out. It is set again only when the size differs, which
  // spares a render for each repeated layout event.
  const [frame, setFrame] = useState({ w: 0, h: 0 });
  const [shown, setShown] = useState<number | null>(null);
  const [gloss, setGloss] = useState<string | null>(null);

  // Null takes the bubble away but leaves the gloss, so the text under the picture stays readable
  // between lines and after the end. A line without a gloss clears the one before it.
  function show(index: number | null) {
    setShown(index);
    if (index !== null) setGloss(lines[index]?.gloss ?? null);
  }
  useMediaRun(
    (run) => playComic(lines, show, run),
    autoPlay,
    (end) => {
      // A run that is stopped midway returns without calling `show(null)`, so its last bubble
      // would otherwise stay up.
      setShown(null);
      onEnd?.(end);
    },
  );

  const line = shown === null || frame.w === 0 ? undefined : lines[shown];
  // The blanked text goes both to the bubble and to the screen reader's label, so neither gives
  // the answer away. The run is handed the untouched `lines`.
  const text = line && gap ? withGap(line.text, gap) : (line?.text ?? '');
  return (
    <View style={styles.player}>
      <View style={[styles.frame, { borderColor: colors.line }]}>
        <Image
          source={{ uri: imageUrl }}
          accessible
          accessibilityLabel={t('scene.comic.alt')}
          contentFit="cover"
          transition={150}
          style={StyleSheet.absoluteFill}
        />
        <LiveView
          style={[StyleSheet.absoluteFill, styles.untouched]}
          onLayout={({ nativeEvent: { layout } }) => {
            if (layout.width !== frame.w || layout.height !== frame.h) setFrame({ w: layout.width, h: layout.height });
          }}
        >
          {line && (
            <View
              key={shown}
              {...readAsOne(t('scene.comic.says', { name: line.speaker, text }))}
              style={StyleSheet.absoluteFill}
            >
              <SpeechBubble
                speaker={line.speaker}
                text={text}
                phrases={phrasesOf(line, phrases)}
                faces={faces}
                frame={frame}
              />
            </View>
          )}
        </LiveView>
      </View>
      <Text variant="small" tone="soft" style={styles.gloss}>
        {gloss || ' '}
      </Text>
    </View>
  );
}

/**
 * The overlay takes no touches, so it doesn't block the picture beneath. The gloss has a minimum
 * height, and a blank stands in for a missing one, so the layout doesn't jump when the first gloss
 * appears.
 */
const styles = StyleSheet.create({
  player: { gap: 8 },
  frame: {
    width: '100%',
    aspectRatio: COMIC_ASPECT,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: radii.xl,
    backgroundColor: COMIC_INK,
  },
  untouched: { pointerEvents: 'none' },
  gloss: { minHeight: 20, textAlign: 'center' },
});
