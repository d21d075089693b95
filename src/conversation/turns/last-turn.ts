import { hasCode, isWorthKeeping } from '@/services/errors';
import { createUnderWay } from '@/shell/under-way';

type Turn = {
  again: () => Promise<unknown>;
  /** Nothing was said before it. */
  isFirst: boolean;
};

/** The last turn of each conversation until the gateway has it, with the way to send it once more. */
const turns = createUnderWay<unknown, Turn>({ untilForgotten: true });
const ends = createUnderWay<unknown>();

/** Notes a turn that is on its way. It may arrive, or be lost, after its screen has closed. */
export function noteTurn(conversation: string, answer: Promise<unknown>, turn: Turn) {
  const forget = () => turns.forget(conversation);
  const isLost = (error: unknown) => isWorthKeeping(error) && !hasCode(error, 'conversation_finished');
  turns.keep(conversation, answer, turn).then(forget, (error: unknown) => isLost(error) || forget());
}

export const noteEnd = (conversation: string, answer: Promise<unknown>) => void ends.keep(conversation, answer);

/** Waits for the last turn of a conversation, or for its end: before, nobody can tell where it stands. */
export async function conversationSettled(conversation: string): Promise<void> {
  await Promise.allSettled([turns.find(conversation)?.answer, ends.find(conversation)?.answer]);
}

/**
 * Settles once the conversation can be ended without losing its last turn, which is sent once more if it was lost. Fails
 * while that may still get through. One at which the gateway itself fails again holds up nothing, unless there is nothing
 * else to sum up.
 */
export async function lastTurnArrived(conversation: string): Promise<void> {
  const turn = turns.find(conversation);
  await turn?.answer.catch(() => undefined);
  const lost = turns.find(conversation);
  // Another try to end the conversation may have sent it meanwhile.
  if (lost && lost === turn) noteTurn(conversation, lost.content.again(), lost.content);
  const last = turns.find(conversation);
  await last?.answer.catch((error: unknown) => {
    const isStillLost = turns.find(conversation) === last;
    const isTheGateways = hasCode(error, 'server_error') || hasCode(error, 'bad_response');
    if (isStillLost && (last.content.isFirst || !isTheGateways)) throw error;
  });
}
