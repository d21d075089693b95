import { ServiceError } from '@/services/errors';
import { currentSession, onSessionEnd } from './session-end';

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
      const session = currentSession();
      const answer = last.then(() => {
        if (session === currentSession()) return request();
        throw Object.assign(new ServiceError('unauthorized'), { isOfEndedSession: true });
      });
      last = answer.catch(() => undefined);
      return answer;
    },
    /** Loads what must know of the requests before it. No request waits for a load. */
    load: <Data>(load: () => Promise<Data>): Promise<Data> => last.then(load),
  };
}
