import { useState } from 'react';
import { withoutLast, withSpace } from './edit-code';
import { type ImeCandidate, type ImeDict, lookupCandidates } from './ime-syllables';

type ImePick = Pick<ImeCandidate, 'text' | 'code'>;
type Typed = { picks: readonly ImePick[]; composing: string };

const withPick = ({ picks }: Typed, { text, code, rest }: ImeCandidate): Typed => ({
  picks: [...picks, { text, code }],
  composing: rest,
});

/**
 * The input method behind the drawn keyboard. Each key works on what the key before it left, drawn or not. Hand in the
 * same dictionary each time, such as the record that holds it.
 */
export function useIme(dictionary: ImeDict, initialPicks: readonly ImePick[] = []) {
  const [{ picks, composing }, update] = useState<Typed>({ picks: initialPicks, composing: '' });
  return {
    picks,
    composing,
    committed: picks.map(({ text }) => text).join(''),
    candidates: lookupCandidates(composing, dictionary),
    key: (label: string) => update((now) => ({ ...now, composing: now.composing + label })),
    backspace: () =>
      update((now) =>
        now.composing === ''
          ? { ...now, picks: now.picks.slice(0, -1) }
          : { ...now, composing: withoutLast(now.composing) },
      ),
    space: () =>
      update((now) => {
        const [first] = lookupCandidates(now.composing, dictionary);
        return first ? withPick(now, first) : { ...now, composing: withSpace(now.composing) };
      }),
    pick: (index: number) =>
      update((now) => {
        const candidate = lookupCandidates(now.composing, dictionary)[index];
        return candidate ? withPick(now, candidate) : now;
      }),
    reset: () => update({ picks: [], composing: '' }),
  };
}
