import { useRef, useState } from 'react';

export type EarlierPick = { tries: number; isSolved: boolean };

/** Counts the taps up to and including the one on `answer`. */
export function usePick(answer: string, { tries, isSolved }: EarlierPick = { tries: 0, isSolved: false }) {
  const [pick, setPick] = useState({ selected: isSolved ? answer : null, tries });
  // The second half of a double tap may come before the options are drawn disabled.
  const latest = useRef(pick);

  /** Answers the count; null once the pick is solved. */
  function choose(concept: string): number | null {
    if (latest.current.selected === answer) return null;
    latest.current = { selected: concept, tries: latest.current.tries + 1 };
    setPick(latest.current);
    return latest.current.tries;
  }
  return { ...pick, isRight: pick.selected === answer, choose };
}
