import type { ModelAnswerItem } from '@/services/http/exam/exam-speaking.records';

type Learner = { goal?: number | null; band?: number | null };

/** The answer nearest to the learner's goal; without a goal the first one above their band, or else the best. */
export function pickModelAnswer(
  items: readonly ModelAnswerItem[],
  { goal = null, band = null }: Learner,
): ModelAnswerItem | null {
  const rising = items.filter(({ text }) => text.trim() !== '').sort((one, other) => one.score - other.score);
  if (goal !== null) {
    const distance = ({ score }: ModelAnswerItem) => Math.abs(score - goal);
    const least = Math.min(...rising.map(distance));
    return rising.findLast((item) => distance(item) === least) ?? null;
  }
  return rising.find(({ score }) => band !== null && score > band) ?? rising.at(-1) ?? null;
}
