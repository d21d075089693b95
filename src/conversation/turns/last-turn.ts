import { onSessionEnd } from '@/shell/session-end';

let last: { scenarioId: string; settled: Promise<unknown> } | null = null;
onSessionEnd(() => {
  last = null;
});

/** Notes a turn that is on its way, or the end of a conversation. It may arrive after its screen has closed. */
export function noteTurn(scenarioId: string, answer: Promise<unknown>) {
  last = { scenarioId, settled: answer.catch(() => {}) };
}

/** Waits for the last turn of a conversation: before, nobody can tell where it stands, and to end it would lose the turn. */
export async function lastTurnSettled(scenarioId: string): Promise<void> {
  if (last?.scenarioId === scenarioId) await last.settled;
}
