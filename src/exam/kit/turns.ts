import { createTurns } from '@/shell/turns';

export const goalTurns = createTurns();

/** An attempt that is opened waits for them, too: starting over ends the old one. */
export const startTurns = createTurns();
