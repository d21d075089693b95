/*
 * Draws a plain shape whose opacity swings between 1 and 0.5, or stays at 1 when motion is to be
 * reduced. Each shape has its own animated value and its own loop, which an effect starts and
 * stops.
 */
import { useEffect, useState } from 'react';
import { Animated, type DimensionValue } from 'react-native';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import { useReducedMotion } from '@/platform/display/reduced-motion';
import { radii, usePalette } from './theme';

/**
 * One fade, down or up; a whole pulse takes twice as long, 1400 ms.
 */
const HALF_PULSE_MS = 700;

type BoneProps = { width?: DimensionValue; height?: number; radius?: number; dark?: boolean };

/** One pulsing shape of a skeleton. */
export function Bone({ width = '100%', height = 14, radius = radii.sm, dark = false }: BoneProps) {
  const { colors } = usePalette();
  const isStill = useReducedMotion();
  // Held in state so that each render gets the same value. A new one per render would restart the
  // effect and, with it, the pulse.
  const [opacity] = useState(() => new Animated.Value(1));

  useEffect(() => {
    if (isStill) return;
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: HALF_PULSE_MS, useNativeDriver: USE_NATIVE_DRIVER });
    const pulse = Animated.loop(Animated.sequence([fadeTo(0.5), fadeTo(1)]));
    pulse.start();
    return () => {
      pulse.stop();
      // Stopping leaves the opacity where it was, perhaps at 0.6. A shape that stays on screen
      // when reduced motion is turned on would remain faded without this.
      opacity.setValue(1);
    };
  }, [isStill, opacity]);

  // The dark fill is a thin white that doesn't follow the palette, so it suits a dark ground in
  // either theme.
  const fill = dark ? 'rgba(255,255,255,0.12)' : colors.track;
  return <Animated.View style={{ width, height, borderRadius: radius, backgroundColor: fill, opacity }} />;
}
