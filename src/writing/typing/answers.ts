/*
 * Keeps the list of answers to a typing block, from a restored draft to what is sent.
 * `startingAnswers` builds one entry per item, `withAnswer` and `redone` return changed copies,
 * and `answersToSend` strips each entry down to the fields its mode uses. Entries are found by
 * their `index`, which is also the item's place in the block.
 */
import { countCharacters } from '@/core/characters';
import { isRecord } from '@/core/is-record';
import type { TypingItem } from '@/services/http/path/blocks.records';
import type { TypingAnswer } from '@/services/http/path/blocks-attempt.records';
import { ANSWER_FIELDS, modeOf, type TypingMode, type TypingRecord } from './modes';

const MAX_TRIES = 20;

export type Answers = readonly TypingAnswer[];

const freshAnswer = (index: number): TypingAnswer => ({
  index,
  code: null,
  toneOk: null,
  picked: null,
  final: null,
  tries: 1,
  skipped: false,
  ms: 0,
});

const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);
const isTries = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 1 && value <= MAX_TRIES;

/** One answer for each item, with what fits of a draft. */
export function startingAnswers(items: readonly TypingItem[], draft: unknown): Answers {
  // The draft is of unknown shape: anything but a record with an `answers` array counts as no
  // draft. Entries are matched by place, and surplus ones are dropped.
  const kept: unknown[] = isRecord(draft) && Array.isArray(draft.answers) ? draft.answers : [];
  return items.map((_item, index) => {
    const stored = kept[index];
    if (!isRecord(stored)) return freshAnswer(index);
    // Only these four fields are restored, each after a check of its type. The rest start afresh,
    // so the time counts from 0 again.
    return {
      ...freshAnswer(index),
      code: textOrNull(stored.code),
      picked: textOrNull(stored.picked),
      final: textOrNull(stored.final),
      tries: isTries(stored.tries) ? stored.tries : 1,
    };
  });
}

export const holdsText = (answers: Answers) => answers.some(({ code, picked, final }) => code || picked || final);

export const withAnswer = (answers: Answers, index: number, change: (answer: TypingAnswer) => Partial<TypingAnswer>) =>
  answers.map((answer) => (answer.index === index ? { ...answer, ...change(answer) } : answer));

/**
 * Blank text becomes null, so that spaces alone never pass for an answer.
 */
const trimmed = (text: string | null) => text?.trim() || null;

export function isAnswered(answer: TypingAnswer, item: TypingItem, mode: TypingMode): boolean {
  const text = trimmed(answer[ANSWER_FIELDS[mode]]);
  if (text === null) return false;
  // Tiles must all be laid: with three letters, two placed are not yet an answer. Other modes need
  // just some text.
  return mode !== 'tiles' || countCharacters(text) >= countCharacters(item.letters?.join('') ?? '');
}

/** Each answer with only the fields of its item's mode. An empty one counts as skipped. */
export function answersToSend({ method, items }: TypingRecord, answers: Answers): Answers {
  // The computed `[field]` comes after the nulls and so puts the mode's own text back. Picking
  // also keeps `code`, the keys behind the picked text. An answer without an item is treated as
  // `real`.
  return answers.map((answer) => {
    const item = items[answer.index];
    const mode = item ? modeOf(method, item) : 'real';
    const field = ANSWER_FIELDS[mode];
    const text = trimmed(answer[field]);
    return {
      ...answer,
      code: mode === 'pick' ? trimmed(answer.code) : null,
      picked: null,
      final: null,
      [field]: text,
      skipped: answer.skipped || text === null,
    };
  });
}

/** Empties the answers at these places for another try. */
export const redone = (answers: Answers, places: readonly number[]): Answers =>
  answers.map((answer) => {
    // The time spent is carried over and the tries rise by one, but stay at 20 once there.
    const { index, tries, ms } = answer;
    return places.includes(index) ? { ...freshAnswer(index), tries: Math.min(MAX_TRIES, tries + 1), ms } : answer;
  });
