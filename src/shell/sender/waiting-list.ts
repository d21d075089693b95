import * as v from 'valibot';
import { readStoredList } from '@/core/read-stored';
import { storage } from '@/core/storage';

export type Entry<Answer> = {
  target: string;
  answer: Answer;
  /** How often the gateway has failed a request that held this answer. */
  failures?: number;
  /** The answer may still change: it waits for the run of the app that goes by this number, and any other sends it. */
  holder?: number;
};

/** An outbox's answers on the device. They are read anew each time, because the tabs of a browser share them. */
export function createWaitingList<Answer>(
  storageKey: string,
  answer: v.GenericSchema<Answer>,
  subjectOf: (answer: Answer) => string,
) {
  const number = v.optional(v.number());
  const schema = v.object({ target: v.string(), answer, failures: number, holder: number });
  const newHolder = () => ({ holder: Math.random(), subjects: new Set<string>() });
  let own = newHolder();

  const stored = () => readStoredList(storageKey, (entry): entry is Entry<Answer> => v.is(schema, entry));
  const isHeld = ({ holder }: Entry<Answer>) => holder === own.holder;
  const waiting = () => stored().filter((entry) => !isHeld(entry));

  function store(entries: Entry<Answer>[]) {
    if (entries.length > 0) storage.set(storageKey, JSON.stringify(entries));
    else storage.remove(storageKey);
  }

  return {
    /** All but what this run of the app holds. */
    waiting,
    setWaiting: (entries: Entry<Answer>[]) => store([...entries, ...stored().filter(isHeld)]),
    /** Takes the place of all that was held before. */
    hold(answers: readonly Answer[], target: string) {
      const { holder, subjects } = own;
      const left = new Set(stored().flatMap((entry) => (isHeld(entry) ? subjectOf(entry.answer) : [])));
      // One that has gone was sent by another tab of the browser, and is no longer to be changed.
      const open = answers.filter((one) => left.has(subjectOf(one)) || !subjects.has(subjectOf(one)));
      for (const one of open) subjects.add(subjectOf(one));
      store([...waiting(), ...open.map((one) => ({ target, answer: one, holder }))]);
    },
    /** What was held goes by a number that nobody has any more. */
    release() {
      own = newHolder();
    },
  };
}
