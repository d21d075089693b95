import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useOneFinger } from '../one-finger';
import { DOUBLE_TAP_MS } from '../tap-shield';

/** A shorter press is a tap. */
const TAP_MS = 300;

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
 * press. A key, a screen reader and a plain click can only tap.
 */
export function useHold({ disabled = false, isTaking, onPressIn, onPressOut, onPressLost, onHold }: HeldButton) {
  const heldSince = useRef<number | null>(null);
  const tappedAt = useRef(Number.NEGATIVE_INFINITY);
  const [isHeld, setHeld] = useState(false);

  function hold(since: number | null) {
    heldSince.current = since;
    setHeld(since !== null);
    onHold?.(since !== null);
  }

  function press(landedAt: number) {
    // The second half of a double tap neither ends what the first has begun nor begins anew. Held, it goes on with it.
    const isSecondHalf = Math.abs(landedAt - tappedAt.current) < DOUBLE_TAP_MS;
    if (isTaking && !isSecondHalf) {
      tappedAt.current = landedAt;
      onPressOut?.(true);
    } else if (isTaking || !(disabled || isSecondHalf)) {
      hold(landedAt);
      if (!isTaking) onPressIn?.();
    }
  }

  function lift(liftedAt: number) {
    if (heldSince.current === null) return;
    const isTap = liftedAt - heldSince.current < TAP_MS;
    if (isTap) tappedAt.current = liftedAt;
    hold(null);
    if (!isTap) onPressOut?.(false);
  }

  function lose() {
    if (heldSince.current === null) return;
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
    if (isTaking || heldSince.current !== null) onPressLost?.();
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
