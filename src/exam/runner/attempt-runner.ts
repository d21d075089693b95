import { useEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { wait } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode, leavesDoubt, ServiceError } from '@/services/errors';
import { isGatewayTimeSure } from '@/services/gateway-clock';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import { loadErrorKey } from '../exam-error';
import { type AttemptStage, stageOf } from '../kit/question/attempt-answers';
import { sectionQueue, startQueue } from '../kit/queues';
import { type AttemptErrorKey, attemptErrorKey } from './attempt-error';
import { noteAnswerTime, sendingLeadMs } from './clocks/answer-time';
import { secondsLeft } from './clocks/deadline';
import { isPausable } from './clocks/section-clock';
import { clearDrafts } from './drafts/exam-drafts';
import { createHandIn, type HandIn, untilGraded, wasSubmittedBefore } from './exchange/hand-in';
import { ASK_AGAIN_MS, createSectionExchange, type SectionExchange } from './exchange/section-exchange';
import { type MissedWork, missedWorkOf } from './missed/missed-work';
import { runsUnseen } from './starting/progress';

const BUSY = { choice: 'saving', answers: 'saving', grade: 'grading', finish: 'finishing' } as const;
type Operation = keyof typeof BUSY;
const OPERATIONS = Object.keys(BUSY) as Operation[];

/** What fails so often although the gateway answers is left to the learner. */
const MOST_SUBMISSIONS = 4;

type Choice = { group: string; pick: string };

/** By attempt, section and operation. The next visit waits for the same answer. */
const requests = createUnderWay<ExamAttempt, Choice | undefined>();

type RunnerState = {
  attempt: ExamAttempt | null;
  stage: AttemptStage | null;
  /** The work on the open section. */
  exchange: SectionExchange | null;
  handIn: HandIn | null;
  /** The learner is told of it before the attempt goes on. */
  missed: MissedWork | null;
  /** The attempt had run unseen when it was opened, and the learner hasn't chosen yet to go on with it. */
  isUnseen: boolean;
  loadError: ReturnType<typeof loadErrorKey> | null;
  busy: (typeof BUSY)[Operation] | null;
  /** Since when the learner waits for the grader, by `performance.now()`. */
  waitsSince: number | null;
  error: AttemptErrorKey | 'exam.attempt.otherChoice' | null;
  /** The operation that `error` belongs to, and what was chosen if it was a choice. */
  failed: Operation | null;
  choice: Choice | null;
  /** The writing task that the gateway found too short. */
  errorTask: string | null;
};

const NO_ERROR = { error: null, failed: null, choice: null, errorTask: null };

const openKeyOf = (stage: AttemptStage | null) => (stage?.kind === 'section' ? stage.section.key : null);

/** An attempt only goes forward, so an answer that is behind was late. */
const stepOf = ({ status, sections }: ExamAttempt) =>
  status === 'finished' ? sections.length + 1 : sections.filter((section) => section.status === 'done').length;

/** What the gateway holds as chosen in a group of the open section. */
function chosenIn(attempt: ExamAttempt | null, group: string) {
  const stage = attempt && stageOf(attempt);
  const section = stage?.kind === 'section' ? stage.section : null;
  if (section?.skill === 'writing') return section.choices?.find((one) => one.group === group)?.chosen;
  return section?.skill === 'speaking' ? section.parts.find(({ id }) => id === group)?.choice?.chosen : null;
}

/** What to tell of a choice in doubt, now that the gateway holds one for its group. */
function errorOfChoice(attempt: ExamAttempt | null, choice: Choice | null | undefined): Partial<RunnerState> {
  const chosen = choice && chosenIn(attempt, choice.group);
  if (!chosen) return {};
  return chosen === choice.pick ? NO_ERROR : { error: 'exam.attempt.otherChoice' };
}

/** Of a section whose clock has run out. Its deadline may have been another than the clock believed. */
function secondsAfterAll(stage: AttemptStage | null): number {
  if (stage?.kind !== 'section' || isPausable(stage.section)) return 0;
  const { section } = stage;
  return secondsLeft(section.deadlineAt, gatewayNow() + sendingLeadMs(true)) ?? Number.POSITIVE_INFINITY;
}

/** Holds one attempt and does everything that changes it. Where it stands is always what the gateway said last. */
function createAttemptRunner(exam: string, attemptId: string) {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();

  let state: RunnerState = {
    attempt: null,
    stage: null,
    exchange: null,
    handIn: null,
    missed: null,
    isUnseen: false,
    loadError: null,
    busy: null,
    waitsSince: null,
    ...NO_ERROR,
  };
  let isLeft = false;

  const keyOf = (operation: Operation) => `${attemptId} ${openKeyOf(state.stage)} ${operation}`;

  function update(change: Partial<RunnerState>) {
    if (!isSameSession()) return;
    state = { ...state, ...change };
    const running = OPERATIONS.findLast((operation) => requests.find(keyOf(operation)));
    const busy = running ? BUSY[running] : null;
    const isWaiting =
      busy === 'grading' || (state.stage?.kind === 'finish' && !state.error && !state.missed && !state.isUnseen);
    // An earlier visit may have sent it.
    const sentAt = (running && requests.find(keyOf(running))?.since) ?? performance.now();
    state = { ...state, busy, waitsSince: isWaiting ? (state.waitsSince ?? sentAt) : null };
    notify();
  }

  function takeOver(attempt: ExamAttempt) {
    if (state.attempt && stepOf(attempt) < stepOf(state.attempt)) return;
    if (!state.attempt) update({ isUnseen: runsUnseen(attempt) });
    const stage = stageOf(attempt);
    const isSameStage = state.attempt !== null && openKeyOf(stage) === openKeyOf(state.stage);
    const missed = missedWorkOf(attempt);
    if (isSameStage) {
      update({ attempt, stage, missed, ...errorOfChoice(attempt, state.choice) });
      if (stage.kind === 'section') state.exchange?.follow(stage.section);
      return;
    }
    const { section } = stage.kind === 'section' ? stage : { section: null };
    const isOpen = () => isSameSession() && openKeyOf(state.stage) === section?.key;
    const exchange = section && createSectionExchange({ exam, attemptId, section, read, isOpen, isLeft: () => isLeft });
    const handIn = exchange && createHandIn({ exam, attemptId, exchange, read });
    // An error belongs to the section in which it happened.
    update({ attempt, stage, exchange, handIn, missed, ...NO_ERROR });
  }

  async function read(): Promise<ExamAttempt> {
    const attempt = await noteAnswerTime(services.exam.attempt(exam, attemptId));
    takeOver(attempt);
    return attempt;
  }

  /** On the open section everything is exchanged; otherwise the attempt is only read. */
  async function ask() {
    await (state.exchange?.readAndSave() ?? sectionQueue.load(read));
  }

  /** Asks the gateway, where it may be further than the app knows, before anybody is told of a failure. */
  async function settled(request: Promise<ExamAttempt>, choice?: Choice): Promise<ExamAttempt> {
    const { attempt: before } = state;
    try {
      return await request;
    } catch (failure) {
      logFailure('exam.submit', failure);
      // A choice is also refused because an earlier one got through.
      if (leavesDoubt(failure) || wasSubmittedBefore(failure) || choice) await ask().catch(() => undefined);
      const { attempt } = state;
      const isChosen = choice && chosenIn(attempt, choice.group) === choice.pick;
      if (attempt && before && (isChosen || stepOf(attempt) > stepOf(before))) return attempt;
      throw failure;
    }
  }

  function tell(operation: Operation, failure: unknown, choice?: Choice) {
    const task = hasCode(failure, 'too_short') ? failure.params['task_id'] : null;
    update({
      error: attemptErrorKey(failure),
      errorTask: typeof task === 'string' ? task : null,
      failed: operation,
      choice: choice ?? null,
      ...errorOfChoice(state.attempt, choice),
    });
  }

  async function awaitAnswer(operation: Operation, answer: Promise<ExamAttempt>, choice?: Choice) {
    const { stage } = state;
    update(NO_ERROR);
    try {
      takeOver(await answer);
      update({});
    } catch (failure) {
      if (openKeyOf(state.stage) === openKeyOf(stage)) tell(operation, failure, choice);
    }
  }

  async function finishAttempt(): Promise<ExamAttempt> {
    const attempt = await services.exam.finish(exam, attemptId);
    if (attempt.status === 'open') throw new ServiceError('grading_in_progress');
    return attempt;
  }

  const isUnfinished = () => isSameSession() && state.attempt?.status === 'open';

  type Call = () => Promise<ExamAttempt>;

  /** Never fails. Does nothing for a section that has closed meanwhile; what is under way already isn't begun again. */
  async function run(operation: Operation, sectionKey: string | null, call: Call, choice?: Choice) {
    if (!isSameSession() || openKeyOf(state.stage) !== sectionKey) return;
    const begin = () => settled(call(), choice);
    await awaitAnswer(operation, requests.join(keyOf(operation), begin, choice), choice);
  }

  const submit = {
    answers: (sectionKey: string) => run('answers', sectionKey, () => state.handIn?.answers() ?? read()),
    grade: (sectionKey: string) => run('grade', sectionKey, () => state.handIn?.grade() ?? read()),
  };

  /** Goes on with what an earlier visit began, also one before the app was closed. */
  function carryOn({ stage, handIn }: RunnerState) {
    for (const operation of OPERATIONS) {
      const sent = requests.find(keyOf(operation));
      if (sent) void awaitAnswer(operation, sent.answer, sent.content);
    }
    if (stage?.kind === 'section' && handIn?.isWithGrader()) void submit.grade(stage.section.key);
  }

  async function reload() {
    const isFirst = state.attempt === null;
    update({ loadError: null });
    try {
      await ask();
      if (isFirst) carryOn(state);
    } catch (failure) {
      if (isFirst) update({ loadError: loadErrorKey(failure) });
    }
  }

  /**
   * From the end of a section's time until the gateway has closed it. A clock can be wrong, and another device may have
   * gone on with the section, so nothing is handed in before the gateway has been asked. `isComplete` is false while
   * something that belongs to the section is still to arrive.
   */
  async function seeToEnd(sectionKey: string, operation: keyof typeof submit, isComplete = () => true) {
    const isHere = () => !isLeft && isSameSession() && openKeyOf(state.stage) === sectionKey;
    for (let submissions = 0; isHere(); await wait(ASK_AGAIN_MS)) {
      try {
        await read();
        const seconds = secondsAfterAll(state.stage);
        // The clock goes on, and will run out again.
        if (1000 * seconds > ASK_AGAIN_MS) return;
        if (seconds > 0 || !isGatewayTimeSure()) continue;
      } catch (failure) {
        if (isComplete() && isHere() && !state.busy && !state.error) tell(operation, failure);
        continue;
      }
      const hasFailed = state.failed === operation && state.error !== 'exam.errors.tooShort';
      const isDue = submissions === 0 || (hasFailed && submissions < MOST_SUBMISSIONS);
      if (isDue && isComplete() && isHere() && !state.busy && !state.exchange?.isInUseElsewhere()) {
        submissions += 1;
        void submit[operation](sectionKey);
      }
      // Until the work has arrived, its draft may be all that counts.
      await state.exchange?.readAndSave(false).catch(() => null);
    }
  }

  const finish = () =>
    run('finish', openKeyOf(state.stage), () =>
      untilGraded(finishAttempt, () => ask().then(isUnfinished, isUnfinished)),
    );

  /** What is told as a failure may be a grader behind a proxy that gave up, so its end is waited for all the same. */
  async function seeToResult() {
    await finish();
    for (; !isLeft && isSameSession() && state.stage?.kind === 'finish'; await wait(ASK_AGAIN_MS)) {
      if (state.error) await read().catch(() => null);
    }
  }

  return {
    subscribe,
    getState: () => state,
    /** Returns the function that ends the visit. */
    open() {
      isLeft = false;
      void startQueue.load(reload);
      return () => {
        isLeft = true;
      };
    },
    operations: {
      reload,
      submitAnswers: submit.answers,
      submitWriting: submit.grade,
      /** For a task that the gateway would refuse, before the grader is kept busy with the others. */
      refuseBlank: (taskId: string) => tell('grade', new ServiceError('too_short', undefined, { task_id: taskId })),
      saveChoice: (sectionKey: string, group: string, pick: string) =>
        run(
          'choice',
          sectionKey,
          () => sectionQueue.send(() => services.exam.saveChoice(exam, attemptId, sectionKey, group, pick)),
          { group, pick },
        ),
      gradeSpeaking: submit.grade,
      seeToEnd,
      finish,
      seeToResult,
      goOnUnseen: () => update({ isUnseen: false }),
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
  const [{ subscribe, getState, open, operations }] = useState(() => createAttemptRunner(exam, attemptId));
  const state = useSyncExternalStore(subscribe, getState);
  const kind = state.missed || state.isUnseen ? undefined : state.stage?.kind;

  useEffect(() => open(), [open]);

  useEffect(() => {
    if (kind === 'finish') void operations.seeToResult();
    if (kind !== 'done') return;
    // Here and not when the answer comes: by now the last section has closed, and written what it had to.
    clearDrafts(attemptId, getState().attempt?.sections.map(({ key }) => key) ?? []);
  }, [kind, attemptId, operations, getState]);

  return { ...state, ...operations };
}
