import { hasCode, isWorthResending } from '@/services/errors';
import { createUnderWay } from '@/shell/under-way';

/** The last turn of each conversation until the gateway has it, with the way to send it once more. */
const turns = createUnderWay<unknown, () => Promise<unknown>>({ untilForgotten: true });
const ends = createUnderWay<unknown>();

/** Notes a turn that is on its way. It may arrive, or be lost, after its screen has closed. */
export function noteTurn(conversation: string, answer: Promise<unknown>, again: () => Promise<unknown>) {
  const forget = () => turns.forget(conversation);
  turns.keep(conversation, answer, again).then(forget, (error: unknown) => isWorthResending(error) || forget());
}

export const noteEnd = (conversation: string, answer: Promise<unknown>) => void ends.keep(conversation, answer);

/** Waits for the last turn of a conversation, or for its end: before, nobody can tell where it stands. */
export async function conversationSettled(conversation: string): Promise<void> {
  await Promise.allSettled([turns.find(conversation)?.answer, ends.find(conversation)?.answer]);
}

export const isTurnMissing = (conversation: string) => turns.find(conversation) !== undefined;

/**
 * Settles once the conversation can be ended without losing its last turn, which is sent once more if it was lost. Fails
 * while there is no connection; a turn that the gateway fails at again holds up nothing.
 */
export async function lastTurnArrived(conversation: string): Promise<void> {
  const turn = turns.find(conversation);
  await turn?.answer.catch(() => undefined);
  const lost = turns.find(conversation);
  // Another try to end the conversation may have sent it meanwhile.
  if (lost && lost === turn) noteTurn(conversation, lost.content(), lost.content);
  await turns.find(conversation)?.answer.catch((error: unknown) => {
    if (hasCode(error, 'network')) throw error;
  });
}
