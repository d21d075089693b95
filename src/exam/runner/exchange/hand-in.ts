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

type HandInOptions = {
  exam: string;
  attemptId: string;
  exchange: SectionExchange;
  read: () => Promise<ExamAttempt>;
};

/** Hands in the work on an open section, for good. What is sent stays noted on the device until the gateway has answered. */
export function createHandIn({ exam, attemptId, exchange, read }: HandInOptions) {
  const { key } = exchange.getState().section;
  /** By task, as the gateway accepted them. */
  let accepted: Texts = {};

  async function send(work: Texts, request: () => Promise<ExamAttempt>): Promise<ExamAttempt> {
    const { handedIn } = exchange.latest();
    exchange.keep({ handedIn: work });
    try {
      const attempt = await request();
      exchange.keep({ handedIn: undefined });
      // A section that was closed as the learner asked leaves nothing behind, whatever became of its draft.
      const isClosed = attempt.sections.some((one) => one.key === key && one.status === 'done');
      if (isClosed && exchange.isOpen()) clearDrafts(attemptId, [key]);
      return attempt;
    } catch (failure) {
      // Where something was in doubt before this, it is that which the gateway has had.
      const mayHaveArrived = leavesDoubt(failure) || (wasSubmittedBefore(failure) && !handedIn);
      if (!mayHaveArrived) exchange.keep({ handedIn: hasCode(failure, 'too_short') ? undefined : handedIn });
      throw failure;
    }
  }

  /** Before anything is handed in: another device may have gone on with the section, or closed it. */
  async function prepare() {
    const isInDoubt = exchange.latest().handedIn !== undefined;
    await exchange.readAndSave(isInDoubt);
    if (!exchange.isOpen()) throw new ServiceError('section_closed');
  }

  async function sendTexts(texts: Texts): Promise<ExamAttempt> {
    const { section } = exchange.getState();
    const tasks = section.skill === 'writing' ? activeWritingTasks(section) : [];
    const textOf = (id: string) => ownMember(texts, id) ?? '';
    const isAccepted = (id: string) => ownMember(accepted, id) === textOf(id);
    let attempt: ExamAttempt | undefined;
    for (const { id } of writingQueue(tasks, new Set(tasks.map((task) => task.id).filter(isAccepted)))) {
      if (!exchange.isOpen()) throw new ServiceError('section_closed');
      // Whatever comes of this, the gateway may no longer hold the text that it accepted before.
      const { [id]: _replaced, ...others } = accepted;
      accepted = others;
      attempt = await services.exam.submitWriting(exam, attemptId, key, id, textOf(id));
      accepted = { ...others, [id]: textOf(id) };
    }
    return attempt ?? read();
  }

  /** Whether the gateway has the texts that were handed in without an answer, and the learner hasn't written on. */
  function isWithGrader(): boolean {
    const { section } = exchange.getState();
    const { handedIn, texts = {} } = exchange.latest();
    if (section.skill !== 'writing' || !handedIn || differences(handedIn, texts).length > 0) return false;
    return section.tasks.some(({ id, text }) => text && text.trim() === ownMember(handedIn, id)?.trim());
  }

  /** Ends when the grader is done: texts that were corrected meanwhile would be written for nothing. */
  async function grade(): Promise<ExamAttempt> {
    await prepare();
    const isSpeaking = exchange.getState().section.skill === 'speaking';
    const { texts = {} } = exchange.latest();
    for (let asks = 1; ; asks += 1) {
      try {
        // What was said has arrived before.
        if (isSpeaking) return await services.exam.gradeSpeaking(exam, attemptId, key);
        return await send(texts, () => sendTexts(texts));
      } catch (failure) {
        const isBeingGraded = hasCode(failure, 'grading_in_progress');
        if (!(isBeingGraded || leavesDoubt(failure)) || asks === MOST_ASKS) throw failure;
        await exchange.readAndSave().catch(() => null);
        // A proxy can give up long before the grader is done. Of what was said, only the next request can tell.
        const mayBeGraded = isBeingGraded || (isSpeaking ? asks === 1 : isWithGrader());
        if (!exchange.isOpen() || !mayBeGraded) throw failure;
        await wait(ASK_AGAIN_MS);
      }
    }
  }

  return {
    isWithGrader,
    async answers(): Promise<ExamAttempt> {
      await prepare();
      const answers = cleanAnswers(exchange.latest().answers ?? {});
      return send(answers, () => services.exam.submitAnswers(exam, attemptId, key, answers));
    },
    grade,
  };
}

export type HandIn = ReturnType<typeof createHandIn>;
