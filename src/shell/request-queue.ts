import { ServiceError } from '@/services/errors';
import { currentSession, onSessionEnd } from './session-end';

/** Sends a request once `before` has settled, unless the session has ended meanwhile. */
export async function sendAfter<Answer>(before: Promise<unknown>, request: () => Promise<Answer>): Promise<Answer> {
  const session = currentSession();
  await before;
  if (session === currentSession()) return request();
  throw Object.assign(new ServiceError('unauthorized'), { isOfEndedSession: true });
}

/**
 * Has requests go out one after the other, whichever screen they come from: one that is late on its way must not undo
 * what the learner chose after it.
 */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  onSessionEnd(() => {
    last = Promise.resolve();
  });
  return {
    send<Answer>(request: () => Promise<Answer>): Promise<Answer> {
      const answer = sendAfter(last, request);
      last = answer.catch(() => undefined);
      return answer;
    },
    /** Loads what must know of the requests before it. No request waits for a load. */
    load: <Data>(load: () => Promise<Data>): Promise<Data> => last.then(load),
  };
}
