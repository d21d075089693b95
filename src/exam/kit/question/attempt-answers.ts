import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { ExamQuestion, ListeningPart, ReadingSection } from '@/services/http/exam/exam-questions.records';
import type { WritingSection, WritingTask } from '@/services/http/exam/exam-writing.records';

/** By question number, as they were entered. */
export type Answers = Readonly<Record<string, string>>;
/** By writing task. */
export type Texts = Readonly<Record<string, string>>;

export type AttemptStage =
  { kind: 'section'; section: ExamSection; index: number; total: number } | { kind: 'finish' } | { kind: 'done' };

export function stageOf({ status, sections }: ExamAttempt): AttemptStage {
  if (status === 'finished') return { kind: 'done' };
  const section = sections.find((candidate) => candidate.status === 'open');
  if (!section) return { kind: 'finish' };
  return { kind: 'section', section, index: sections.indexOf(section), total: sections.length };
}

/** The answers as they are submitted: trimmed, and without the empty ones. */
export function cleanAnswers(answers: Answers): Answers {
  const trimmed = Object.entries(answers).map(([n, answer]) => [n, answer.trim()]);
  return Object.fromEntries(trimmed.filter(([, answer]) => answer));
}

/** The questions, or tasks, to which two versions of the work say different things. */
export const differences = (one: Answers | Texts, other: Answers | Texts) =>
  Object.keys({ ...one, ...other }).filter((key) => one[key] !== other[key]);

export const isAnswered = (answers: Answers, n: number) => Boolean(answers[n]?.trim());

export function gridCounts(
  questions: readonly Pick<ExamQuestion, 'n'>[],
  answers: Answers,
  flagged: readonly number[],
) {
  const answered = questions.filter(({ n }) => isAnswered(answers, n)).length;
  return { answered, flagged: flagged.length, unanswered: questions.length - answered };
}

export const questionsOfReading = ({ passages }: ReadingSection) => passages.flatMap(({ questions }) => questions);
export const questionsOfListening = (parts: readonly ListeningPart[]) => parts.flatMap(({ questions }) => questions);

const wordCount = (text: string) => text.match(/\S+/g)?.length ?? 0;
const charCount = (text: string) => text.normalize('NFKC').match(/[\p{L}\p{N}]/gu)?.length ?? 0;
export const lengthOf = (text: string, unit?: WritingTask['countUnit']) =>
  unit === 'characters' ? charCount(text) : wordCount(text);
export const minUnitsOf = (task: Pick<WritingTask, 'minUnits' | 'minWords'>) => task.minUnits ?? task.minWords ?? 0;

export const overWordLimit = ({ wordLimit }: Pick<ExamQuestion, 'wordLimit'>, answer: string) =>
  wordLimit !== null && wordCount(answer) > wordLimit;

/** The tasks in force: those that everybody writes, and the chosen one of each group. */
export const activeWritingTasks = ({ tasks, choices = [] }: WritingSection) =>
  tasks.filter(
    ({ id, choiceGroup }) =>
      !choiceGroup || choices.some(({ group, chosen }) => group === choiceGroup && chosen === id),
  );

export const pendingWritingChoice = ({ choices = [] }: WritingSection) => choices.find(({ chosen }) => !chosen) ?? null;

/** What is still to be sent. When nothing is, the last task goes again: that makes the gateway grade the section. */
export function writingQueue<Task extends { id: string }>(tasks: readonly Task[], sent: ReadonlySet<string>): Task[] {
  const unsent = tasks.filter(({ id }) => !sent.has(id));
  return unsent.length > 0 ? unsent : tasks.slice(-1);
}
