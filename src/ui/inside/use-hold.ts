import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useOneFinger } from '../one-finger';
import { DOUBLE_TAP_MS } from '../tap-shield';

/** A shorter press is a tap, as for the phone's own long press. */
const TAP_MS = 500;

export type HeldButton = {
  disabled?: boolean;
  /** From an accepted press until its take has ended, or come to nothing. */
  isTaking: boolean;
  onPressIn?: () => void;
  /** The learner has finished, with a tap or by letting go. Also told when there is nothing to finish any more. */
  onPressOut?: (isTap: boolean) => void;
  /** They were stopped in the middle: the system has taken the touch away, or the button has closed. */
  onPressLost?: () => void;
  /** Whether a finger holds the button now, so that its lifting ends the take. */
  onHold?: (isHeld: boolean) => void;
};

/** `detail` counts a mouse's clicks; it is 0 when a screen reader or a key made the event, and missing on a phone. */
type ClickEvent = { nativeEvent: { detail?: number } };
type KeyEvent = { nativeEvent: { repeat?: boolean }; preventDefault: () => void };

/**
 * The button to speak with: a press starts a take, and letting go ends it. After a tap the take goes on until the next
 * press is over. A key, a screen reader and a plain click can only tap.
 */
export function useHold({ disabled = false, isTaking, onPressIn, onPressOut, onPressLost, onHold }: HeldButton) {
  /** The press that isn't over yet. A later one found the take running. */
  const held = useRef<{ since: number; isLater: boolean } | null>(null);
  const tappedAt = useRef(Number.NEGATIVE_INFINITY);
  const [isHeld, setHeld] = useState(false);

  function hold(press: typeof held.current) {
    held.current = press;
    setHeld(press !== null);
    onHold?.(press !== null);
  }

  // Of a double tap: it neither ends what the first half has begun nor begins anew. Held, it goes on with it.
  const isSecondHalf = (landedAt: number) => Math.abs(landedAt - tappedAt.current) < DOUBLE_TAP_MS;

  function press(landedAt: number) {
    if (!isTaking && (disabled || isSecondHalf(landedAt))) return;
    hold({ since: landedAt, isLater: isTaking });
    if (!isTaking) onPressIn?.();
  }

  function lift(liftedAt: number) {
    if (held.current === null) return;
    const { since, isLater } = held.current;
    const isTap = liftedAt - since < TAP_MS;
    const goesOn = isTap && (!isLater || isSecondHalf(since));
    if (isTap) tappedAt.current = liftedAt;
    hold(null);
    if (!goesOn) onPressOut?.(isTap);
  }

  function lose(lostAt: number) {
    if (held.current === null) return;
    const { since, isLater } = held.current;
    // A later tap was to end the take. Who held the button was still speaking.
    if (isLater && lostAt - since < TAP_MS) return lift(lostAt);
    hold(null);
    onPressLost?.();
  }

  function activate() {
    // The clock by which touches are timed.
    const now = performance.now();
    press(now);
    lift(now);
  }

  // A take without its button could no longer be ended.
  const loseOnClose = useEffectEvent(() => {
    if (isTaking || held.current !== null) onPressLost?.();
  });
  useEffect(() => () => loseOnClose(), []);

  const finger = useOneFinger({
    enabled: () => !disabled || isTaking,
    onLand: (_touch, at) => press(at),
    onLift: lift,
    onDrop: lose,
  });
  const activations = {
    accessibilityActions: [{ name: 'activate' }],
    onAccessibilityAction: activate,
    onAccessibilityTap: activate,
    onClick: ({ nativeEvent }: ClickEvent) => {
      if (!nativeEvent.detail) activate();
    },
  };
  const browser = {
    // The button takes no focus: losing it would end the hold in the middle of a sentence.
    onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault(),
    // A key that is held down repeats its click.
    onKeyDown: (event: KeyEvent) => {
      if (event.nativeEvent.repeat) event.preventDefault();
    },
  };
  return { isHeld, holdProps: { ...finger, ...activations, ...browser } };
}
