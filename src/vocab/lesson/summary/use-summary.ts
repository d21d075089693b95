import { useEffect, useState } from 'react';
import { useAsync } from '@/core/use-async';
import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { endLesson, submitLesson } from '../lesson-sending';
import { lesson, resultOf, useLesson } from '../lesson-store';

async function loadSummary(setId: string | null) {
  let setFailure: unknown = null;
  const note = (error: unknown) => {
    logFailure('vocab.summary', error);
    return null;
  };
  const noteSet = (error: unknown) => {
    setFailure = error;
    return note(error);
  };
  const [set, progress] = await Promise.all([
    setId ? services.vocab.set(setId).catch(noteSet) : null,
    waitBriefly(services.vocab.progress().catch(note)),
  ]);
  return { set, setFailure, tier: progress?.tiers[progress.tier] };
}

/** Saves the lesson that has just been finished, if there is one, and ends it when the screen closes. */
export function useSummary(askedSet: string | undefined) {
  // A lesson that is still under way has no summary: all that it hasn't reached would count as forgotten.
  const [found] = useState(() => (lesson.get().step === 'summary' ? lesson.get() : null));
  const live = useLesson();
  const finished = live.id === found?.id ? live : found;
  const setId = askedSet || (found?.setId ?? null);
  const [isSaved, setSaved] = useState(found === null);
  /** Fails only where the reviews weren't saved. */
  const load = useAsync(async () => {
    if (found) await submitLesson(found);
    setSaved(true);
    return loadSummary(setId);
  });
  useEffect(() => (found ? () => endLesson(found.id) : undefined), [found]);

  const { set, setFailure, tier } =
    load.status === 'ready' ? load.data : { set: null, setFailure: null, tier: undefined };
  const learnt = finished?.words ?? [];
  const ofSet = set?.words.filter((word) => !finished || learnt.some(({ id }) => id === word.id));
  const words = ofSet ?? learnt;
  const isUnclear = (wordId: string) => finished && ['bad', 'near'].includes(resultOf(finished, wordId).sayLevel ?? '');

  return {
    load,
    isSaving: load.status === 'loading' && !isSaved,
    /** A word by itself was opened from a list of words. */
    isFromList: found !== null && setId === null,
    /** Null while nothing of the set is missing. */
    setFailure,
    title: set?.title ?? finished?.title,
    scenarioId: set?.scenarioId ?? finished?.scenarioId,
    used: words.filter(({ stage }) => stage === 'used'),
    unused: words.filter(({ stage }) => stage !== 'used'),
    unclear: learnt.filter(({ id }) => isUnclear(id)),
    tier,
  };
}
