import type { ComponentProps, KeyboardEvent, Ref } from 'react';
import { Pressable as PlainPressable, type View } from 'react-native';
import { spokenIn } from './accessibility/spoken-language';

type PressableProps = ComponentProps<typeof PlainPressable> & { ref?: Ref<View> };

/** The key that presses, where the web port doesn't see to it. */
const PRESS_KEYS: Partial<Record<string, string>> = { radio: ' ', switch: ' ', tab: ' ', checkbox: ' ', link: 'Enter' };
const ARROWS = new Map([
  ['ArrowDown', 1],
  ['ArrowRight', 1],
  ['ArrowUp', -1],
  ['ArrowLeft', -1],
]);

// The web port passes no description on, so it goes straight to the element.
const describe = (text: string) => (element: unknown) =>
  (element as Partial<Element> | null)?.setAttribute?.('aria-description', text);

/** Arrows lead through the options of a group; screen readers send them as soon as one has the focus. */
function focusNeighbour(option: HTMLElement, step: number) {
  const group = option.closest('[role=radiogroup], [role=tablist]');
  const options = [...(group?.querySelectorAll<HTMLElement>('[role=radio], [role=tab]') ?? [])].filter(
    ({ tabIndex }) => tabIndex >= 0,
  );
  options.at((options.indexOf(option) + step) % options.length)?.focus();
}

/**
 * React Native's pressable for browsers, with what the web port leaves out: it drops states, hints, values and the
 * language, and only its buttons answer to every key that should press them.
 */
export function Pressable({
  accessibilityState = {},
  accessibilityHint,
  accessibilityValue,
  accessibilityLanguage,
  ...props
}: PressableProps) {
  const { accessible, disabled, onPress } = props;
  const role = props.role ?? props.accessibilityRole;
  const isRadio = role === 'radio';
  const isButton = role === 'button';
  const { selected, checked, expanded, busy } = accessibilityState;

  const pressKey = role && PRESS_KEYS[role];
  const workByKey = (event: KeyboardEvent<HTMLElement>) => {
    if (event.target !== event.currentTarget) return;
    const step = role === 'radio' || role === 'tab' ? ARROWS.get(event.key) : undefined;
    if (event.key !== pressKey && step === undefined) return;
    event.preventDefault();
    if (step !== undefined) focusNeighbour(event.currentTarget, step);
    else if (!event.repeat && !disabled) onPress?.(event as never);
  };

  return (
    <PlainPressable
      {...(pressKey && { onKeyDown: workByKey })}
      {...spokenIn(accessibilityLanguage)}
      ref={describe([accessibilityValue?.text, accessibilityHint].filter(Boolean).join('. '))}
      aria-checked={isRadio ? (checked ?? selected) : isButton ? undefined : checked}
      aria-selected={isRadio || isButton ? undefined : selected}
      // A button that is never pressed in isn't one to press in, nor is one that is ticked off.
      {...(isButton && selected && checked === undefined && { 'aria-pressed': true })}
      aria-expanded={expanded}
      aria-busy={busy}
      tabIndex={accessible === false ? -1 : undefined}
      {...props}
    />
  );
}
