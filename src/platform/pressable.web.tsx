import type { ComponentProps, KeyboardEvent, Ref } from 'react';
import { Pressable as PlainPressable, type View } from 'react-native';

type PressableProps = ComponentProps<typeof PlainPressable> & { ref?: Ref<View> };

const SPACE_ROLES = ['radio', 'switch', 'tab', 'checkbox'];

// The web port passes no description on, so it goes straight to the element.
const describe = (text: string) => (element: unknown) =>
  (element as Partial<Element> | null)?.setAttribute?.('aria-description', text);

/**
 * React Native's pressable for browsers, with what the web port leaves out: it drops states, hints and values, and the
 * space bar works only its buttons.
 */
export function Pressable({
  accessibilityState = {},
  accessibilityHint,
  accessibilityValue,
  ...props
}: PressableProps) {
  const { accessible, disabled, onPress } = props;
  const role = props.role ?? props.accessibilityRole;
  const isRadio = role === 'radio';
  const { selected, checked, expanded, busy } = accessibilityState;

  const pressBySpace = (event: KeyboardEvent) => {
    if (event.key !== ' ' || event.target !== event.currentTarget) return;
    event.preventDefault();
    if (!event.repeat && !disabled) onPress?.(event as never);
  };
  const keys = role && SPACE_ROLES.includes(role) ? { onKeyDown: pressBySpace } : {};

  return (
    <PlainPressable
      {...keys}
      ref={describe([accessibilityValue?.text, accessibilityHint].filter(Boolean).join('. '))}
      aria-checked={isRadio ? (checked ?? selected) : checked}
      aria-selected={isRadio ? undefined : selected}
      aria-expanded={expanded}
      aria-busy={busy}
      tabIndex={accessible === false ? -1 : undefined}
      {...props}
    />
  );
}
