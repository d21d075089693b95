/*
 * Draws a bubble on the side of whoever is to speak next. It shows the words it is given, or else
 * a listening text while speech is heard, or else a row of pulsing dots. Each dot runs its own
 * loop, and the wave across them comes only from starting those loops one after the other.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Animated, StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import { useReducedMotion } from '@/platform/display/reduced-motion';
import { Text } from '@/ui';
import { radii } from '@/ui/theme';
import { ON_DARK } from '../on-dark';

/**
 * Also the keys of the dots, so no two may be equal.
 */
const DOT_DELAYS_MS = [0, 150, 300];
const FADE_MS = 450;
/**
 * The low end of the pulse, and where a dot rests when motion is reduced.
 */
const DIM = 0.4;

type TurnBubbleProps = {
  side?: 'learner' | 'ai';
  /** Speech is being heard. */
  heard?: boolean;
  /**
   * An empty string counts as no text.
   */
  text?: string;
};

/** Holds the place of a line that isn't there yet. */
export function TurnBubble({ side = 'learner', heard = false, text }: TurnBubbleProps) {
  const { t } = useTranslation();
  // Only a given text is marked as being in the target language, since the listening text is in
  // that of the app.
  const words = text || (heard ? t('conversation.voice.listening') : '');
  return (
    <View style={[styles.bubble, styles[side]]}>
      {words ? (
        <Text tone="onDarkSoft" language={text ? getTarget() : undefined} style={styles.words}>
          {words}
        </Text>
      ) : (
        DOT_DELAYS_MS.map((delayMs) => <Dot key={delayMs} delayMs={delayMs} />)
      )}
    </View>
  );
}

function Dot({ delayMs }: { delayMs: number }) {
  const isStill = useReducedMotion();
  // Made by an initializer, so that later draws go on with the same animated value.
  const [opacity] = useState(() => new Animated.Value(DIM));

  useEffect(() => {
    if (isStill) return;
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: FADE_MS, useNativeDriver: USE_NATIVE_DRIVER });
    // One round takes 900 ms, 450 up and 450 down. The delay stays outside the loop: inside, it
    // would lengthen the rounds by 0, 150 and 300 ms, and the dots would drift apart.
    const pulse = Animated.loop(Animated.sequence([fadeTo(1), fadeTo(DIM)]));
    const timer = setTimeout(() => pulse.start(), delayMs);
    // The timer may not have fired yet, so both it and the loop have to be ended. Stopping leaves
    // the opacity wherever it was, hence the reset: a dot that now keeps still would otherwise
    // freeze halfway.
    return () => {
      clearTimeout(timer);
      pulse.stop();
      opacity.setValue(DIM);
    };
  }, [isStill, delayMs, opacity]);

  return <Animated.View style={[styles.dot, { opacity }]} />;
}

const styles = StyleSheet.create({
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: '90%',
    minHeight: 46,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: radii['2xl'],
  },
  ai: { alignSelf: 'flex-start', borderBottomStartRadius: 4, backgroundColor: ON_DARK.fill },
  learner: {
    alignSelf: 'flex-end',
    borderBottomEndRadius: 4,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: ON_DARK.line,
  },
  words: { flexShrink: 1 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: ON_DARK.text },
});
