/*
 * Scrolls a text field that has the focus, or a view handed to it, into the visible part of the
 * scroll view. Descendants start this through two contexts, whose defaults do nothing. The
 * keyboard coming up, or a new layout while it is up, starts it for the focused field. The target
 * is the last offset a scroll event reported plus a measured difference.
 */
import { createContext, type Ref, use, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { Keyboard, ScrollView, type ScrollViewProps } from 'react-native';
import { focusedField } from '@/platform/accessibility/focused-field';
import type { MeasuredView } from '@/platform/accessibility/focused-field.types';
import { revealDelta } from '../inside/reveal-delta';

const RevealContext = createContext(() => {});
const RevealViewContext = createContext((_view: MeasuredView | null) => {});

/** Brings the text field that has the focus into view; does nothing outside a `KeyboardScrollView`. */
export const useRevealFocused = () => use(RevealContext);

/** The same for any view. */
export const useRevealView = () => use(RevealViewContext);

type KeyboardScrollViewProps = ScrollViewProps & { ref?: Ref<ScrollView | null> };

export function KeyboardScrollView({ ref, onLayout, onScroll, ...rest }: KeyboardScrollViewProps) {
  const view = useRef<ScrollView>(null);
  const offset = useRef(0);
  // The inner ref is attached by the time this runs, so the caller gets the ScrollView itself.
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => view.current, []);

  const revealView = (field: MeasuredView | null) => {
    const frame = view.current?.getNativeScrollRef();
    if (!field || !frame) return;
    frame.measureInWindow((_x, viewTop, _width, viewHeight) => {
      field.measureInWindow((_fieldX, fieldTop, _fieldWidth, fieldHeight) => {
        // Both tops are in window coordinates: a field at 700 in a frame that begins at 100 stands
        // at 600 within it.
        const delta = revealDelta(fieldTop - viewTop, fieldHeight, viewHeight);
        if (Math.abs(delta) <= 1) return;
        // The delta is relative, but scrollTo wants a position: offset 300 and delta 120 give 420,
        // while 50 and -80 stop at 0.
        view.current?.scrollTo({ y: Math.max(0, offset.current + delta), animated: true });
      });
    });
  };
  const reveal = () => revealView(focusedField());

  // The listener is added once, yet calls the reveal of the latest render.
  const revealOnKeyboard = useEffectEvent(reveal);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => revealOnKeyboard());
    return () => shown.remove();
  }, []);

  return (
    <RevealContext value={reveal}>
      <RevealViewContext value={revealView}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          {...rest}
          ref={view}
          onLayout={(event) => {
            onLayout?.(event);
            if (Keyboard.isVisible()) reveal();
          }}
          onScroll={(event) => {
            // Stored before the caller's handler runs, so a reveal started there counts from the
            // current position.
            offset.current = event.nativeEvent.contentOffset.y;
            onScroll?.(event);
          }}
        />
      </RevealViewContext>
    </RevealContext>
  );
}
