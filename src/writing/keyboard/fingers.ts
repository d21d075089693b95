import type { GestureResponderEvent, NativeTouchEvent, View } from 'react-native';
import { isTouching } from '@/platform/touched-view';

type Finger = NativeTouchEvent['identifier'];
/** A key as the fingers know it. */
export type TouchedKey = {
  view: View | null;
  press: () => void;
  show: (isHeld: boolean) => void;
  /** Pressing it takes it away. */
  isFleeting: boolean;
};

/** How far a finger may slip from its key. Further off, it has thought better of it. */
const SLIP = 20;

/**
 * The fingers on a drawn keyboard. A key is typed when its finger lifts, or when the next one comes down before that:
 * thumbs take turns faster than they lift.
 */
export function createFingers() {
  const keys = new Set<TouchedKey>();
  const held = new Map<Finger, TouchedKey>();
  const typed: TouchedKey[] = [];

  function letGo(finger: Finger, isTyped: boolean) {
    const key = held.get(finger);
    if (!key) return;
    held.delete(finger);
    key.show(false);
    if (isTyped) typed.push(key);
    // Android tells no more of any finger once the view is gone that the first of them hit.
    if (held.size > 0 && typed.some(({ isFleeting }) => isFleeting)) return;
    for (const next of typed.splice(0)) next.press();
  }

  return {
    /** The key is there until the returned function is called. */
    add(key: TouchedKey) {
      keys.add(key);
      return () => void keys.delete(key);
    },
    /** `told` is the key that the event came to. */
    land({ nativeEvent: { touches, changedTouches } }: GestureResponderEvent, told: TouchedKey) {
      const isAlone = touches.length === 1;
      const before = [...held.keys()];
      // What a finger that is alone finds held was taken away without a word.
      if (isAlone) for (const finger of before) letGo(finger, false);
      for (const touch of changedTouches) {
        const key = isAlone ? told : [...keys].find(({ view }) => isTouching(touch, view));
        if (!key) continue;
        held.set(touch.identifier, key);
        key.show(true);
      }
      if (!isAlone) for (const finger of before) letGo(finger, true);
    },
    lift(event: GestureResponderEvent) {
      // A browser follows up with a click. Where it can't be kept from that, the click types.
      const isTyped = event.cancelable !== false;
      if (isTyped) event.preventDefault();
      for (const touch of event.nativeEvent.changedTouches) {
        const key = held.get(touch.identifier);
        letGo(touch.identifier, isTyped && key !== undefined && isTouching(touch, key.view, SLIP));
      }
    },
    /** The page took the fingers, to scroll. */
    cancel({ nativeEvent }: GestureResponderEvent) {
      for (const { identifier } of nativeEvent.changedTouches) letGo(identifier, false);
    },
  };
}
