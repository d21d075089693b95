import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { useRefreshOnFocus } from '@/core/use-async';
import { useGoBack } from '@/shell/navigation/go-back';
import { endLesson } from './lesson-sending';
import { type LessonStep, lesson, STEP_HREF, type VocabLessonState, type WordResult } from './lesson-store';

/** One screen's visit to the lesson. Once the lesson has moved on, nothing that it asks for happens any more. */
export type Visit = {
  /** The lesson as the screen found it: one that slides away doesn't show the next word. */
  state: VocabLessonState;
  record: (wordId: string, result: Partial<WordResult>) => void;
  advance: () => void;
  back: () => void;
  skip: () => void;
};

export function useVisit(): Visit {
  const [state] = useState(lesson.get);
  const goBack = useGoBack('/');
  const isCurrent = () => lesson.get().visit === state.visit;

  // A screen that closes without having moved the lesson on was left, as by the system's back button.
  useEffect(
    () => () => {
      if (lesson.get().visit === state.visit) endLesson(state.id);
    },
    [state],
  );
  // Another lesson has been played above this one.
  useRefreshOnFocus(() => {
    if (!isCurrent()) goBack();
  });

  const moving = (move: () => LessonStep | null) => () => {
    if (!isCurrent()) return;
    const step = move();
    if (step !== null) return router.replace(STEP_HREF[step]);
    endLesson(state.id);
    goBack();
  };

  return {
    state,
    record(wordId, result) {
      if (isCurrent()) lesson.record(wordId, result);
    },
    advance: moving(lesson.advance),
    back: moving(lesson.back),
    skip: moving(lesson.skip),
  };
}
