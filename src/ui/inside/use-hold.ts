import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useOneFinger } from '../one-finger';

type HeldButton = {
  disabled: boolean;
  /** From an accepted press until its take has ended, or come to nothing. */
  isTaking: boolean;
  onPressIn?: () => void;
  /** Not having let go, the learner was stopped in the middle: the system took the touch away, or the button closed. */
  onPressOut?: (hasLetGo: boolean) => void;
};

/** `detail` counts a mouse's clicks; it is 0 when a screen reader or a key made the event, and missing on a phone. */
type ClickEvent = { nativeEvent: { detail?: number } };
type KeyEvent = { nativeEvent: { repeat?: boolean }; preventDefault: () => void };

/**
 * Holding a button. Every `onPressIn` is followed by one `onPressOut`, come what may: a lost one leaves the
 * microphone open.
 *
 * A screen reader or a key can't hold: the first activation presses, the next one releases.
 */
export function useHold({ disabled, isTaking, onPressIn, onPressOut }: HeldButton) {
  // The ref decides within one event, the state is for drawing.
  const held = useRef(false);
  const [isHeld, setIsHeld] = useState(false);
  const isHeldByActivation = useRef(false);
  const isSimulated = useRef(false);

  const press = () => {
    if (disabled || held.current) return;
    held.current = true;
    setIsHeld(true);
    onPressIn?.();
  };
  const release = (hasLetGo: boolean) => {
    if (!held.current) return;
    held.current = false;
    isHeldByActivation.current = false;
    setIsHeld(false);
    onPressOut?.(hasLetGo);
  };
  const activate = () => {
    if (held.current) return release(true);
    press();
    isHeldByActivation.current = held.current;
    // Where nobody waits for the release, each activation is a whole press.
    if (!onPressOut) release(true);
  };

  const releaseOnClose = useEffectEvent(release);
  useEffect(() => () => releaseOnClose(false), []);

  // A take can end by itself, at its time limit or because the microphone was refused. A finger lifts afterwards; an
  // activation ends with the take.
  const releaseActivation = useEffectEvent(() => {
    if (isHeldByActivation.current) release(true);
  });
  useEffect(() => (isTaking ? () => releaseActivation() : undefined), [isTaking]);

  const finger = useOneFinger({
    enabled: () => !disabled && !isSimulated.current,
    onLand: press,
    onLift: () => release(true),
    onDrop: () => release(false),
  });
  const activations = {
    accessibilityActions: [{ name: 'activate' }],
    onAccessibilityAction: activate,
    onAccessibilityTap: activate,
    onClick: ({ nativeEvent }: ClickEvent) => {
      isSimulated.current = false;
      if (!nativeEvent.detail) activate();
    },
  };
  const browser = {
    // Some screen readers send a whole click; its mouse-down would be a press of no length.
    onMouseDown: (event: ClickEvent & { preventDefault: () => void }) => {
      isSimulated.current = event.nativeEvent.detail === 0;
      // The button takes no focus: losing it, as under a notice, would end the hold in the middle of a sentence.
      event.preventDefault();
    },
    // A key that is held down repeats its click.
    onKeyDown: (event: KeyEvent) => {
      if (event.nativeEvent.repeat) event.preventDefault();
    },
  };
  return { isHeld, holdProps: { ...finger, ...activations, ...browser } };
}
