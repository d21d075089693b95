import { useRef, useState } from 'react';
import type { GestureResponderEvent, NativeTouchEvent } from 'react-native';
import { clamp } from '@/core/numbers';
import { distance, type Point, type Polyline } from './geometry';

/** A point closer than this to the last one adds nothing to a stroke. */
const MIN_STEP = 1.5;

/** The web port's responder cuts the long numbers that some browsers give their touches. */
const numberOf = (identifier: NativeTouchEvent['identifier']) => Number(identifier) % 20;

type Finger = { id: number; left: number; top: number };
type PointerDownEvent = { currentTarget: unknown; nativeEvent: { pointerType: string; pointerId: number } };

/** Follows one finger over a square, from where it comes down to where it lifts. Other fingers write nothing. */
export function usePen(size: number, enabled: boolean, onLift: (points: Polyline) => void) {
  // Touches come faster than the screen is drawn: the refs decide, the state is for drawing.
  const finger = useRef<Finger | null>(null);
  const stroke = useRef<Polyline>([]);
  const [live, setLive] = useState<Polyline>([]);

  const show = (points: Polyline) => {
    stroke.current = points;
    setLive(points);
  };
  const add = (point: Point) => {
    const last = stroke.current.at(-1);
    if (last && distance(last, point) < MIN_STEP) return;
    const inside = (value: number) => clamp(value, 0, size);
    show([...stroke.current, [inside(point[0]), inside(point[1])]]);
  };
  const ownTouch = ({ nativeEvent }: GestureResponderEvent) =>
    [...nativeEvent.changedTouches].find(({ identifier }) => numberOf(identifier) === finger.current?.id);

  function land({ nativeEvent }: GestureResponderEvent) {
    const { identifier, pageX, pageY, locationX, locationY, touches } = nativeEvent;
    const isOnSquare = clamp(locationX, 0, size) === locationX && clamp(locationY, 0, size) === locationY;
    // Beside a finger that rests here, those that come down elsewhere are told of too.
    if (touches.length > 1 && (finger.current || !isOnSquare)) return;
    // Later locations count from what the finger is over, which needn't be the square.
    finger.current = { id: numberOf(identifier), left: pageX - locationX, top: pageY - locationY };
    stroke.current = [];
    add([locationX, locationY]);
  }
  const endBy = (takeStroke: (points: Polyline) => void) => (event: GestureResponderEvent) => {
    if (!ownTouch(event)) return;
    finger.current = null;
    const points = stroke.current;
    show([]);
    takeStroke(points);
  };
  const lift = endBy(onLift);
  const drop = endBy(() => {});

  const touches = {
    onStartShouldSetResponder: () => enabled,
    // On Android the lift of any finger ends the responder's turn. The next move of the one that writes renews it.
    onMoveShouldSetResponder: () => finger.current !== null,
    // True keeps Android's scroll view from taking a stroke that goes downward.
    onResponderGrant: () => true,
    onResponderTerminationRequest: () => false,
    onResponderStart: land,
    onResponderMove: (event: GestureResponderEvent) => {
      const touch = ownTouch(event);
      if (touch && finger.current) add([touch.pageX - finger.current.left, touch.pageY - finger.current.top]);
    },
    // Only the responder hears of a mouse, and only the view of a finger that has lost its turn.
    onResponderRelease: lift,
    onTouchEnd: lift,
    onResponderTerminate: drop,
    onTouchCancel: drop,
  };
  const browser = {
    // A disabled button on which a stroke ends would swallow the release.
    onPointerDown: ({ currentTarget, nativeEvent: { pointerType, pointerId } }: PointerDownEvent) => {
      if (pointerType === 'mouse') (currentTarget as Partial<Element>).setPointerCapture?.(pointerId);
    },
    // A slow start opens the browser's menu, which takes the touch away.
    onContextMenu: (event: { preventDefault: () => void }) => event.preventDefault(),
  };
  return { live, penProps: { ...touches, ...browser } };
}
