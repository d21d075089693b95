import * as v from 'valibot';
import { gatewayNow, services } from '@/services';
import { isWorthKeeping } from '@/services/errors';
import type { QueueAnswer } from '@/services/http/vocabulary/review-queue.types';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { createOutbox } from './outbox';

/**
 * The `at` of an answer that is given now. By the gateway's clock: the card of an answer from a phone whose own clock was
 * set back would be due again at once.
 */
export const answerTime = () => new Date(gatewayNow()).toISOString();

const words = createOutbox<WordReview>({
  storageKey: 'unsent.reviews',
  schema: v.object({
    wordId: v.string(),
    rating: v.picklist(['again', 'hard', 'good', 'easy']),
    mode: v.string(),
    at: v.string(),
    origin: v.optional(v.string()),
  }),
  post: (reviews, target) => services.vocab.submitReviews(reviews, { target }),
  keyOf: ({ wordId, mode, at }) => [wordId, mode, at].join(' '),
  subjectOf: ({ wordId }) => wordId,
  tag: 'review.submit',
});

const queue = createOutbox<QueueAnswer>({
  storageKey: 'unsent.queueAnswers',
  schema: v.object({
    cardId: v.string(),
    kind: v.picklist(['grammar', 'sound', 'char_write', 'char_type']),
    correct: v.boolean(),
    score: v.nullish(v.number()),
    at: v.string(),
  }),
  post: (answers, target) => services.reviewQueue.answer(answers, { target }),
  keyOf: ({ cardId, kind, at }) => [cardId, kind, at].join(' '),
  subjectOf: ({ cardId }) => cardId,
  tag: 'review.queue.submit',
});

/**
 * The one road of all reviews to the gateway. What fails stays on the device and goes first the next time. An answer
 * keeps its `at`: that is how the gateway tells one that comes again from a new one.
 */
export const reviewSender = {
  /** Collects a card's answer; ten of them go out together. */
  add: words.add,
  addQueueAnswer: queue.add,
  /** Stores reviews for the next sending. */
  keep: words.keep,
  /**
   * Stores reviews that may still change, in place of those held before. Until their `release` only the app's next run
   * sends them.
   */
  hold: words.hold,
  /** What is held waits for the next sending, like all the rest. */
  release: words.release,
  /**
   * Succeeds once the gateway has these reviews. After a failure they are kept; to try again, call it with the same
   * records, which never sends one that was taken meanwhile.
   */
  send: words.send,
  /** Makes a review card of a word, now or as soon as the gateway can be reached. Fails where it will never take it. */
  async addCard(review: WordReview): Promise<void> {
    await words.send([review]).catch((error: unknown) => {
      if (!isWorthKeeping(error)) throw error;
    });
  },
  unsent: words.unsent,
  unsentQueueAnswers: queue.unsent,
  /** Sends all that waits. Never fails: what happens to the word reviews is logged under `tag`. */
  async flush(tag?: string): Promise<void> {
    await Promise.all([words.flush(tag), queue.flush()]);
  },
  /** A flush before a load, which waits only a moment. */
  async sendFirst(tag?: string): Promise<void> {
    await Promise.all([words.sendFirst(tag), queue.sendFirst()]);
  },
};

/** Loads what is to count the answers that have only just been given. */
export const afterReviews = <Data>(load: () => Promise<Data>): Promise<Data> => reviewSender.sendFirst().then(load);
