import { createUnderWay } from '@/shell/under-way';

const turns = createUnderWay<unknown>();

/** Notes a turn that is on its way, or the end of a conversation. It may arrive after its screen has closed. */
export const noteTurn = (conversation: string, answer: Promise<unknown>) => void turns.keep(conversation, answer);

/** Waits for the last turn of a conversation: before, nobody can tell where it stands, and to end it would lose the turn. */
export async function lastTurnSettled(conversation: string): Promise<void> {
  await turns.find(conversation)?.answer.catch(() => undefined);
}
