import { hasCode } from '@/services/errors';
import type { SizeTestAnswer } from '@/services/http/vocabulary/vocab.types';

const BATCH = 10;

/** The gateway has forgotten the test, or too few of its words were heard: sending it again changes nothing. */
export const isRefused = (error: unknown) => hasCode(error, 'not_found') || hasCode(error, 'validation_error');

/**
 * Sends a test's answers in their order, ten at a time and one request after the other. A batch that failed rides
 * along with the next: each answer names its item, so the gateway counts it once.
 */
export function createAnswerQueue(send: (answers: SizeTestAnswer[]) => Promise<void>) {
  const pending: SizeTestAnswer[] = [];
  let lastFlush: Promise<unknown> = Promise.resolve();

  async function sendPending(force: boolean) {
    if (pending.length < (force ? 1 : BATCH)) return;
    const batch = [...pending];
    await send(batch);
    pending.splice(0, batch.length);
  }

  return {
    add: (answer: SizeTestAnswer) => void pending.push(answer),
    /** With `force`, however few there are. */
    flush(force = false): Promise<void> {
      const flush = lastFlush.then(() => sendPending(force));
      lastFlush = flush.catch(() => undefined);
      return flush;
    },
  };
}

export type AnswerQueue = ReturnType<typeof createAnswerQueue>;
