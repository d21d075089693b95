import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import type { SceneShot } from '@/services/http/vocabulary/vocab-scenes.records';
import { typeScale } from '@/ui/text';
import { paletteOf } from '@/ui/theme';
import { Marked } from '../lines/marked';
import { BUBBLE_RADIUS, estimateBubble, facesToPx, placeBubble, type Size, tailPoints } from './bubble-layout';
import { COMIC_TIMING } from './play-comic';

export const COMIC_INK = '#14141A';
const PAPER = '#FFFFFF';
const OUTLINE = 2.5;

type SpeechBubbleProps = {
  speaker: string;
  text: string;
  phrases: readonly string[];
  faces: SceneShot['faces'];
  frame: Size;
};

/** One line's bubble over the whole frame. It is white in both colour schemes, as the picture stays the same. */
export function SpeechBubble({ speaker, text, phrases, faces, frame }: SpeechBubbleProps) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [measured, setMeasured] = useState(0);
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
  const others = [...boxes].filter(([name]) => name !== speaker).map(([, box]) => box);
  const estimate = estimateBubble(text, frame, typeScale.bodyS.fontSize);
  const size = { w: estimate.w, h: Math.max(estimate.h, measured) };
  const placed = placeBubble(size, boxes.get(speaker) ?? null, others, frame);
  const tail = tailPoints(placed);
  // One that turns out taller than thought grows away from the face.
  const anchor = placed.where === 'above' ? { bottom: frame.h - placed.y - placed.h } : { top: placed.y };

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
        style={[styles.bubble, anchor, { left: placed.x, width: placed.w, minHeight: placed.h }]}
        onLayout={({ nativeEvent }) => {
          const height = Math.ceil(nativeEvent.layout.height);
          if (Math.abs(height - measured) >= 2) setMeasured(height);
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
