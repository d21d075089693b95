import { createQueue } from '@/shell/request-queue';

export const goalQueue = createQueue();

/** An attempt that is opened waits for them, too: starting over ends the old one. */
export const startQueue = createQueue();

/** One exchange with the gateway about an open section at a time, also when the learner has left it and come back. */
export const sectionQueue = createQueue();
