import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

type TranscriptProps = {
  style: StyleProp<ViewStyle>;
  /** What begins here stays in view, even if the end then doesn't. A learner who scrolls further is left there. */
  upTo?: number;
  children: ReactNode;
};

/** What has been said. Keeps its end in view, also when a notice takes room from it. */
export function Transcript({ style, upTo, children }: TranscriptProps) {
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);

  function scroll() {
    if (upTo === undefined) list.current?.scrollToEnd();
    else list.current?.scrollTo({ y: upTo });
  }

  function follow() {
    if (upTo === undefined || offset.current <= upTo) scroll();
  }

  const scrollAnew = useEffectEvent(scroll);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new place to keep in view, wherever the learner is.
  useEffect(() => scrollAnew(), [upTo]);

  return (
    <ScrollView
      ref={list}
      focusable
      nestedScrollEnabled
      style={style}
      contentContainerStyle={styles.lines}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        offset.current = nativeEvent.contentOffset.y;
      }}
      onContentSizeChange={follow}
      onLayout={follow}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ lines: { flexGrow: 1, justifyContent: 'flex-end', gap: 10 } });
