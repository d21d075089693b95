import { useRef } from 'react';
import type { GestureResponderEvent, NativeTouchEvent, View } from 'react-native';
import { isTouching } from '@/platform/touched-view';

type OneFinger = {
  enabled: () => boolean;
  /** `at` is when it happened, in milliseconds: a busy app hears of it later. */
  onLand: (touch: NativeTouchEvent, at: number) => void;
  onMove?: (touch: NativeTouchEvent) => void;
  onLift: (at: number) => void;
  /** The touch was taken away. */
  onDrop: (at: number) => void;
};
type PointerDownEvent = { currentTarget: unknown; nativeEvent: { pointerType: string; pointerId: number } };

/** The web port's responder cuts the long numbers that some browsers give their touches. */
const numberOf = ({ identifier }: NativeTouchEvent) => Number(identifier) % 20;

/** A browser's own touch events have the time only on the outside. */
const timeOf = ({ nativeEvent, timeStamp }: GestureResponderEvent) => nativeEvent.timestamp ?? timeStamp;

/** The props of a view that follows one finger, from where it comes down to where it lifts. No other ends that. */
export function useOneFinger({ enabled, onLand, onMove, onLift, onDrop }: OneFinger) {
  const finger = useRef<number | null>(null);
  const ownTouch = ({ nativeEvent }: GestureResponderEvent) =>
    [...nativeEvent.changedTouches].find((touch) => numberOf(touch) === finger.current);

  function land(event: GestureResponderEvent) {
    const { nativeEvent, currentTarget } = event;
    // Beside a finger that rests here, Android tells the view of those that come down elsewhere too.
    const isAlone = nativeEvent.touches.length === 1;
    if (!isAlone && (finger.current !== null || !isTouching(nativeEvent, currentTarget as unknown as View))) return;
    finger.current = numberOf(nativeEvent);
    onLand(nativeEvent, timeOf(event));
  }
  function end(event: GestureResponderEvent, tell: (at: number) => void) {
    finger.current = null;
    tell(timeOf(event));
  }
  const lift = (event: GestureResponderEvent) => {
    if (ownTouch(event)) end(event, onLift);
  };

  return {
    onStartShouldSetResponder: enabled,
    // On Android the lift of any finger ends the responder's turn. The next move of the one that is followed renews it.
    onMoveShouldSetResponder: () => finger.current !== null,
    // True keeps Android's scroll view from taking a finger that drifts.
    onResponderGrant: () => true,
    onResponderTerminationRequest: () => false,
    onResponderStart: land,
    onResponderMove: (event: GestureResponderEvent) => {
      const touch = ownTouch(event);
      if (touch) onMove?.(touch);
    },
    // Only the responder hears of a mouse, and only the view of a finger that has lost its turn.
    onResponderRelease: lift,
    onTouchEnd: lift,
    // A browser also takes the touch away without naming a finger, as when its window loses the focus.
    onResponderTerminate: (event: GestureResponderEvent) => end(event, onDrop),
    onTouchCancel: (event: GestureResponderEvent) => {
      if (ownTouch(event)) end(event, onDrop);
    },
    // In a browser the page may shift meanwhile, and a disabled button that comes under the mouse swallows the release.
    onPointerDown: ({ currentTarget, nativeEvent: { pointerType, pointerId } }: PointerDownEvent) => {
      if (pointerType === 'mouse') (currentTarget as Partial<Element>).setPointerCapture?.(pointerId);
    },
    // A long press opens the browser's menu, which takes the touch away.
    onContextMenu: (event: { preventDefault: () => void }) => event.preventDefault(),
  };
}
