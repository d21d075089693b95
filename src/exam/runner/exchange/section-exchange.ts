import { createListeners } from '@/core/listeners';
import { isAppActive, onAppStateChange } from '@/platform/app-state';
import { gatewayNow, services } from '@/services';
import type { DraftUpdate, ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import { differences } from '../../kit/question/attempt-answers';
import { sectionQueue } from '../../kit/queues';
import { noteAnswerTime } from '../clocks/answer-time';
import {
  type KeptDraft,
  loadActive,
  loadDraft,
  type SectionDraft,
  saveActive,
  saveDraft,
  savedTime,
} from '../drafts/exam-drafts';
import { disputed, heldIn, pickDraft, unsentOf } from '../drafts/pick-draft';

const SEND_DELAY_MS = 3000;
const AUTOSAVE_MS = 10_000;
const RETRY_MS = 30_000;
const ACTIVE_STEP_SECONDS = 15;
/** What the gateway said a moment ago still holds. */
const FRESH_MS = 2000;
export const ASK_AGAIN_MS = 3000;

type Work = Pick<DraftUpdate, 'answers' | 'flagged' | 'texts' | 'cursor'>;

type ExchangeState = {
  /** As the gateway sent it last. */
  section: ExamSection;
  /** What the learner has now, with what the gateway last confirmed and what was handed in without an answer. */
  draft: KeptDraft;
  /** The device had no room for it. */
  isDeviceFull: boolean;
  /** The questions, or tasks, that another device had changed too. */
  disputed: readonly string[];
  /** The texts taken from another device, by task, and when. */
  takenAt: Readonly<Record<string, number>>;
};

type ExchangeOptions = {
  exam: string;
  attemptId: string;
  section: ExamSection;
  /** Has the whole screen follow the attempt as the gateway has it now, this section included. */
  read: () => Promise<ExamAttempt>;
  /** False once the attempt has gone on, or the learner has signed out. */
  isOpen: () => boolean;
  /** The learner has closed the screen. What they do on their return is another visit's to keep. */
  isLeft: () => boolean;
};

/**
 * Knows of one open section what the gateway last confirmed, what the learner has now, and what was sent without an
 * answer. Every change is on the device at once, and at the gateway a little later. What ends the section, and what is
 * said in it, goes out beside it: see `createHandIn` and `createTakeExchange`.
 */
export function createSectionExchange({ exam, attemptId, section, read, isOpen, isLeft }: ExchangeOptions) {
  const { key } = section;
  const { subscribe, notify } = createListeners();

  const stored = loadDraft(attemptId, key);
  const initial = pickDraft(stored, heldIn(section));
  const initialUsed = Math.max(section.activeS, loadActive(attemptId, key));

  let state: ExchangeState = {
    section,
    draft: initial,
    isDeviceFull: false,
    disputed: disputed(stored, heldIn(section)),
    takenAt: {},
  };
  let heardAt = Date.now();
  let due: ReturnType<typeof setTimeout> | undefined;

  function update(change: Partial<ExchangeState>) {
    state = { ...state, ...change };
    notify();
  }

  function keep(change: KeptDraft) {
    const draft = { ...state.draft, ...change };
    // Another visit may have gone on with it.
    const isMine = !isLeft() || loadDraft(attemptId, key).savedAt === state.draft.savedAt;
    update({ draft, isDeviceFull: isOpen() && isMine && !saveDraft(attemptId, key, draft) });
  }

  /** The learner's work together with what was done elsewhere. */
  function merged(other: SectionDraft) {
    const draft = pickDraft(state.draft, other);
    const taken = differences(draft.texts ?? {}, state.draft.texts ?? {});
    return {
      draft,
      // The note stays: the learner may be looking at the keyboard, and the next exchange is never far.
      disputed: [...new Set([...state.disputed, ...disputed(state.draft, other)])],
      takenAt: { ...state.takenAt, ...Object.fromEntries(taken.map((task) => [task, Date.now()])) },
    };
  }

  /** For each record of the section that the gateway sends. */
  function follow(fresh: ExamSection) {
    heardAt = Date.now();
    update({ section: fresh, ...merged(heldIn(fresh)) });
  }

  /** A browser's other tab keeps its work in the same place, and may have been closed before it could send it. */
  function takeFromOtherTab() {
    const { held } = state.draft;
    const other = loadDraft(attemptId, key);
    if (savedTime(other) <= savedTime(state.draft)) return;
    const change = merged(other);
    update({ ...change, draft: { ...change.draft, held } });
  }

  const unsent = () => (isOpen() ? unsentOf(state.draft, loadActive(attemptId, key)) : null);

  async function saveUnsent() {
    const work = unsent();
    if (!work) return;
    const { savedAt } = work;
    if (savedAt) keep({ sent: work });
    const answer = await noteAnswerTime(services.exam.saveDraft(exam, attemptId, key, work));
    if (answer?.saved !== false)
      keep({ held: { ...state.draft.held, ...work }, ...(savedAt && { sent: { savedAt } }) });
    else await read().then(tryAgainLater);
    heardAt = Date.now();
  }

  function waitFor(delayMs: number) {
    clearTimeout(due);
    due = setTimeout(flush, delayMs);
  }

  function tryAgainLater() {
    if (!isLeft()) waitFor(RETRY_MS);
  }

  /** Learns what the gateway has, unless it has just been heard of. */
  async function hearNews(isNewsWanted = true) {
    if (isNewsWanted || Math.abs(Date.now() - heardAt) >= FRESH_MS) await read();
  }

  /** Saves what the gateway turns out not to have. Fails only if it can't be asked. */
  const readAndSave = (isNewsWanted = true) =>
    sectionQueue.send(async () => {
      // Also on leaving: the learner may be going to and fro between two devices.
      await hearNews(isNewsWanted);
      await saveUnsent().catch(tryAgainLater);
    });

  function flush() {
    clearTimeout(due);
    due = undefined;
    if (unsent()) readAndSave(false).catch(tryAgainLater);
  }

  function askForSend(delayMs: number) {
    // In the background a timer may never fire.
    if (isLeft() || !isAppActive()) flush();
    else if (due === undefined) waitFor(delayMs);
  }

  function change(work: Work, delayMs: number) {
    const { draft } = state;
    const savedAt = new Date(Math.max(gatewayNow(), savedTime(draft) + 1)).toISOString();
    const { answers, texts } = { ...draft, ...work };
    const changed = [
      ...differences(answers ?? {}, draft.answers ?? {}),
      ...differences(texts ?? {}, draft.texts ?? {}),
    ];
    const changedAt = { ...draft.changedAt, ...Object.fromEntries(changed.map((name) => [name, savedAt])) };
    keep({ ...work, savedAt, changedAt });
    askForSend(state.isDeviceFull ? SEND_DELAY_MS : delayMs);
  }

  return {
    initial,
    subscribe,
    getState: () => state,
    /** The newest work, which may not be drawn yet. */
    latest: () => state.draft,
    follow,
    readAndSave,
    hearNews,
    isOpen,
    keep,
    save: (work: Work) => change(work, SEND_DELAY_MS),
    /** Like `save`, for a change at every keystroke: the gateway hears of it less often. */
    saveTyped: (work: Work) => change(work, AUTOSAVE_MS),
    used: {
      initial: initialUsed,
      report(seconds: number) {
        // The clock's last report may come after a session's end, and belongs to drafts that wait for the next sign-in.
        if (isOpen() || loadActive(attemptId, key) > 0) saveActive(attemptId, key, seconds);
        const isUnwatched = isLeft() || !isAppActive();
        const told = Math.max(initialUsed, state.draft.held?.activeS ?? 0);
        if (isUnwatched || seconds - told >= ACTIVE_STEP_SECONDS) askForSend(SEND_DELAY_MS);
      },
    },
    /** The newest work is another device's, where the learner may still be at it. */
    isInUseElsewhere() {
      const { held = {}, sent = {} } = state.draft;
      const isNewest = savedTime(held) >= savedTime(state.draft);
      const agoMs = gatewayNow() - savedTime(held);
      // A device whose clock runs ahead isn't at it for an hour.
      return isNewest && savedTime(held) !== savedTime(sent) && Math.abs(agoMs) < 2 * AUTOSAVE_MS;
    },
    /** Returns the function that ends the visit. */
    open() {
      if (unsent()?.savedAt) askForSend(SEND_DELAY_MS);
      const unsubscribe = onAppStateChange(() => {
        if (isAppActive()) takeFromOtherTab();
        else flush();
      });
      return () => {
        unsubscribe();
        flush();
      };
    },
  };
}

export type SectionExchange = ReturnType<typeof createSectionExchange>;
