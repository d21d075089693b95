import { useEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { ownMember } from '@/core/own-member';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf, ServiceError, type ServiceErrorCode } from '@/services/errors';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import { currentSession, onSessionEnd } from '@/shell/session-end';
import { type ExamErrorKey, examErrorKey } from '../exam-error';
import {
  type Answers,
  type AttemptStage,
  activeWritingTasks,
  stageOf,
  type Texts,
  writingQueue,
} from '../kit/question/attempt-answers';
import { timed } from './clocks/answer-time';
import { clearDrafts } from './drafts/exam-drafts';
import { type MissedWork, missedWorkOf } from './missed/missed-work';

const BUSY = { answers: 'saving', choice: 'saving', grade: 'grading', finish: 'finishing' } as const;
type Operation = keyof typeof BUSY;

/** After these the gateway may be further than the app knows. */
const UNCERTAIN: readonly (ServiceErrorCode | null)[] = ['network', 'section_closed', 'grading_in_progress'];

type UnderWay = { operation: Operation; sectionKey: string | null; answer: Promise<ExamAttempt> };

/** By attempt. An operation goes on when its screen is closed, and the next visit waits for the same answer. */
const underWay = new Map<string, UnderWay>();
onSessionEnd(() => underWay.clear());

type RunnerState = {
  attempt: ExamAttempt | null;
  stage: AttemptStage | null;
  /** The learner is told of it before the attempt goes on. */
  missed: MissedWork | null;
  loadFailed: boolean;
  busy: (typeof BUSY)[Operation] | null;
  error: ExamErrorKey | null;
  /** The writing task that the gateway found too short. */
  errorTask: string | null;
};

const NO_ERROR = { error: null, errorTask: null };

const openKeyOf = (stage: AttemptStage | null) => (stage?.kind === 'section' ? stage.section.key : null);

function errorOf(failure: unknown): Partial<RunnerState> {
  const code = errorCodeOf(failure);
  const task = failure instanceof ServiceError && code === 'too_short' ? failure.params['task_id'] : null;
  return { error: examErrorKey(failure), errorTask: typeof task === 'string' ? task : null };
}

/** Holds one attempt and does everything that changes it. Where it stands is always what the gateway said last. */
export function createAttemptRunner(exam: string, attemptId: string) {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();

  let state: RunnerState = { attempt: null, stage: null, missed: null, loadFailed: false, busy: null, ...NO_ERROR };
  /** Of the open section alone. */
  let running = new Set<Operation>();
  /** By section: the text of each task as the gateway accepted it. */
  const sentTexts = new Map<string, Texts>();
  let inherited = underWay.get(attemptId);
  let newestAnswer = 0;
  let requests = 0;

  function update(change: Partial<RunnerState>) {
    if (!isSameSession()) return;
    state = { ...state, ...change };
    notify();
  }

  /** An error belongs to the section in which it happened, and so does a request that is still unanswered. */
  function takeOver(attempt: ExamAttempt): Partial<RunnerState> {
    const stage = stageOf(attempt);
    const missed = missedWorkOf(attempt);
    if (openKeyOf(stage) === openKeyOf(state.stage)) return { attempt, stage, missed };
    running = new Set();
    return { attempt, stage, missed, busy: null, ...NO_ERROR };
  }

  /** Null when it can't be had. A slow answer never undoes one that overtook it. */
  async function fetchAttempt(): Promise<ExamAttempt | null> {
    if (!isSameSession()) return null;
    const request = ++requests;
    const attempt = await timed(services.exam.attempt(exam, attemptId)).catch(() => null);
    if (attempt && request < newestAnswer) return state.attempt;
    if (attempt) newestAnswer = request;
    return attempt;
  }

  async function reload(): Promise<ExamAttempt | null> {
    update({ loadFailed: false });
    const attempt = await fetchAttempt();
    update(attempt ? takeOver(attempt) : { loadFailed: state.attempt === null });
    if (attempt && inherited) {
      const { operation, sectionKey, answer } = inherited;
      inherited = undefined;
      void run(operation, sectionKey, () => answer);
    }
    return attempt;
  }

  async function recover(failure: unknown, sectionKey: string | null): Promise<ExamAttempt | null> {
    logFailure('exam.submit', failure);
    const code = errorCodeOf(failure);
    const show = () => {
      if (openKeyOf(state.stage) === sectionKey) update(errorOf(failure));
    };
    if (code !== 'section_closed') show();
    if (!UNCERTAIN.includes(code)) return null;
    const attempt = await fetchAttempt();
    // A closed section is no fault as long as the screen moves on. If it can't, the learner needs the way to try again.
    if (code === 'section_closed') show();
    return attempt;
  }

  /** Never fails. Does nothing while the same operation runs, or for a section that has closed meanwhile. */
  async function run(operation: Operation, sectionKey: string | null, call: () => Promise<ExamAttempt>) {
    if (running.has(operation) || !isSameSession() || openKeyOf(state.stage) !== sectionKey) return;
    const mine = running.add(operation);
    update({ busy: BUSY[operation], ...NO_ERROR });
    const request = { operation, sectionKey, answer: call() };
    underWay.set(attemptId, request);
    let attempt: ExamAttempt | null;
    try {
      attempt = await request.answer;
      // It was closed as the learner asked, whatever became of its draft.
      const closed = attempt.sections.find(({ key, status }) => key === sectionKey && status === 'done');
      if (closed && operation !== 'choice' && isSameSession()) clearDrafts(attemptId, [closed.key]);
      if (mine === running) newestAnswer = ++requests;
    } catch (failure) {
      attempt = await recover(failure, sectionKey);
    }
    if (underWay.get(attemptId) === request) underWay.delete(attemptId);
    mine.delete(operation);
    // The screen has moved on meanwhile, and this answer would take it back.
    if (mine !== running && attempt?.status !== 'finished') return;
    const other = [...running].at(-1);
    update({ busy: other ? BUSY[other] : null, ...(attempt && takeOver(attempt)) });
  }

  async function sendTasks(section: WritingSection, texts: Texts): Promise<ExamAttempt> {
    const textOf = (id: string) => ownMember(texts, id) ?? '';
    const tasks = activeWritingTasks(section);
    const isSent = (id: string) => ownMember(sentTexts.get(section.key), id) === textOf(id);
    let attempt: ExamAttempt | undefined;
    for (const { id } of writingQueue(tasks, new Set(tasks.map((task) => task.id).filter(isSent)))) {
      if (!isSameSession()) throw new ServiceError('unauthorized');
      // Whatever comes of this, the gateway may no longer hold the text that it accepted before.
      const { [id]: _replaced, ...others } = sentTexts.get(section.key) ?? {};
      sentTexts.set(section.key, others);
      attempt = await services.exam.submitWriting(exam, attemptId, section.key, id, textOf(id));
      sentTexts.set(section.key, { ...others, [id]: textOf(id) });
    }
    return attempt ?? services.exam.attempt(exam, attemptId);
  }

  async function finishAttempt(): Promise<ExamAttempt> {
    const attempt = await services.exam.finish(exam, attemptId);
    // It isn't asked for again by itself, so the learner would wait for ever.
    if (attempt.status === 'open') throw new ServiceError('grading_in_progress');
    return attempt;
  }

  return {
    subscribe,
    getState: () => state,
    operations: {
      /** Answers the attempt as the gateway has it now, or null. */
      reload,
      submitAnswers: (sectionKey: string, answers: Answers) =>
        run('answers', sectionKey, () => services.exam.submitAnswers(exam, attemptId, sectionKey, answers)),
      submitWriting: (section: WritingSection, texts: Texts) =>
        run('grade', section.key, () => sendTasks(section, texts)),
      saveChoice: (sectionKey: string, group: string, pick: string) =>
        run('choice', sectionKey, () => services.exam.saveChoice(exam, attemptId, sectionKey, group, pick)),
      gradeSpeaking: (sectionKey: string) =>
        run('grade', sectionKey, () => services.exam.gradeSpeaking(exam, attemptId, sectionKey)),
      finish: () => run('finish', openKeyOf(state.stage), finishAttempt),
      dismissMissed() {
        if (!state.attempt || !state.missed || !isSameSession()) return;
        clearDrafts(attemptId, [state.missed.section.key]);
        update({ missed: missedWorkOf(state.attempt) });
      },
    },
  };
}

export type AttemptRunner = RunnerState & ReturnType<typeof createAttemptRunner>['operations'];

/** For one attempt: a screen that turns to another one starts afresh. */
export function useAttemptRunner(exam: string, attemptId: string): AttemptRunner {
  const [{ subscribe, getState, operations }] = useState(() => createAttemptRunner(exam, attemptId));
  const state = useSyncExternalStore(subscribe, getState);
  const kind = state.missed ? undefined : state.stage?.kind;

  useEffect(() => {
    void operations.reload();
  }, [operations]);

  useEffect(() => {
    if (kind === 'finish') void operations.finish();
    if (kind !== 'done') return;
    // Here and not when the answer comes: by now the last section has closed, and written what it had to.
    clearDrafts(attemptId, getState().attempt?.sections.map(({ key }) => key) ?? []);
  }, [kind, attemptId, operations, getState]);

  return { ...state, ...operations };
}
