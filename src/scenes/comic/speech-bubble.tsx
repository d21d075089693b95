/*
 * Draws one speech bubble with its tail, placed so that it keeps clear of faces where it can. The
 * size is first estimated from the text, then corrected by what the layout reports, and each
 * correction places bubble and tail anew. Text too high for the picture first gets the full width
 * and is then scaled down step by step until it fits. The measured state belongs to one line:
 * `ComicPlayer` mounts a new bubble for each, which also starts the fade again.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import type { SceneShot } from '@/services/http/vocabulary/vocab-scenes.records';
import { MAX_FONT_SCALE, typeScale } from '@/ui/text';
import { paletteOf } from '@/ui/theme';
import { Marked } from '../lines/marked';
import { BUBBLE_RADIUS, estimateBubble, facesToPx, placeBubble, roomOn, type Size, tailPoints } from './bubble-layout';
import { COMIC_TIMING } from './play-comic';

export const COMIC_INK = '#14141A';
const PAPER = '#FFFFFF';
const OUTLINE = 2.5;
const SHRINK = 0.9;

type SpeechBubbleProps = {
  speaker: string;
  text: string;
  phrases: readonly string[];
  faces: SceneShot['faces'];
  frame: Size;
};

/** One line's bubble over the whole frame. It is white in both colour schemes, as the picture stays the same. */
export function SpeechBubble({ speaker, text, phrases, faces, frame }: SpeechBubbleProps) {
  const { fontScale } = useWindowDimensions();
  const [opacity] = useState(() => new Animated.Value(0));
  // Height as it appears on screen, after scaling; 0 until a layout has been accepted.
  const [measured, setMeasured] = useState(0);
  // A bubble that is too high for its picture takes the whole width, and then shrinks as often as it has to.
  const [squeezes, setSqueezes] = useState(0);
  // The fade lasts as long as `playComic` waits between showing a bubble and starting its sound,
  // so the bubble is fully visible when the voice begins.
  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: 1,
      duration: COMIC_TIMING.pop,
      useNativeDriver: USE_NATIVE_DRIVER,
    });
    fade.start();
    return () => fade.stop();
  }, [opacity]);

  const boxes = facesToPx(faces, frame);
  // The speaker's own face is left out, as `placeBubble` takes it separately and would count it
  // twice.
  const others = [...boxes].filter(([name]) => name !== speaker).map(([, box]) => box);
  const room = roomOn(frame);
  // The first squeeze only widens, so the zoom stays 1; the second gives 0.9 and the third 0.81.
  const zoom = SHRINK ** Math.max(0, squeezes - 1);
  const estimate = estimateBubble(text, frame, typeScale.bodyS.fontSize * Math.min(fontScale, MAX_FONT_SCALE));
  // Before any squeeze the height is the larger of estimate and measurement, capped at the room
  // there is. Once squeezed, only the measurement counts, since the estimate was made for a
  // narrower bubble.
  const size =
    squeezes > 0 ? { w: room.w, h: measured } : { w: estimate.w, h: Math.min(room.h, Math.max(estimate.h, measured)) };
  const placed = placeBubble(size, boxes.get(speaker) ?? null, others, frame);
  const tail = tailPoints(placed);
  // One that turns out taller than thought grows away from the face.
  const anchor =
    placed.where === 'above'
      ? { bottom: frame.h - placed.y - placed.h, transformOrigin: 'left bottom' }
      : { top: placed.y, transformOrigin: 'left top' };

  // Width and height are divided by the zoom because the transform shrinks them again: at 0.9 a
  // room of 1224 is laid out 1360 wide and appears as 1224. The tail comes first so that the
  // bubble covers its base.
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
      {tail && (
        <Svg width={frame.w} height={frame.h}>
          <Polygon
            points={tail.join(' ')}
            fill={PAPER}
            stroke={COMIC_INK}
            strokeWidth={OUTLINE}
            strokeLinejoin="round"
          />
        </Svg>
      )}
      <View
        style={[
          styles.bubble,
          anchor,
          { left: placed.x, width: placed.w / zoom, minHeight: placed.h / zoom, transform: [{ scale: zoom }] },
        ]}
        onLayout={({ nativeEvent }) => {
          // Layout reports the height before the transform, so the zoom is applied here to compare
          // it with the room.
          const height = Math.ceil(nativeEvent.layout.height * zoom);
          // Each squeeze changes the width, which brings on a new layout and so the next check.
          // Differences under 2 px are ignored, so that rounding doesn't keep causing renders.
          if (height > Math.ceil(room.h)) setSqueezes(squeezes + 1);
          else if (Math.abs(height - measured) >= 2) setMeasured(height);
        }}
      >
        <Marked
          text={text}
          phrases={phrases}
          variant="bodyS"
          weight="semibold"
          markColor={paletteOf('light').colors.primary}
          style={styles.text}
        />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 7.5,
    borderWidth: OUTLINE,
    borderRadius: BUBBLE_RADIUS,
    borderColor: COMIC_INK,
    backgroundColor: PAPER,
  },
  text: { color: COMIC_INK, textAlign: 'center' },
});
