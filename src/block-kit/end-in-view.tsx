import { type ReactNode, useRef } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { useRevealView } from '@/ui';

type EndInViewProps = {
  children: ReactNode;
  /** The microphone is what the learner has just asked for: the page goes there at once. */
  fromStart?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Ends in a microphone. When a grade or a notice above pushes that off the screen, the page follows it. */
export function EndInView({ children, fromStart = false, style }: EndInViewProps) {
  const reveal = useRevealView();
  const end = useRef<View>(null);
  const lastHeight = useRef(fromStart ? 0 : Number.POSITIVE_INFINITY);

  function follow({ nativeEvent: { layout } }: LayoutChangeEvent) {
    if (layout.height > lastHeight.current) reveal(end.current);
    lastHeight.current = layout.height;
  }
  return (
    <View onLayout={follow}>
      <View style={style}>{children}</View>
      <View ref={end} collapsable={false} />
    </View>
  );
}
