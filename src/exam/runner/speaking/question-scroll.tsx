import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { KeyboardScrollView } from '@/ui';

type QuestionScrollProps = {
  /** Everything down to the current question. */
  asked: ReactNode;
  /** What the learner has noted or said to it. */
  children: ReactNode;
  /** The learner talks on: they need the question, which a long answer has pushed out of sight. */
  holdsQuestion: boolean;
};

/** Keeps its end in view, also when the controls below take more room: the question and the answer are there. */
export function QuestionScroll({ asked, children, holdsQuestion }: QuestionScrollProps) {
  const scroller = useRef<ScrollView>(null);
  const [height, setHeight] = useState(0);
  const [askedHeight, setAskedHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const y = Math.max(0, (holdsQuestion ? askedHeight : contentHeight) - height);
  useEffect(() => {
    scroller.current?.scrollTo({ y });
  }, [y]);
  return (
    <KeyboardScrollView
      ref={scroller}
      tabIndex={0}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.stack}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      onContentSizeChange={(_, content) => setContentHeight(content)}
    >
      <View style={styles.stack} onLayout={({ nativeEvent }) => setAskedHeight(nativeEvent.layout.height)}>
        {asked}
      </View>
      {children}
    </KeyboardScrollView>
  );
}

const styles = StyleSheet.create({ stack: { gap: 12 } });
