import { ownMember } from '@/core/own-member';
import { ServiceError } from '../../errors';
import type { ExamSection } from '../../http/exam/exam-attempt.records';
import type { SectionScore } from '../../http/exam/exam-questions.records';
import type { FeedbackError, WritingSection } from '../../http/exam/exam-writing.records';
import { writingScore } from './data/scores';
import { ANSWERS, FIGURE_ANSWERS, LISTENING_LINES, MAP_LINES } from './data/sections';

/** The highest band that so few questions can show. */
const CAP = 5;

function scoreOf(raw: number, total: number): SectionScore {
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
  const key = ownMember(FIGURE_ANSWERS, `${itemId}:${section.key}`) ?? ownMember(ANSWERS, section.key) ?? {};
  const review = Object.entries(key).map(([n, answer]) => {
    const your = answers[n] ?? null;
    const correct = your !== null && plain(your) === plain(answer);
    return { n: Number(n), your, answer, correct, explain: 'The speaker corrects the first detail.' };
  });
  const marks = { review, score: scoreOf(review.filter(({ correct }) => correct).length, review.length) };
  if (section.skill === 'reading') return { ...section, ...marks };
  const parts = section.parts.map((part) => ({ ...part, lines: part.figure ? MAP_LINES : LISTENING_LINES }));
  return { ...section, ...marks, parts };
}

function placeError(error: FeedbackError, text: string): FeedbackError {
  const { length } = error.wrong;
  // Piece by piece: lowering the whole text would shift the offsets behind a letter such as "İ".
  for (let start = 0; start + length <= text.length; start += 1) {
    const wrong = text.slice(start, start + length);
    if (wrong.toLowerCase() === error.wrong.toLowerCase()) return { ...error, start, end: start + length, wrong };
  }
  return error;
}

/** Finds fault with the first long word, so that any text has something marked in it. */
function wordFormErrors(text: string, placed: readonly FeedbackError[]): FeedbackError[] {
  const isMarked = (at: number) => placed.some(({ start, end }) => start !== null && start <= at && at < (end ?? 0));
  const run = [...text.matchAll(/\p{L}{5,}/gu)].find(({ index }) => !isMarked(index));
  if (!run) return [];
  const [wrong] = run;
  const why = 'Sample correction from the mock grader.';
  const place = { start: run.index, end: run.index + wrong.length };
  return [{ ...place, type: 'word_form', wrong, fix: `${wrong}s`, why, grammarPoint: null }];
}

export function gradeWriting(section: ExamSection, taskId: string, text: string): ExamSection {
  if (section.skill !== 'writing') return section;
  const total = writingScore();
  const scores = total.tasks.map((score) => {
    const placed = score.errors.map((error) => placeError(error, text));
    return { ...score, errors: [...placed, ...wordFormErrors(text, placed)] };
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
  if (task.rewrite) throw refusal('rewrite_used');

  const first = { band: task.band, criteria: task.criteria };
  const raised = Object.entries(task.criteria).map(([id, score]) => [id, score + (REWRITE_GAIN[id] ?? 0)] as const);
  const second = { band: task.band === null ? null : task.band + 0.5, criteria: Object.fromEntries(raised) };
  const rewritten = {
    ...task,
    rewrite: { text, ...second, oneThing: task.oneThing, errors: wordFormErrors(text, []) },
    compare: { first, second, delta: REWRITE_GAIN },
  };
  const tasks = section.score.tasks.map((other) => (other === task ? rewritten : other));
  return { ...section, score: { ...section.score, tasks } };
}
