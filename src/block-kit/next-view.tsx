import { createContext, type ReactNode, use, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { TapShield, useRevealView } from '@/ui';

/** Tells the host that a view has come up, before it is laid out: what stands below the block is about to move. */
export const NextViewContext = createContext(() => {});

type NextViewProps = {
  children: ReactNode;
  /** It is what the block opens with: the page stays at the title. */
  isOpening?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * What a press has brought up in place of something else. The page scrolls to it, once: it would otherwise stay where
 * the button was, in the middle of something new.
 */
export function NextView({ children, isOpening = false, style }: NextViewProps) {
  const reveal = useRevealView();
  const view = useRef<View>(null);
  const isRevealed = useRef(isOpening);
  const tellHost = use(NextViewContext);
  useLayoutEffect(() => tellHost(), [tellHost]);

  function revealOnce() {
    if (isRevealed.current) return;
    isRevealed.current = true;
    reveal(view.current);
  }
  return (
    <View ref={view} onLayout={revealOnce}>
      <TapShield style={style}>{children}</TapShield>
    </View>
  );
}
