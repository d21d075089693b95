import type { QueueCard } from './review-queue.records';

export type QueueAnswer = {
  cardId: string;
  kind: QueueCard['kind'];
  correct: boolean;
  score?: number | null;
  /** When it was answered, as an ISO time. */
  at: string;
};
