import { hasCode, isWorthKeeping } from '@/services/errors';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';

type Turn = {
  again: () => Promise<unknown>;
  /** Nothing was said before it. */
  isFirst: boolean;
};

const turns = createUnderWay<unknown, Turn>();
const arrivals = createUnderWay<void>();
const ends = createUnderWay<unknown>();

/** Notes a turn that is on its way. It may arrive, or be lost, after its screen has closed. */
export const noteTurn = (conversation: string, answer: Promise<unknown>, turn: Turn) =>
  void turns.keep(conversation, answer, turn);

export const noteEnd = (conversation: string, answer: Promise<unknown>) => void ends.keep(conversation, answer);

/** Waits for the last turn of a conversation, or for its end: before, nobody can tell where it stands. */
export async function conversationSettled(conversation: string): Promise<void> {
  await Promise.allSettled([turns.find(conversation)?.answer, ends.find(conversation)?.answer]);
}

const isLost = (error: unknown) => isWorthKeeping(error) && !hasCode(error, 'conversation_finished');

/**
 * To be called when the learner ends a conversation. What it returns waits for the turn that is on its way now, and sends
 * it once more if it was lost; it fails only where there would be nothing else to sum up. A turn that had failed before is
 * left out: the learner knows of it.
 */
export function lastTurnOf(conversation: string): () => Promise<void> {
  const turn = turns.find(conversation);
  if (!turn) return async () => {};
  const { content } = turn;
  const learner = currentSession();
  let { answer } = turn;

  async function arrive() {
    try {
      await answer;
    } catch (error) {
      if (!isLost(error) || learner !== currentSession()) return;
      answer = turns.keep(conversation, content.again(), content);
      await answer.catch((error: unknown) => {
        if (content.isFirst && isLost(error)) throw error;
      });
    }
  }
  return () => arrivals.join(conversation, arrive);
}
