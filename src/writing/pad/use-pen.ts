import { useRef, useState } from 'react';
import type { GestureResponderEvent, NativeTouchEvent } from 'react-native';
import { clamp } from '@/core/numbers';
import { distance, type Point, type Polyline } from './geometry';

/** A point closer than this to the last one adds nothing to a stroke. */
const MIN_STEP = 1.5;

type Finger = { id: NativeTouchEvent['identifier']; left: number; top: number };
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
    nativeEvent.changedTouches.find(({ identifier }) => identifier === finger.current?.id);

  const touches = {
    onStartShouldSetResponder: () => enabled,
    onResponderGrant: ({ nativeEvent: { identifier, pageX, pageY, locationX, locationY } }: GestureResponderEvent) => {
      // Later locations count from what the finger is over, which needn't be the square.
      finger.current = { id: identifier, left: pageX - locationX, top: pageY - locationY };
      stroke.current = [];
      add([locationX, locationY]);
      // True keeps Android's scroll view from taking a stroke that goes downward.
      return true;
    },
    onResponderTerminationRequest: () => false,
    onResponderMove: (event: GestureResponderEvent) => {
      const touch = ownTouch(event);
      if (touch && finger.current) add([touch.pageX - finger.current.left, touch.pageY - finger.current.top]);
    },
    // The next finger may get the same number while another one still rests on the square.
    onResponderEnd: (event: GestureResponderEvent) => {
      if (ownTouch(event)) finger.current = null;
    },
    onResponderRelease: () => {
      const points = stroke.current;
      show([]);
      onLift(points);
    },
    onResponderTerminate: () => show([]),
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
