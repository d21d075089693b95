import type * as v from 'valibot';
import { getTarget } from '@/core/target';
import { waitBriefly } from '@/core/wait';
import { onAppStateChange } from '@/platform/app-state';
import { logFailure } from '@/services/diagnostics-log';
import { isOutage, isWorthKeeping, ServiceError } from '@/services/errors';
import { awaitsSignIn, currentSession, onSessionEnd } from '../session-end';
import { failedOnce, firstBatch } from './batch';
import { createWaitingList, type Entry } from './waiting-list';

const MAX_BATCH = 50;
const FLUSH_SIZE = 10;

type OutboxOptions<Answer> = {
  storageKey: `unsent.${string}`;
  schema: v.GenericSchema<Answer>;
  post: (answers: Answer[], target: string) => Promise<unknown>;
  /** Tells one answer from another. The same answer is kept once and taken once, however often it is handed in. */
  keyOf: (answer: Answer) => string;
  /** What the answer is about. Answers about one thing arrive in their order, because the last one holds. */
  subjectOf: (answer: Answer) => string;
  tag: string;
  /** How many answers one request may hold. */
  maxBatch?: number;
};

/** Answers on their way to the gateway: in the order given, one request at a time, kept until they are taken. */
export function createOutbox<Answer>(options: OutboxOptions<Answer>) {
  const { storageKey, schema, post, keyOf, subjectOf, tag, maxBatch = MAX_BATCH } = options;
  const { waiting, setWaiting, hold, release } = createWaitingList(storageKey, schema, subjectOf);
  const idOf = ({ target, answer }: Entry<Answer>) => `${target} ${keyOf(answer)}`;

  /** What the sending that is under way will bring to the gateway. */
  const due = new Set<string>();
  /** Whether the gateway has taken an answer, or never will. */
  const taken = new Map<string, boolean>();
  let run: Promise<void> | null = null;
  onSessionEnd(() => {
    due.clear();
    taken.clear();
    run = null;
  });

  function keep(answers: readonly Answer[], target = getTarget()) {
    const entries = waiting();
    const known = new Set(entries.map(idOf));
    const isNew = (entry: Entry<Answer>) => !known.has(idOf(entry)) && !taken.get(idOf(entry));
    const fresh = answers.map((answer) => ({ target, answer })).filter(isNew);
    if (fresh.length > 0) setWaiting([...entries, ...fresh]);
  }

  async function attempt(batch: Entry<Answer>[], target: string): Promise<{ error: unknown } | null> {
    const answers = batch.map(({ answer }) => answer);
    try {
      await post(answers, target);
      return null;
    } catch (error) {
      return { error };
    }
  }

  /** A failure ends the sending for its language; the others still have their turn. */
  async function sendDue(session: number) {
    const failed = new Map<string, unknown>();
    const open = () => waiting().filter((entry) => due.has(idOf(entry)) && !failed.has(entry.target));
    let size = maxBatch;
    const next = () => firstBatch(open(), size, subjectOf);
    try {
      for (let batch = next(); batch[0]; batch = next()) {
        const { target } = batch[0];
        const failure = await attempt(batch, target);
        if (session !== currentSession()) return;
        const ids = new Set(batch.map(idOf));
        if (failure && isWorthKeeping(failure.error)) {
          failed.set(target, failure.error);
          if (isOutage(failure.error)) break;
          setWaiting(waiting().map((one) => (ids.has(idOf(one)) ? failedOnce(one) : one)));
        } else if (failure && batch.length > 1) {
          // One answer that the gateway can't use must not take the others along.
          size = Math.ceil(batch.length / 2);
        } else {
          if (failure) logFailure(tag, failure.error);
          for (const id of ids) taken.set(id, !failure);
          setWaiting(waiting().filter((entry) => !ids.has(idOf(entry))));
          size = Math.min(maxBatch, size * 2);
        }
      }
    } finally {
      if (session === currentSession()) {
        run = null;
        due.clear();
      }
    }
    if (failed.size > 0) throw failed.get(getTarget()) ?? [...failed.values()][0];
  }

  /** Who comes while a request is under way joins it, so nobody waits through one time-out after another. */
  function sendAll(): Promise<void> {
    const entries = waiting();
    if (entries.length === 0 || awaitsSignIn()) return Promise.resolve();
    // What another tab of the browser holds is no longer its own to change, or it would send that once more.
    setWaiting(entries.map((entry) => ({ ...entry, holder: undefined })));
    for (const entry of entries) due.add(idOf(entry));
    run ??= sendDue(currentSession());
    return run;
  }

  const flush = (failureTag = tag) => sendAll().catch((error: unknown) => logFailure(failureTag, error));
  // An app that is put away may be closed, and one that comes back may have a connection again.
  onAppStateChange(() => void flush());

  return {
    keep,
    hold,
    release,
    flush,
    /** Flushes before a load that is to count the answers. */
    sendFirst: (failureTag = tag) => waitBriefly(flush(failureTag)),
    /** What waits in the language that is being studied. */
    unsent: () => waiting().flatMap(({ target, answer }) => (target === getTarget() ? [answer] : [])),
    add(answer: Answer) {
      keep([answer]);
      if (waiting().filter((entry) => !due.has(idOf(entry))).length >= FLUSH_SIZE) void flush();
    },
    async send(answers: readonly Answer[], target = getTarget()) {
      const ids = answers.map((answer) => idOf({ target, answer }));
      if (ids.every((id) => taken.get(id))) return;
      const session = currentSession();
      keep(answers, target);
      let failure: unknown = new ServiceError('validation_error', 'the answers were not taken');
      await sendAll().catch((error: unknown) => {
        failure = error;
      });
      // One that has gone by itself was sent by another tab of the browser.
      const left = new Set(waiting().map(idOf));
      const isUntaken = (id: string) => left.has(id) || taken.get(id) === false;
      if (session !== currentSession() || ids.some(isUntaken)) throw failure;
    },
  };
}
