import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';

const DOUBLE_TAP_MS = 350;

/**
 * Shields a button that comes up where the learner has just tapped another: the second half of a double tap must not
 * answer the next question.
 */
export function TapShield({ children }: { children: ReactNode }) {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return <View style={{ pointerEvents: isUp ? 'none' : 'auto' }}>{children}</View>;
}
