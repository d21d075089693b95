/*
 * Decides which cards a review asks and in what order. buildQueue sorts the gateway's cards by
 * kind, drops those without the part they need, and threads the rest between the words, while
 * exprCard chooses how an expression is asked. That choice and the order in fixOptions come from
 * pickBy and not from chance, so building the queue again on the same day gives the same cards.
 */
import type { QueueCard } from '@/services/http/vocabulary/review-queue.records';
import type { GrammarReviewItem, VocabToday, VocabWord } from '@/services/http/vocabulary/vocab.records';
import { pickBy } from './pick-by';
import { particleAt } from './sentences';

const WORDS_IN_A_ROW = 3;

/**
 * An expression drawn as `listen` or `say` becomes a plain word entry, so those two are not modes
 * here.
 */
export type ExprMode = 'particle' | 'order' | 'choose' | 'register' | 'natural';

/** A card of the gateway's queue that brings the part which its kind needs. */
type With<Part extends keyof QueueCard> = QueueCard & { [Name in Part]: NonNullable<QueueCard[Name]> };
export type FixItem = With<'grammar'>;
export type SoundItem = With<'sound'>;
export type WriteItem = With<'write'>;
export type TypeItem = With<'type' | 'answer'>;

export type WordEntry = { kind: 'listen' | 'say'; word: VocabWord } | { kind: 'expr'; mode: ExprMode; word: VocabWord };
export type QueueEntry =
  | { kind: 'fix'; card: FixItem }
  | { kind: 'sound'; card: SoundItem }
  | { kind: 'charWrite'; card: WriteItem }
  | { kind: 'charType'; card: TypeItem };
export type GrammarEntry = { kind: 'grammar'; card: GrammarReviewItem };
export type ReviewCard = WordEntry | GrammarEntry | QueueEntry;

/**
 * Session and useAnswers tell cards apart by this id alone, so two cards with one id count as the
 * same card, whatever their kinds.
 */
export const cardId = (entry: ReviewCard) => ('card' in entry ? entry.card.id : entry.word.id);

const isFix = (card: QueueCard): card is FixItem => card.kind === 'grammar' && card.grammar !== null;
const isSound = (card: QueueCard): card is SoundItem => card.kind === 'sound' && card.sound !== null;
const isWrite = (card: QueueCard): card is WriteItem =>
  card.kind === 'char_write' && Boolean(card.write?.char.medians.length);
const isType = (card: QueueCard): card is TypeItem =>
  card.kind === 'char_type' && Boolean(card.type?.method && card.answer);

const wasSaid = ({ stage }: VocabWord) => stage === 'said' || stage === 'used';

/** An expression keeps its kind of card for a day. */
export function exprCard(word: VocabWord, day = new Date().toISOString().slice(0, 10)): WordEntry {
  if (!word.expr) return { kind: 'listen', word };
  const { particle, stiff, split } = word.expr;
  // An expression not yet said gets cards of recognition. `stiff` and `split` add a card only
  // after it was said; a particle can add one at either stage.
  const modes: ('listen' | 'say' | ExprMode)[] = wasSaid(word) ? ['say'] : ['listen', 'choose', 'register'];
  if (wasSaid(word) && stiff) modes.push('natural');
  if (wasSaid(word) && split) modes.push('order');
  if (particle && word.examples.some((example) => particleAt(example, particle) >= 0)) modes.push('particle');
  // The day is the UTC date. The index stays below the length of the list, so a new stage, which
  // changes the list, can change the card within the day.
  const mode = modes[pickBy(`${word.id}|${day}`, modes.length)] ?? 'listen';
  return mode === 'listen' || mode === 'say' ? { kind: mode, word } : { kind: 'expr', mode, word };
}

/** The words in their order, another kind of card after every third, and the rest of those at the end. */
export function buildQueue(
  { reviewWords, grammarReviews }: Pick<VocabToday, 'reviewWords' | 'grammarReviews'>,
  only?: 'grammar',
  cards: readonly QueueCard[] = [],
): ReviewCard[] {
  // A grammar review that also comes as a gateway card is left to the gateway's card, so it is not
  // asked twice.
  const queued = new Set(cards.map(({ id }) => id));
  const grammar: ReviewCard[] = [
    ...grammarReviews.filter(({ id }) => !queued.has(id)).map((card) => ({ kind: 'grammar' as const, card })),
    ...cards.filter(isFix).map((card) => ({ kind: 'fix' as const, card })),
  ];
  if (only === 'grammar') return grammar;

  const side: ReviewCard[] = [
    ...grammar,
    ...cards.filter(isSound).map((card) => ({ kind: 'sound' as const, card })),
    ...cards.filter(isWrite).map((card) => ({ kind: 'charWrite' as const, card })),
    ...cards.filter(isType).map((card) => ({ kind: 'charType' as const, card })),
  ];
  // splice takes cards out of `side` while the words are walked. With seven words and four side
  // cards, one goes in after word 3 and one after word 6.
  const mixed = reviewWords.flatMap((word, position): ReviewCard[] => [
    word.expr ? exprCard(word) : { kind: wasSaid(word) ? 'say' : 'listen', word },
    ...side.splice(0, (position + 1) % WORDS_IN_A_ROW === 0 ? 1 : 0),
  ]);
  // This must come after the walk: `side` now holds only the cards that found no place, two in
  // that example.
  return [...mixed, ...side];
}

/** The two sentences of a fix card, always in the same order. */
export function fixOptions({ id, grammar }: FixItem) {
  const pair = [
    { text: grammar.right, right: true },
    { text: grammar.wrong, right: false },
  ];
  // For the id "b" the hash is 98, which is even, so the right sentence comes first; "a" gives 97
  // and the wrong one leads.
  return pickBy(id, 2) === 0 ? pair : pair.reverse();
}
