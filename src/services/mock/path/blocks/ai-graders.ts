/*
 * Makes up plausible grades for writing and speaking, where no key could decide. Fixed criteria
 * scores stand for the judgement, and byCriteria turns them into the common Grading. The text or
 * the target words shape only the feedback, never the score.
 */
import type { BlockAnswer } from '../../../http/path/blocks-attempt.records';
import { linkingAdvice } from '../../linking-advice';
import { say } from '../../say';
import { type Grading, outOfFour, PASS_MARK } from './grading';

const criteriaOf = (task: number, grammar: number, vocabulary: number) => [
  { id: 'task', score: task },
  { id: 'grammar', score: grammar },
  { id: 'vocabulary', score: vocabulary },
];
type Criteria = ReturnType<typeof criteriaOf>;

/**
 * The mean is 0.67, so a first try passes, but grammar at 0.5 is below the pass mark and shows as
 * an incorrect item.
 */
const FIRST_TRY = criteriaOf(0.75, 0.5, 0.75);
const REWRITE = criteriaOf(1, 1, 0.75);
const SPEECH = criteriaOf(0.75, 0.75, 0.75);

/**
 * Rounds to two decimals: 0.75, 0.5 and 0.75 give 200 / 3, rounded to 67, so 0.67.
 */
const meanOf = (criteria: Criteria) =>
  Math.round((100 * criteria.reduce((sum, { score }) => sum + score, 0)) / criteria.length) / 100;

/**
 * The given feedback is spread last, so a criteria list in it replaces the scored one.
 */
function byCriteria(microSkills: readonly string[], criteria: Criteria, feedback: object): Grading {
  const score = meanOf(criteria);
  return {
    score,
    passed: score >= PASS_MARK,
    micro_skills: outOfFour(microSkills, score),
    items: criteria.map((criterion) => ({ key: criterion.id, correct: criterion.score >= PASS_MARK })),
    feedback: { criteria, ...feedback },
  };
}

export function mockGradeWrite(microSkills: readonly string[], { text, rewriteOf }: BlockAnswer<'write'>): Grading {
  if (rewriteOf) {
    const summary = say(
      'Sample feedback: the marked place is mended now.',
      'Nhận xét mẫu: bài viết lại đã sửa được chỗ đánh dấu.',
    );
    // The previous score is that of the fixed first try, 0.67 against 0.92 now; the earlier
    // attempt isn't looked up.
    return byCriteria(microSkills, REWRITE, { summary, previous_score: meanOf(FIRST_TRY) });
  }
  const fixes = linkingAdvice(text);
  const summary =
    fixes.length > 0
      ? say(
          'Sample feedback: the task is done. Mend the marked place, then write it again.',
          'Nhận xét mẫu: bạn đã làm đúng đề. Hãy sửa chỗ đánh dấu rồi viết lại.',
        )
      : say('Sample feedback: the task is done.', 'Nhận xét mẫu: bạn đã làm đúng đề.');
  // A rewrite is asked for only when something is marked; a text that already opens with the
  // linking word gets no fixes.
  return byCriteria(microSkills, FIRST_TRY, { summary, fixes, rewrite: fixes.length > 0 });
}

export function mockGradeSpeak(microSkills: readonly string[], targetWords: readonly string[]): Grading {
  // Counts the first half as used, rounded up: of three words two are used and one is missed, a
  // usage of 0.67.
  const used = targetWords.slice(0, Math.ceil(targetWords.length / 2));
  const usage = targetWords.length > 0 ? [{ id: 'target_words', score: used.length / targetWords.length }] : [];
  // The usage row is shown among the criteria but stays out of the score, which comes from SPEECH
  // alone at 0.75.
  return byCriteria(microSkills, SPEECH, {
    summary: say(
      'Sample feedback: you did the speaking task. Try one longer answer next time.',
      'Nhận xét mẫu: bạn đã nói đúng đề. Lần sau thử trả lời một câu dài hơn.',
    ),
    criteria: [...SPEECH, ...usage],
    target_words: { used, missed: targetWords.filter((word) => !used.includes(word)) },
  });
}
