import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

/** Leads a keyboard into the sheet and, when it closes, back to what opened it. Escape closes it. */
export function useSheetFocus(close: () => void): RefObject<View | null> {
  const sheet = useRef<View>(null);
  const opener = useRef<Element | null>(null);
  const closeByKey = useEffectEvent(close);

  // Before the browser takes the focus away from the screen below, which is out of reach from now on.
  useLayoutEffect(() => {
    opener.current = document.activeElement;
    sheet.current?.focus();
  }, []);
  useEffect(() => {
    const listen = ({ key }: KeyboardEvent) => {
      if (key === 'Escape') closeByKey();
    };
    document.addEventListener('keydown', listen);
    return () => {
      document.removeEventListener('keydown', listen);
      // The screen below comes back into reach a moment after this one has gone.
      setTimeout(() => (opener.current as HTMLElement | null)?.focus());
    };
  }, []);
  return sheet;
}
