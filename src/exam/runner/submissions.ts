import { ownMember } from '@/core/own-member';
import { wait } from '@/core/wait';
import { services } from '@/services';
import { hasCode, leavesDoubt, ServiceError } from '@/services/errors';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import {
  type Answers,
  activeWritingTasks,
  differences,
  type Texts,
  writingQueue,
} from '../kit/question/attempt-answers';
import { loadDraft, loadSubmitted, pickDraft, saveSubmitted } from './drafts/exam-drafts';

const ASK_AGAIN_MS = 3000;
/** Grading takes minutes at worst. */
const MOST_ASKS = 60;

/**
 * The gateway has had a submission before this one. It may be the same: a network repeats a request by itself when the
 * connection breaks before the answer.
 */
export const wasSubmittedBefore = (failure: unknown) =>
  hasCode(failure, 'section_closed') || hasCode(failure, 'grading_in_progress');

/** Hands in the sections of one attempt. What was sent stays noted on the device until the gateway has answered. */
export function createSubmissions(exam: string, attemptId: string, isSameSession: () => boolean) {
  /** By section: the text of each task as the gateway accepted it. */
  const sentTexts = new Map<string, Texts>();

  function checkSession() {
    if (!isSameSession()) throw new ServiceError('unauthorized');
  }

  async function noting(sectionKey: string, work: Answers | Texts, send: () => Promise<ExamAttempt>) {
    const earlier = loadSubmitted(attemptId, sectionKey);
    const note = (next: Answers | Texts | null) => isSameSession() && saveSubmitted(attemptId, sectionKey, next);
    note(work);
    try {
      const attempt = await send();
      note(null);
      return attempt;
    } catch (failure) {
      if (!leavesDoubt(failure) && !wasSubmittedBefore(failure)) note(hasCode(failure, 'too_short') ? null : earlier);
      throw failure;
    }
  }

  async function sendAnswers(sectionKey: string, answers: Answers): Promise<ExamAttempt> {
    const send = () => services.exam.submitAnswers(exam, attemptId, sectionKey, answers);
    const earlier = loadSubmitted(attemptId, sectionKey);
    if (!earlier || differences(earlier, answers).length === 0) return noting(sectionKey, answers, send);

    const attempt = await services.exam.attempt(exam, attemptId).catch(() => null);
    checkSession();
    if (attempt?.sections.some(({ key, status }) => key === sectionKey && status === 'done')) {
      throw new ServiceError('section_closed');
    }
    // While the gateway can't be asked, it may be the earlier answers that count.
    return noting(sectionKey, attempt ? answers : earlier, send);
  }

  async function sendEach(section: WritingSection, texts: Texts): Promise<ExamAttempt> {
    const textOf = (id: string) => ownMember(texts, id) ?? '';
    const tasks = activeWritingTasks(section);
    const isSent = (id: string) => ownMember(sentTexts.get(section.key), id) === textOf(id);
    let attempt: ExamAttempt | undefined;
    for (const { id } of writingQueue(tasks, new Set(tasks.map((task) => task.id).filter(isSent)))) {
      checkSession();
      // Whatever comes of this, the gateway may no longer hold the text that it accepted before.
      const { [id]: _replaced, ...others } = sentTexts.get(section.key) ?? {};
      sentTexts.set(section.key, others);
      attempt = await services.exam.submitWriting(exam, attemptId, section.key, id, textOf(id));
      sentTexts.set(section.key, { ...others, [id]: textOf(id) });
    }
    return attempt ?? services.exam.attempt(exam, attemptId);
  }

  const sendTasks = (section: WritingSection, texts: Texts) =>
    noting(section.key, texts, () => sendEach(section, texts));

  /** The texts that were being graded when the app last heard of them, unless the learner has written on since. */
  function interruptedTexts(section: WritingSection): Texts | null {
    const texts = loadSubmitted(attemptId, section.key);
    const written = pickDraft(loadDraft(attemptId, section.key), section.draft).texts ?? {};
    if (!texts || differences(texts, written).length > 0) return null;
    return section.tasks.some(({ id, text }) => text && text.trim() === ownMember(texts, id)?.trim()) ? texts : null;
  }

  /** Waits for a grading whose answer nobody will hear, and sends what is left. */
  async function resumeTasks(section: WritingSection, texts: Texts): Promise<ExamAttempt> {
    for (let asks = 1; ; asks += 1) {
      try {
        return await sendTasks(section, texts);
      } catch (failure) {
        if (!hasCode(failure, 'grading_in_progress') || asks >= MOST_ASKS) throw failure;
      }
      await wait(ASK_AGAIN_MS);
    }
  }

  /** A proxy can give up long before the grader is done. Texts corrected meanwhile would be written for nothing. */
  async function handInTasks(section: WritingSection, texts: Texts): Promise<ExamAttempt> {
    try {
      return await sendTasks(section, texts);
    } catch (failure) {
      const attempt = leavesDoubt(failure) ? await services.exam.attempt(exam, attemptId).catch(() => null) : null;
      const held = attempt?.sections.find(({ key }) => key === section.key);
      if (held?.skill !== 'writing' || held.status === 'done' || !interruptedTexts(held)) throw failure;
      return resumeTasks(section, texts);
    }
  }

  return { sendAnswers, handInTasks, interruptedTexts, resumeTasks };
}
