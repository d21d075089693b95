import { ownMember } from '@/core/own-member';
import { wait } from '@/core/wait';
import { services } from '@/services';
import { hasCode, leavesDoubt, ServiceError } from '@/services/errors';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import {
  activeWritingTasks,
  cleanAnswers,
  differences,
  type Texts,
  writingQueue,
} from '../../kit/question/attempt-answers';
import { clearDrafts } from '../drafts/exam-drafts';
import { ASK_AGAIN_MS, type SectionExchange } from './section-exchange';

/** Grading takes minutes at worst. */
const MOST_ASKS = 60;

/**
 * The gateway has had a submission before this one. It may be the same: a network repeats a request by itself when the
 * connection breaks before the answer.
 */
export const wasSubmittedBefore = (failure: unknown) =>
  hasCode(failure, 'section_closed') || hasCode(failure, 'grading_in_progress');

/**
 * Asks for a grading until it is done. Whether a request without an answer has arrived, only the next one can tell.
 * `isOpen` looks at what the gateway holds by now.
 */
export async function untilGraded(request: () => Promise<ExamAttempt>, isOpen: () => Promise<boolean>) {
  let wasBusy = false;
  for (let asks = 1; ; asks += 1) {
    try {
      return await request();
    } catch (failure) {
      const isBusy = hasCode(failure, 'grading_in_progress');
      wasBusy ||= isBusy;
      const mayBeGraded = isBusy || (wasBusy ? hasCode(failure, 'network') : leavesDoubt(failure) && asks === 1);
      if (!mayBeGraded || asks === MOST_ASKS || !(await isOpen())) throw failure;
      await wait(ASK_AGAIN_MS);
    }
  }
}

type HandInOptions = {
  exam: string;
  attemptId: string;
  exchange: SectionExchange;
  read: () => Promise<ExamAttempt>;
};

/** Hands in the work on an open section, for good. What is sent stays noted on the device until the gateway has answered. */
export function createHandIn({ exam, attemptId, exchange, read }: HandInOptions) {
  const { key } = exchange.getState().section;

  const sectionIn = ({ sections }: ExamAttempt) => sections.find((one) => one.key === key);

  async function send(work: Texts, request: () => Promise<ExamAttempt>): Promise<ExamAttempt> {
    const { handedIn } = exchange.latest();
    exchange.keep({ handedIn: work });
    try {
      const attempt = await request();
      exchange.keep({ handedIn: undefined });
      // A section that was closed as the learner asked leaves nothing behind, whatever became of its draft.
      if (sectionIn(attempt)?.status === 'done' && exchange.isOpen()) clearDrafts(attemptId, [key]);
      return attempt;
    } catch (failure) {
      // Where something was in doubt before this, it is that which the gateway has had.
      const mayHaveArrived = leavesDoubt(failure) || (wasSubmittedBefore(failure) && !handedIn);
      if (!mayHaveArrived) exchange.keep({ handedIn: hasCode(failure, 'too_short') ? undefined : handedIn });
      throw failure;
    }
  }

  /**
   * Before anything is handed in: another device may have gone on with the section, or closed it. No draft is waited for,
   * since one that hangs would hold the work up beyond the end of its time.
   */
  async function prepare() {
    const isInDoubt = exchange.latest().handedIn !== undefined;
    await exchange.hearNews(isInDoubt);
    if (!exchange.isOpen()) throw new ServiceError('section_closed');
  }

  const isHeld = (id: string, text: string) => {
    const { section } = exchange.getState();
    return (
      section.skill === 'writing' && section.tasks.some((task) => task.id === id && task.text?.trim() === text.trim())
    );
  };

  /** Whether the gateway has the texts that were handed in without an answer, and the learner hasn't written on. */
  function isWithGrader(): boolean {
    const { handedIn = {}, texts = {} } = exchange.latest();
    const isChanged = differences(handedIn, texts).length > 0;
    return !isChanged && Object.entries(handedIn).some(([id, text]) => text.trim() && isHeld(id, text));
  }

  /** Hands in one text, when the grader is done with the one before. Null: the gateway holds it, but no answer came. */
  async function sendText(id: string, text: string): Promise<ExamAttempt | null> {
    const wasHeld = isHeld(id, text);
    for (let asks = 1; ; asks += 1) {
      try {
        return await services.exam.submitWriting(exam, attemptId, key, id, text);
      } catch (failure) {
        const isBusy = hasCode(failure, 'grading_in_progress');
        if (!(isBusy || leavesDoubt(failure)) || asks === MOST_ASKS) throw failure;
        await exchange.readAndSave().catch(() => null);
        if (!exchange.isOpen()) throw failure;
        if (!wasHeld && isHeld(id, text)) return null;
        // To somebody who only waits for the grader, a connection that comes and goes is no news.
        const isWaiting = isBusy || (hasCode(failure, 'network') && (wasHeld || asks > 1));
        if (!isWaiting) throw failure;
        await wait(ASK_AGAIN_MS);
      }
    }
  }

  /**
   * A proxy can give up long before the grader is done, so a text has arrived when the gateway holds it, answered or
   * not. If the section is still open after the others, it goes once more: it may have been refused.
   */
  async function sendTexts(texts: Texts): Promise<ExamAttempt> {
    const { section } = exchange.getState();
    const tasks = section.skill === 'writing' ? activeWritingTasks(section) : [];
    const textOf = (id: string) => ownMember(texts, id) ?? '';
    const held = tasks.filter(({ id }) => isHeld(id, textOf(id))).map(({ id }) => id);
    const first = writingQueue(tasks, new Set(held));
    const queue = [...first, ...tasks.filter((task) => !first.includes(task))];
    let attempt: ExamAttempt | null = null;
    for (const task of queue) {
      if (!exchange.isOpen()) throw new ServiceError('section_closed');
      attempt = await sendText(task.id, textOf(task.id));
      const fresh = attempt && sectionIn(attempt);
      if (fresh?.status === 'done') break;
      if (fresh) exchange.follow(fresh);
      else queue.push(task);
    }
    return attempt ?? read();
  }

  /** Ends when the grader is done: texts that were corrected meanwhile would be written for nothing. */
  async function gradeTexts(): Promise<ExamAttempt> {
    await prepare();
    // The later texts go out when those before them are graded.
    void exchange.readAndSave(false).catch(() => null);
    const { texts = {} } = exchange.latest();
    return send(texts, () => sendTexts(texts));
  }

  /** What was said has arrived before. */
  async function gradeSpeech(): Promise<ExamAttempt> {
    await prepare();
    return untilGraded(
      () => services.exam.gradeSpeaking(exam, attemptId, key),
      () => exchange.readAndSave().then(exchange.isOpen, exchange.isOpen),
    );
  }

  return {
    isWithGrader,
    async answers(): Promise<ExamAttempt> {
      await prepare();
      const answers = cleanAnswers(exchange.latest().answers ?? {});
      return send(answers, () => services.exam.submitAnswers(exam, attemptId, key, answers));
    },
    grade: () => (exchange.getState().section.skill === 'speaking' ? gradeSpeech() : gradeTexts()),
  };
}

export type HandIn = ReturnType<typeof createHandIn>;
