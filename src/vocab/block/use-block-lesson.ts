import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { endLesson, startLesson } from '../lesson/lesson-sending';
import { type LessonPlan, lesson, useLesson, type VocabLessonState } from '../lesson/lesson-store';
import type { VocabDraft } from './draft';

/**
 * Runs a block's words through the lesson store, where the say screen finds them, until the block closes. Null until
 * they are there.
 */
export function useBlockLesson(plan: LessonPlan, start: VocabDraft): VocabLessonState | null {
  const live = useLesson();
  const [id, setId] = useState<number | null>(null);
  const [state, setState] = useState<VocabLessonState | null>(null);
  if (live.id === id && live !== state) setState(live);

  // Also takes the lesson up again after another was played above the block.
  const open = useEffectEvent(() => {
    if (lesson.get().id === id) return;
    const { results } = state ?? start;
    setId(startLesson({ ...plan, results }, [...start.sent, ...Object.keys(results)]));
  });
  useFocusEffect(useCallback(() => open(), []));
  useEffect(() => (id === null ? undefined : () => endLesson(id)), [id]);
  return state;
}
