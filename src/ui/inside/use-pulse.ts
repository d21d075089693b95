import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';

/** A scale that swells to `peak` and back without end while `isOn`, each way in `duration` milliseconds. */
export function usePulse(isOn: boolean, peak: number, duration: number) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const go = (toValue: number, time: number) =>
      Animated.timing(scale, { toValue, duration: time, useNativeDriver: USE_NATIVE_DRIVER });
    const motion = isOn ? Animated.loop(Animated.sequence([go(peak, duration), go(1, duration)])) : go(1, 200);
    motion.start();
    return () => motion.stop();
  }, [isOn, peak, duration, scale]);
  return scale;
}
