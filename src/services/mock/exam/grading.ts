/*
 * Marks what a learner hands in and returns a new section with score and feedback, leaving the old
 * one as it was. Listening and reading are compared with an answer key, while writing gets a
 * sample score whose errors are looked up in the learner's text. A rewrite needs that writing
 * score first and builds on it. Sections of the wrong skill pass through unchanged, except for a
 * rewrite, which is refused.
 */
import { ownMember } from '@/core/own-member';
import { ServiceError } from '../../errors';
import type { ExamSection } from '../../http/exam/exam-attempt.records';
import type { SectionScore } from '../../http/exam/exam-questions.records';
import type { FeedbackError, WritingSection } from '../../http/exam/exam-writing.records';
import { linkingAdvice } from '../linking-advice';
import { say } from '../say';
import { writingScore } from './data/scores';
import { ANSWERS, FIGURE_ANSWERS, LISTENING_LINES, MAP_LINES } from './data/sections';

/** The highest band that so few questions can show. */
const CAP = 5;

function scoreOf(raw: number, total: number): SectionScore {
  // Two right give 5 with a range of 4 to 6. Three would give 5.5, so the cap applies: band 5,
  // from 5 up to 9.
  const band = 4 + 0.5 * raw;
  if (band > CAP) return { raw, total, band: CAP, lo: CAP, hi: 9, capped: true, floored: false };
  return { raw, total, band, lo: band - 1, hi: band + 1, capped: false, floored: false };
}

const plain = (answer: string) => answer.trim().toLowerCase();

export function gradeAnswers(
  section: ExamSection,
  itemId: string,
  answers: Readonly<Record<string, string>>,
): ExamSection {
  if (section.skill !== 'listening' && section.skill !== 'reading') return section;
  // The item's own key goes first, because the sections of l.02 and l.01 share the key
  // "listening". With neither, the review is empty.
  const key = ownMember(FIGURE_ANSWERS, `${itemId}:${section.key}`) ?? ownMember(ANSWERS, section.key) ?? {};
  const explain = say('The speaker corrects the first detail.', 'Người nói sửa lại chi tiết đầu tiên.');
  // Runs over the key and not over the answers, so a question left out is listed as wrong with
  // your set to null, and answers to unknown numbers are ignored.
  const review = Object.entries(key).map(([n, answer]) => {
    const your = answers[n] ?? null;
    const correct = your !== null && plain(your) === plain(answer);
    return { n: Number(n), your, answer, correct, explain };
  });
  // The section keeps its lines or passages; the spoken lines are added below for listening alone.
  const marks = { review, score: scoreOf(review.filter(({ correct }) => correct).length, review.length) };
  if (section.skill === 'reading') return { ...section, ...marks };
  const parts = section.parts.map((part) => ({ ...part, lines: part.figure ? MAP_LINES : LISTENING_LINES }));
  return { ...section, ...marks, parts };
}

/** Nobody is corrected for what they didn't write. */
function placeError(error: FeedbackError, text: string): FeedbackError[] {
  const { length } = error.wrong;
  // Piece by piece: lowering the whole text would shift the offsets behind a letter such as "İ".
  for (let start = 0; start + length <= text.length; start += 1) {
    // Keeps the learner's own capitals, which then replace the sample wording in the feedback.
    const wrong = text.slice(start, start + length);
    // Stops at the first place, so a repeated mistake is reported once.
    if (wrong.toLowerCase() === error.wrong.toLowerCase()) return [{ ...error, start, end: start + length, wrong }];
  }
  return [];
}

const linkingErrors = (text: string): FeedbackError[] =>
  linkingAdvice(text).map(({ right, ...place }) => ({ ...place, type: 'linking', fix: right, grammarPoint: null }));

export function gradeWriting(section: ExamSection, taskId: string, text: string): ExamSection {
  if (section.skill !== 'writing') return section;
  const total = writingScore();
  // The bands stay those of the sample whatever the text says; only the errors depend on it. An
  // error that isn't found adds nothing to the list.
  const scores = total.tasks.map((score) => {
    return { ...score, errors: [...score.errors.flatMap((error) => placeError(error, text)), ...linkingErrors(text)] };
  });
  const tasks = section.tasks.map((task) => (task.id === taskId ? { ...task, text } : task));
  return { ...section, tasks, score: { ...total, tasks: scores } };
}

const REWRITE_GAIN: Readonly<Record<string, number>> = { task: 0, coherence: 0, lexical: 0.5, grammar: 0.5 };

const refusal = (reason: string) => new ServiceError('validation_error', undefined, { reason });

export function gradeRewrite(section: ExamSection | undefined, taskId: string, text: string): WritingSection {
  if (section?.skill !== 'writing' || !section.score) throw refusal('rewrite_not_ready');
  const task = section.score.tasks.find(({ id }) => id === taskId);
  if (!task?.criteria) throw refusal('rewrite_not_ready');
  // One rewrite for each task, and the stored one is the record of it.
  if (task.rewrite) throw refusal('rewrite_used');

  const first = { band: task.band, criteria: task.criteria };
  // With the sample score, grammar goes from 4 to 4.5 and coherence stays at 5. A criterion
  // without an entry gains nothing.
  const raised = Object.entries(task.criteria).map(([id, score]) => [id, score + (REWRITE_GAIN[id] ?? 0)] as const);
  // The band rises by a fixed half and is not worked out from the criteria.
  const second = { band: task.band === null ? null : task.band + 0.5, criteria: Object.fromEntries(raised) };
  const rewritten = {
    ...task,
    rewrite: { text, ...second, oneThing: task.oneThing, errors: [] },
    compare: { first, second, delta: REWRITE_GAIN },
  };
  // Compares by identity, as task was taken from this same list. The section's own band is not
  // raised.
  const tasks = section.score.tasks.map((other) => (other === task ? rewritten : other));
  return { ...section, score: { ...section.score, tasks } };
}
