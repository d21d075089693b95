import { useRef, useState } from 'react';

/** Counts the taps up to and including the one on `answer`. A pick that was solved before begins with its `doneTries`. */
export function usePick(answer: string, doneTries = 0) {
  const [pick, setPick] = useState({ selected: doneTries > 0 ? answer : null, tries: doneTries });
  // The second half of a double tap may come before the options are drawn disabled.
  const latest = useRef(pick);

  /** Answers the count when this tap solved the pick. */
  function choose(concept: string): number | null {
    if (latest.current.selected === answer) return null;
    latest.current = { selected: concept, tries: latest.current.tries + 1 };
    setPick(latest.current);
    return concept === answer ? latest.current.tries : null;
  }
  return { ...pick, isRight: pick.selected === answer, choose };
}
