import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { useBlockDraft } from '@/blocks/kit';
import { logFailure } from '@/services/diagnostics-log';
import { endLesson, startLesson, submitLesson } from '../lesson/lesson-sending';
import { type LessonPlan, lesson, useLesson } from '../lesson/lesson-store';
import { readVocabDraft, type VocabDraft, type WordPlace } from './draft';

/** One visit to a block: its lesson in the store, and the draft that follows that lesson. */
function createVisit(plan: LessonPlan, start: VocabDraft) {
  let draft = start;
  let id: number | null = null;
  let isSubmitted = false;
  let save = (_draft: VocabDraft) => {};
  const isRunning = () => id === lesson.get().id;

  function write(changes: Partial<VocabDraft>) {
    draft = { ...draft, ...changes };
    const isUntouched = draft.kind === 'card' && draft.i === 0 && Object.keys(draft.results).length === 0;
    if (!isUntouched && !isSubmitted) save(draft);
  }

  return {
    start,
    saveWith(next: typeof save) {
      save = next;
    },
    /** Also takes the lesson up again after another was played above the block. */
    open() {
      if (!isRunning() && !isSubmitted) {
        id = startLesson(
          { ...plan, results: draft.results },
          {
            reported: draft.sent,
            onLeft: (reviews, { results }) =>
              write({ results, sent: [...draft.sent, ...reviews.map(({ wordId }) => wordId)] }),
          },
        );
      }
      return id;
    },
    note(changes: Partial<VocabDraft>) {
      if (isRunning()) write(changes);
    },
    accepted() {
      isSubmitted = true;
      if (id !== null) submitLesson(id).catch((error: unknown) => logFailure('block.vocab.reviews', error));
    },
    close() {
      if (id !== null) endLesson(id);
    },
  };
}

/** Runs a block's words through the lesson store, where the say screen finds them. `state` is null until they are there. */
export function useBlockLesson(plan: LessonPlan) {
  const { initial, save } = useBlockDraft();
  const [visit] = useState(() =>
    createVisit(
      plan,
      readVocabDraft(
        initial,
        plan.words.map(({ id }) => id),
      ),
    ),
  );
  const [id, setId] = useState<number | null>(null);
  const live = useLesson();
  const state = live.id === id ? live : null;
  const results = state?.results;

  useEffect(() => visit.saveWith(save));
  useFocusEffect(useCallback(() => setId(visit.open()), [visit]));
  useEffect(() => visit.close, [visit]);
  useEffect(() => results && visit.note({ results }), [visit, results]);

  return { state, start: visit.start, notePlace: (place: WordPlace) => visit.note(place), accepted: visit.accepted };
}
