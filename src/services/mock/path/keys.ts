/*
 * Grades typed answers against the sample's answer keys, for callers that each add their own pass
 * rule. Both sides of a comparison go through the same normal form, so case, spacing and closing
 * punctuation don't count.
 */
import { ownMember } from '@/core/own-member';
import { plainQuotes } from '@/core/words';
import { pathSample } from './sample';
import type { AnswerKeys } from './sample/pieces';

/**
 * An unknown set has no keys, and so yields no items.
 */
const answerKeys = (setId: string): AnswerKeys => ownMember(pathSample().keys, setId) ?? {};

/**
 * The order matters. " THE  first?! " becomes "the first", but "first ." keeps the space before
 * its full stop, as trimming comes first, and so doesn't match "first".
 */
const normalForm = (text: string) =>
  plainQuotes(text)
    .trim()
    .toLowerCase()
    .replace(/[.!?]+$/, '')
    .replace(/\s+/g, ' ');

/** Grades answers against a set of keys, in the gateway's field names. Whether that passes is the caller's to say. */
export function gradeWithKeys(setId: string, answers: Readonly<Record<string, string | null>>) {
  const tallies = new Map<string, { id: string; correct: number; total: number }>();
  const items = Object.entries(answerKeys(setId)).map(([key, { answer, accepted, explain, micro_skills }]) => {
    // The keys lead, not the answers: a key without an answer is wrong with null, and an answer
    // without a key is ignored.
    const given = answers[key] ?? null;
    const correct = given !== null && [answer, ...accepted].map(normalForm).includes(normalForm(given));
    // One item can count towards several skills, and adds 1 to the total of each.
    for (const id of micro_skills) {
      const tally = tallies.get(id) ?? { id, correct: 0, total: 0 };
      tallies.set(id, { id, correct: tally.correct + Number(correct), total: tally.total + 1 });
    }
    return { key, correct, given, answer, explain };
  });
  return { items, micro_skills: [...tallies.values()], score: shareCorrect(items, 1) };
}

/**
 * An empty list would mean 0 / 0, so the caller chooses whether it scores 0 or 1.
 */
export const shareCorrect = (items: readonly { correct: boolean }[], withoutItems: 0 | 1) =>
  items.length === 0 ? withoutItems : items.filter((item) => item.correct).length / items.length;
