import type { Entry } from './waiting-list';

/** After so many failures the answer itself may be their cause. */
const SUSPECT_AFTER = 3;

const failuresOf = ({ failures = 0 }: Entry<unknown>) => failures;
const isSuspect = (entry: Entry<unknown>) => failuresOf(entry) >= SUSPECT_AFTER;

export const failedOnce = <Answer>(entry: Entry<Answer>) => ({ ...entry, failures: failuresOf(entry) + 1 });

/**
 * What goes into the next request, all of one language. Suspects go last, alone, and in turns, so that each holds up
 * only the later answers about its own subject.
 */
export function firstBatch<Answer>(entries: Entry<Answer>[], size: number, subjectOf: (answer: Answer) => string) {
  const heldUp = new Set<string>();
  const trusted: Entry<Answer>[] = [];
  const suspects: Entry<Answer>[] = [];
  for (const entry of entries) {
    const subject = `${entry.target} ${subjectOf(entry.answer)}`;
    if (heldUp.has(subject)) continue;
    if (isSuspect(entry)) heldUp.add(subject);
    (isSuspect(entry) ? suspects : trusted).push(entry);
  }
  if (trusted.length > 0) return trusted.filter(({ target }) => target === trusted[0]?.target).slice(0, size);
  return suspects.sort((a, b) => failuresOf(a) - failuresOf(b)).slice(0, 1);
}
