import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { createListeners } from '@/core/listeners';

/** A second tap within this time belongs to the first. */
export const DOUBLE_TAP_MS = 350;
const OUT_OF_REACH = { inert: true };
const shields = createListeners();

/** For a window that closes: all that lay below it comes up under the finger. */
export const raiseTapShields = () => shields.notify();

/** For a button whose next tap takes back what the last one did: the second half of a double tap does nothing. */
export function useSingleTap(onTap: () => void) {
  const tappedAt = useRef(0);
  return () => {
    if (Date.now() - tappedAt.current < DOUBLE_TAP_MS) return;
    tappedAt.current = Date.now();
    onTap();
  };
}

type TapShieldProps = {
  children: ReactNode;
  /** Off while something else covers the children. They are shielded anew each time they come up. */
  isShown?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * Shields what comes up where the learner has just tapped something else: the second half of a double tap must not
 * answer the next question. Screens have theirs from the navigator; this is for a button that changes within one.
 */
export function TapShield({ children, isShown = true, style }: TapShieldProps) {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    if (!isShown) return;
    const lowerSoon = () => setTimeout(() => setUp(false), DOUBLE_TAP_MS);
    let timer = lowerSoon();
    const unsubscribe = shields.subscribe(() => {
      clearTimeout(timer);
      setUp(true);
      timer = lowerSoon();
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
      setUp(true);
    };
  }, [isShown]);
  return (
    // In a browser a keyboard would still reach what lies below a transparent screen.
    // Android would make and drop this view with the shield, and put all that it holds into the window anew.
    <View collapsable={false} {...(!isShown && OUT_OF_REACH)} style={[style, isUp && styles.shielded]}>
      {children}
    </View>
  );
}

// The shield takes the tap itself: in a browser, a double click that fell through would select the nearest word.
const styles = StyleSheet.create({ shielded: { pointerEvents: 'box-only', userSelect: 'none' } as ViewStyle });
