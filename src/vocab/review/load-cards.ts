import { waitBriefly } from '@/core/wait';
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

/** The learner's day, with the cards that were answered before it was asked for: its reply may not know of them yet. */
export async function loadDay() {
  const answered = answeredCards();
  return { answered, today: await services.vocab.today() };
}

/** A review can do without the cards of the path. Null while that is closed. */
export const loadPathCards = async () => (isPathEnabled() ? (await services.reviewQueue.queue()).cards : null);

type Day = Awaited<ReturnType<typeof loadDay>>;
type PathCards = Awaited<ReturnType<typeof loadPathCards>>;

/** The cards that a review asks. */
export function cardsToAsk({ today, answered }: Day, pathCards: PathCards = null, only?: 'grammar') {
  const due = buildQueue(today, only, pathCards ?? []);
  const queue = due.filter((entry) => !answered.has(cardId(entry)));
  return { queue, leavesOut: queue.length < due.length };
}

export async function loadCards() {
  const [day, pathCards] = await Promise.all([loadDay(), loadPathCards().catch(() => null)]);
  return { ...cardsToAsk(day, pathCards), hasPathCards: pathCards !== null };
}

/**
 * What a review would still ask, while the gateway's counts include cards whose answers wait on the device. Null when
 * its counts hold, or have to do because nothing else comes soon. To be asked together with them, not after. Never fails.
 */
export async function cardsLeft() {
  if (answeredCards().size === 0) return null;
  const cards = await waitBriefly(loadCards().catch(() => null));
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
