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
  // A browser reports a layout late, to the handler of an earlier drawing, which would scroll back to the old place.
  const place = useRef(upTo);

  function scroll() {
    if (place.current === undefined) list.current?.scrollToEnd();
    else list.current?.scrollTo({ y: place.current });
  }

  function follow() {
    if (place.current === undefined || offset.current <= place.current) scroll();
  }

  const scrollAnew = useEffectEvent(scroll);
  useEffect(() => {
    place.current = upTo;
    scrollAnew();
  }, [upTo]);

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
