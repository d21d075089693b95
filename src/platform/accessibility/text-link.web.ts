import type { KeyboardEvent } from 'react';
import type { textLink as onPhone } from './text-link';

// A button would be a box of its own, after which a line may break before a full stop. The web port gives a link
// without an address the focus, but no key.
export const textLink: typeof onPhone = (onPress) => ({
  role: 'link',
  onPress,
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    onPress();
  },
});

export const WORD_BUTTON_ROLE = 'button';
