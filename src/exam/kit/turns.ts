import { ServiceError } from '@/services/errors';
import { currentSession } from '@/shell/session-end';

/**
 * Has requests go out one after the other, whichever screen they come from: one that is late on its way must not undo
 * what the learner chose after it.
 */
function createTurns() {
  let last: Promise<unknown> = Promise.resolve();
  return <Answer>(send: () => Promise<Answer>): Promise<Answer> => {
    const session = currentSession();
    const turn = last.then(() => {
      if (session === currentSession()) return send();
      throw Object.assign(new ServiceError('unauthorized'), { isOfEndedSession: true });
    });
    last = turn.catch(() => undefined);
    return turn;
  };
}

export const goalInTurn = createTurns();

/** For starts, and for what must know which attempt they left: starting over ends the old one. */
export const startInTurn = createTurns();

/** For new real scores, and for the list that the learner looks through before entering one again. */
export const scoreInTurn = createTurns();
