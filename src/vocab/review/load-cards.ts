import { services } from '@/services';
import { isPathEnabled } from '@/shell/navigation/path-access';
import { reviewSender } from '@/shell/sender/review-sender';
import { buildQueue, cardId, type ReviewCard } from './rules/queue';

/** The gateway calls a card due until it has the answer, and a second one would count too. */
export const answeredCards = () =>
  new Set([
    ...reviewSender.unsent().map((review) => review.wordId),
    ...reviewSender.unsentQueueAnswers().map((answer) => answer.cardId),
  ]);

/** The cards that a review asks. It can do without those of the path: `hasPathCards` tells whether they came. */
export async function loadCards(only?: 'grammar') {
  // Noted before asking: an answer that arrives meanwhile leaves the sender, and may yet be missing from the reply.
  const answered = answeredCards();
  const [today, path] = await Promise.all([
    services.vocab.today(),
    isPathEnabled() ? services.reviewQueue.queue().catch(() => null) : null,
  ]);
  const due = buildQueue(today, only, path?.cards);
  const queue = due.filter((entry) => !answered.has(cardId(entry)));
  return { queue, hasPathCards: path !== null, leavesOut: queue.length < due.length };
}

/**
 * What a review would still ask, while the gateway's counts include cards whose answers wait on the device. Null when
 * its counts hold. To be asked together with them, not after. Never fails.
 */
export async function cardsLeft() {
  if (answeredCards().size === 0) return null;
  const cards = await loadCards().catch(() => null);
  // Without those of the path, what is still to do would pass for done.
  if (!cards?.leavesOut || (isPathEnabled() && !cards.hasPathCards)) return null;
  const count = (...kinds: ReviewCard['kind'][]) => cards.queue.filter(({ kind }) => kinds.includes(kind)).length;
  const counts = {
    // The gateway keeps the mistakes of a conversation among the words.
    words: count('listen', 'say', 'expr', 'grammar'),
    grammar: count('fix'),
    sounds: count('sound'),
    chars: count('charWrite', 'charType'),
  };
  const expressions = cards.queue.filter((entry) => 'word' in entry && entry.word.expr).length;
  return { counts, expressions, total: cards.queue.length };
}
