import { storage } from '@/core/storage';
import { services } from '@/services';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { createUnderWay } from '@/shell/under-way';
import { mayBeUsed, type SectionAddress, sectionNow } from '../second-try';

/** The task's grade with its rewrite. `unusedText` came too late: the gateway had taken an earlier one. */
export type Rewritten = { grade: WritingTaskScore | undefined; unusedText?: string };

/** Each with its text. They go on when the review is closed, and the next visit tells how they ended. */
const rewrites = createUnderWay<Rewritten, string>({ untilForgotten: true });

const keyOf = ({ attemptId, sectionKey }: SectionAddress, taskId: string) =>
  `unsent.rewrite.${attemptId}.${sectionKey}.${taskId}`;

/** The rewrite that was typed or sent last. Only its text outlives a restart, or a sign-in that runs out. */
export function begunRewrite(
  address: SectionAddress,
  taskId: string,
): { text: string; answer?: Promise<Rewritten>; since?: number } | undefined {
  const sent = rewrites.find(keyOf(address, taskId));
  const text = sent?.content ?? storage.getText(keyOf(address, taskId));
  return text ? { text, answer: sent?.answer, since: sent?.since } : undefined;
}

/** Keeps what is typed. The failure of an earlier text no longer concerns it. */
export function keepTyped(address: SectionAddress, taskId: string, text: string) {
  rewrites.forget(keyOf(address, taskId));
  if (text) storage.set(keyOf(address, taskId), text);
  else dropStoredRewrite(address, taskId);
}

export const dropStoredRewrite = (address: SectionAddress, taskId: string) => storage.remove(keyOf(address, taskId));

export function forgetRewrite(address: SectionAddress, taskId: string) {
  rewrites.forget(keyOf(address, taskId));
  dropStoredRewrite(address, taskId);
}

/** The text, if the task's one rewrite is another. */
export const unusedBeside = ({ rewrite }: WritingTaskScore, text: string) =>
  rewrite && rewrite.text.trim() !== text.trim() ? text : undefined;

async function grade(address: SectionAddress, taskId: string, text: string): Promise<Rewritten> {
  const { exam, attemptId, sectionKey } = address;
  const gradeIn = (section: ExamSection | undefined) =>
    section?.skill === 'writing' ? section.score?.tasks.find(({ id }) => id === taskId) : undefined;
  try {
    const { sections } = await services.exam.rewriteWriting(exam, attemptId, sectionKey, taskId, text);
    return { grade: gradeIn(sections.find(({ key }) => key === sectionKey)) };
  } catch (error) {
    const held = mayBeUsed(error) ? gradeIn(await sectionNow(address)) : undefined;
    if (!held?.rewrite) throw error;
    return { grade: held, unusedText: unusedBeside(held, text) };
  }
}

export function sendRewrite(address: SectionAddress, taskId: string, text: string) {
  storage.set(keyOf(address, taskId), text);
  return rewrites.keep(keyOf(address, taskId), grade(address, taskId, text), text);
}
