import * as v from 'valibot';
import { storage } from '@/core/storage';
import { onSessionEnd } from '../session-end';

export type Entry<Answer> = {
  target: string;
  answer: Answer;
  /** How often the gateway has failed a request that held this answer. */
  failures?: number;
  /** The answer may still change: it waits for that run of the app, and any other sends it. */
  holder?: number;
};

function storedList(key: string): unknown[] {
  try {
    const list: unknown = JSON.parse(storage.getText(key) ?? '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

/** An outbox's answers on the device. They are read anew each time, because the tabs of a browser share them. */
export function createWaitingList<Answer>(
  storageKey: string,
  answer: v.GenericSchema<Answer>,
  keyOf: (answer: Answer) => string,
) {
  const number = v.optional(v.number());
  const schema = v.object({ target: v.string(), answer, failures: number, holder: number });
  let held: { holder: number; answers: readonly Answer[] } | null = null;
  onSessionEnd(() => {
    held = null;
  });

  const stored = () => storedList(storageKey).filter((entry): entry is Entry<Answer> => v.is(schema, entry));
  const isHeld = ({ holder }: Entry<Answer>) => held !== null && holder === held.holder;
  const waiting = () => stored().filter((entry) => !isHeld(entry));

  function store(entries: Entry<Answer>[]) {
    if (entries.length > 0) storage.set(storageKey, JSON.stringify(entries));
    else storage.remove(storageKey);
  }

  return {
    /** All but what this run of the app holds. */
    waiting,
    setWaiting: (entries: Entry<Answer>[]) => store([...entries, ...stored().filter(isHeld)]),
    hold(answers: readonly Answer[], target: string) {
      if (answers.length === 0) return;
      const holder = Math.random();
      held = { holder, answers };
      store([...stored(), ...answers.map((answer) => ({ target, answer, holder }))]);
    },
    release(): readonly Answer[] {
      if (!held) return [];
      const left = new Set(stored().flatMap((entry) => (isHeld(entry) ? keyOf(entry.answer) : [])));
      const gone = held.answers.filter((answer) => !left.has(keyOf(answer)));
      store(waiting());
      held = null;
      return gone;
    },
  };
}
