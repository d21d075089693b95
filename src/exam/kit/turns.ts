import { createTurns } from '@/shell/turns';

export const goalTurns = createTurns();

/** An attempt that is opened waits for them, too: starting over ends the old one. */
export const startTurns = createTurns();

/** One exchange with the gateway about an open section at a time, also when the learner has left it and come back. */
export const sectionTurns = createTurns();
