import { shareCorrect } from '../keys';

export const PASS_MARK = 0.6;

/** What a grader says of an answer, in the gateway's field names. What an item leaves out reads as null. */
export type Grading = {
  score: number;
  passed: boolean;
  micro_skills: { id: string; correct: number; total: number }[];
  items: { key: string; correct: boolean; [detail: string]: unknown }[];
  feedback: object | null;
};

const tally = (microSkills: readonly string[], correct: number, total: number) =>
  microSkills.map((id) => ({ id, correct, total }));

/** For an answer that has a score but nothing to count. */
export const outOfFour = (microSkills: readonly string[], score: number) =>
  tally(microSkills, Math.round(score * 4), 4);

/** Every item counts alike, for each of the block's micro-skills. */
export function byItems(microSkills: readonly string[], items: Grading['items'], withoutItems: 0 | 1): Grading {
  const score = shareCorrect(items, withoutItems);
  const correct = items.filter((item) => item.correct).length;
  const isCounted = items.length > 0 || withoutItems === 1;
  return {
    score,
    passed: score >= PASS_MARK,
    micro_skills: isCounted ? tally(microSkills, correct, items.length) : [],
    items,
    feedback: null,
  };
}
