import { useEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode, leavesDoubt, ServiceError } from '@/services/errors';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import { currentSession, onSessionEnd } from '@/shell/session-end';
import { loadErrorKey } from '../exam-error';
import { type Answers, type AttemptStage, stageOf, type Texts } from '../kit/question/attempt-answers';
import { startTurns } from '../kit/turns';
import { type AttemptErrorKey, attemptErrorKey } from './attempt-error';
import { timed } from './clocks/answer-time';
import { clearDrafts } from './drafts/exam-drafts';
import { type MissedWork, missedWorkOf } from './missed/missed-work';
import { createSubmissions, wasSubmittedBefore } from './submissions';

const BUSY = { answers: 'saving', choice: 'saving', grade: 'grading', finish: 'finishing' } as const;
type Operation = keyof typeof BUSY;

type Choice = { group: string; pick: string };
type UnderWay = { operation: Operation; sectionKey: string | null; answer: Promise<ExamAttempt>; choice?: Choice };

/** By attempt. An operation goes on when its screen is closed, and the next visit waits for the same answer. */
const underWay = new Map<string, UnderWay>();
onSessionEnd(() => underWay.clear());

type RunnerState = {
  attempt: ExamAttempt | null;
  stage: AttemptStage | null;
  /** The learner is told of it before the attempt goes on. */
  missed: MissedWork | null;
  loadError: ReturnType<typeof loadErrorKey> | null;
  busy: (typeof BUSY)[Operation] | null;
  error: AttemptErrorKey | 'exam.attempt.otherChoice' | null;
  /** The operation that `error` belongs to. */
  failed: Operation | null;
  /** The writing task that the gateway found too short. */
  errorTask: string | null;
};

const NO_ERROR = { error: null, failed: null, errorTask: null };

const openKeyOf = (stage: AttemptStage | null) => (stage?.kind === 'section' ? stage.section.key : null);

function errorOf(failure: unknown): Partial<RunnerState> {
  const task = hasCode(failure, 'too_short') ? failure.params['task_id'] : null;
  return { error: attemptErrorKey(failure), errorTask: typeof task === 'string' ? task : null };
}

/** What the gateway holds as chosen in a group of the open section. */
function chosenIn(stage: AttemptStage, group: string) {
  const section = stage.kind === 'section' ? stage.section : null;
  if (section?.skill === 'writing') return section.choices?.find((one) => one.group === group)?.chosen;
  return section?.skill === 'speaking' ? section.parts.find(({ id }) => id === group)?.choice?.chosen : null;
}

/** Holds one attempt and does everything that changes it. Where it stands is always what the gateway said last. */
function createAttemptRunner(exam: string, attemptId: string) {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();

  let state: RunnerState = { attempt: null, stage: null, missed: null, loadError: null, busy: null, ...NO_ERROR };
  /** Of the open section alone. */
  let running = new Set<Operation>();
  const submissions = createSubmissions(exam, attemptId, isSameSession);
  const inherited = underWay.get(attemptId);
  let failedChoice: Choice | undefined;
  let fetchFailure: unknown;
  let newestAnswer = 0;
  let requests = 0;

  function update(change: Partial<RunnerState>) {
    if (!isSameSession()) return;
    state = { ...state, ...change };
    notify();
  }

  function settleChoice(stage: AttemptStage): Partial<RunnerState> {
    const chosen = state.failed === 'choice' && failedChoice && chosenIn(stage, failedChoice.group);
    if (!chosen) return {};
    return chosen === failedChoice?.pick ? NO_ERROR : { error: 'exam.attempt.otherChoice' };
  }

  /** An error belongs to the section in which it happened, and so does a request that is still unanswered. */
  function takeOver(attempt: ExamAttempt): Partial<RunnerState> {
    const stage = stageOf(attempt);
    const missed = missedWorkOf(attempt);
    if (openKeyOf(stage) === openKeyOf(state.stage)) return { attempt, stage, missed, ...settleChoice(stage) };
    running = new Set();
    return { attempt, stage, missed, busy: null, ...NO_ERROR };
  }

  /** Null when it can't be had. A slow answer never undoes one that overtook it. */
  async function fetchAttempt(): Promise<ExamAttempt | null> {
    if (!isSameSession()) return null;
    const request = ++requests;
    const attempt = await timed(services.exam.attempt(exam, attemptId)).catch((failure: unknown) => {
      fetchFailure = failure;
      return null;
    });
    if (attempt && request < newestAnswer) return state.attempt;
    if (attempt) newestAnswer = request;
    return attempt;
  }

  /** Goes on with what an earlier visit began, also one before the app was closed. */
  function carryOn({ stage }: RunnerState) {
    if (inherited) return void run(inherited.operation, inherited.sectionKey, () => inherited.answer, inherited.choice);
    if (stage?.kind !== 'section' || stage.section.skill !== 'writing') return;
    const { section } = stage;
    const texts = submissions.interruptedTexts(section);
    if (texts) void run('grade', section.key, () => submissions.resumeTasks(section, texts));
  }

  async function reload(): Promise<ExamAttempt | null> {
    update({ loadError: null });
    const attempt = await fetchAttempt();
    const isFirst = state.attempt === null;
    update(attempt ? takeOver(attempt) : { loadError: isFirst ? loadErrorKey(fetchFailure) : null });
    if (attempt && isFirst) carryOn(state);
    return attempt;
  }

  /** Asks the gateway, where it may be further than the app knows, before the learner is told anything. */
  async function recover(failure: unknown, { operation, sectionKey, choice }: UnderWay): Promise<ExamAttempt | null> {
    logFailure('exam.submit', failure);
    // A choice is also refused because an earlier one got through.
    const attempt = leavesDoubt(failure) || wasSubmittedBefore(failure) || choice ? await fetchAttempt() : null;
    if (openKeyOf(state.stage) === sectionKey) {
      failedChoice = choice;
      // Taking over the attempt ends the error, if the work turns out to be done.
      state = { ...state, ...errorOf(failure), failed: operation };
    }
    return attempt;
  }

  /** Never fails. Does nothing while the same operation runs, or for a section that has closed meanwhile. */
  async function run(
    operation: Operation,
    sectionKey: string | null,
    call: () => Promise<ExamAttempt>,
    choice?: Choice,
  ) {
    if (running.has(operation) || !isSameSession() || openKeyOf(state.stage) !== sectionKey) return;
    const mine = running.add(operation);
    update({ busy: BUSY[operation], ...NO_ERROR });
    const request = { operation, sectionKey, choice, answer: call() };
    underWay.set(attemptId, request);
    let attempt: ExamAttempt | null;
    try {
      attempt = await request.answer;
      // It was closed as the learner asked, whatever became of its draft.
      const closed = attempt.sections.find(({ key, status }) => key === sectionKey && status === 'done');
      if (closed && operation !== 'choice' && isSameSession()) clearDrafts(attemptId, [closed.key]);
      if (mine === running) newestAnswer = ++requests;
    } catch (failure) {
      attempt = await recover(failure, request);
    }
    if (underWay.get(attemptId) === request) underWay.delete(attemptId);
    mine.delete(operation);
    // The screen has moved on meanwhile, and this answer would take it back.
    if (mine !== running && attempt?.status !== 'finished') return;
    const other = [...running].at(-1);
    update({ busy: other ? BUSY[other] : null, ...(attempt && takeOver(attempt)) });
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
      reload,
      /** Reloads the attempt, and answers a section as the gateway has it now, or null. */
      lookAt: async (sectionKey: string) => (await reload())?.sections.find(({ key }) => key === sectionKey) ?? null,
      submitAnswers: (sectionKey: string, answers: Answers) =>
        run('answers', sectionKey, () => submissions.sendAnswers(sectionKey, answers)),
      submitWriting: (section: WritingSection, texts: Texts) =>
        run('grade', section.key, () => submissions.handInTasks(section, texts)),
      saveChoice: (sectionKey: string, group: string, pick: string) =>
        run('choice', sectionKey, () => services.exam.saveChoice(exam, attemptId, sectionKey, group, pick), {
          group,
          pick,
        }),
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
    void startTurns.load(operations.reload);
  }, [operations]);

  useEffect(() => {
    if (kind === 'finish') void operations.finish();
    if (kind !== 'done') return;
    // Here and not when the answer comes: by now the last section has closed, and written what it had to.
    clearDrafts(attemptId, getState().attempt?.sections.map(({ key }) => key) ?? []);
  }, [kind, attemptId, operations, getState]);

  return { ...state, ...operations };
}
