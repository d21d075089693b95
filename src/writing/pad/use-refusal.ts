/*
 * Holds the refused stroke and a sideways offset for as long as a refusal is shown. Setting a
 * stroke starts both the timer that removes it and the shake, unless motion is reduced.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import { useReducedMotion } from '@/platform/display/reduced-motion';
import type { Polyline } from './geometry';

const FLASH_MS = 450;
const SHAKE = [6, -6, 4, -4, 0];
const SHAKE_STEP_MS = 55;

/** A stroke that the pad refuses stays for a moment, and the pad shakes its head. */
export function useRefusal() {
  const [refused, refuse] = useState<Polyline | null>(null);
  const [shift] = useState(() => new Animated.Value(0));
  const isStill = useReducedMotion();

  // Five steps of 55 ms take 275 ms, so the shake ends within the 450 ms flash. Another refusal
  // runs the cleanup first, which gives the new stroke its full time and starts again from offset
  // 0.
  useEffect(() => {
    if (!refused) return;
    const timer = setTimeout(() => refuse(null), FLASH_MS);
    const shake = Animated.sequence(
      SHAKE.map((toValue) =>
        Animated.timing(shift, { toValue, duration: SHAKE_STEP_MS, useNativeDriver: USE_NATIVE_DRIVER }),
      ),
    );
    if (!isStill) shake.start();
    return () => {
      clearTimeout(timer);
      shake.stop();
      shift.setValue(0);
    };
  }, [refused, shift, isStill]);

  return { refused, refuse, shift };
}
