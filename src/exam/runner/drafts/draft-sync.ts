import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { isAppActive, onAppStateChange } from '@/platform/app-state';
import { gatewayNow, services } from '@/services';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { currentSession } from '@/shell/session-end';
import { timed } from '../clocks/answer-time';
import type { SectionProps } from '../section-props';
import {
  loadActive,
  loadDraft,
  pickDraft,
  type SectionDraft,
  type ServerDraft,
  saveActive,
  saveDraft,
  savedTime,
} from './exam-drafts';

const SEND_DELAY_MS = 3000;
const AUTOSAVE_MS = 10_000;
const RETRY_MS = 30_000;
const ACTIVE_STEP_SECONDS = 15;

type DraftedSection = Pick<ExamSection, 'key' | 'draft' | 'activeS'>;
type Change = Pick<SectionDraft, 'answers' | 'flagged' | 'texts' | 'cursor'>;

/**
 * Owns the work of one open section: every change is on the device at once, and at the gateway a little later. `askHeld`
 * answers the draft that the gateway has now.
 */
export function createDraftSync(
  exam: string,
  attemptId: string,
  section: DraftedSection,
  askHeld: () => Promise<ServerDraft | null> = async () => null,
) {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();

  const local = loadDraft(attemptId, section.key);
  const initial = pickDraft(local, section.draft);
  const initialUsed = Math.max(section.activeS, loadActive(attemptId, section.key));

  let latest = initial;
  let pending: SectionDraft = {};
  /** Typed since the last flush. It stays out of `pending`, or a running send would chase every keystroke. */
  let hasTyped = false;
  let passedOnSeconds = initialUsed;
  let due: ReturnType<typeof setTimeout> | undefined;
  let isSending = false;
  let isClosed = false;
  let isRefused = false;

  const hasPending = () => Object.keys(pending).length > 0;
  const isUnwatched = () => isClosed || !isAppActive();

  function clearDue() {
    clearTimeout(due);
    due = undefined;
  }

  function askForSend(delayMs: number) {
    // In the background a timer may never fire.
    if (isUnwatched()) flush();
    else due ??= setTimeout(flush, delayMs);
  }

  async function send() {
    isSending = true;
    while (hasPending() && isSameSession()) {
      const patch = pending;
      pending = {};
      try {
        await timed(services.exam.saveDraft(exam, attemptId, section.key, patch));
      } catch {
        pending = { ...patch, ...pending };
        clearDue();
        if (!isClosed) due = setTimeout(() => void retry(), RETRY_MS);
        break;
      }
    }
    isSending = false;
  }

  /** Keeps what is still unsent from replacing another device's later work. */
  function giveWay() {
    clearDue();
    hasTyped = false;
    pending = {};
  }

  /** While nothing could be sent the learner may have gone on elsewhere, and the gateway keeps whatever comes last. */
  async function retry() {
    if (isOvertaken(await askHeld())) giveWay();
    else flush();
  }

  function flush() {
    clearDue();
    if (hasTyped) pending = { ...pending, ...latest };
    hasTyped = false;
    if (!isSending) void send();
  }

  function store(change: Change) {
    // Later than the draft that it replaces, even if that one came from a phone whose clock ran ahead.
    const savedAt = new Date(Math.max(gatewayNow(), savedTime(latest) + 1)).toISOString();
    latest = { ...latest, ...change, savedAt };
    if (isSameSession()) isRefused = !saveDraft(attemptId, section.key, latest);
    notify();
  }

  /** When the newest work that is stored here was saved, in milliseconds. In a browser, another tab may have done it. */
  const storedSave = () => savedTime(loadDraft(attemptId, section.key));

  /** Whether another device or tab has saved later work, which the next change here would replace. */
  const isOvertaken = (held: ServerDraft | null) => Math.max(savedTime(held), storedSave()) > savedTime(latest);

  function save(change: Change) {
    store(change);
    pending = { ...pending, ...latest };
    askForSend(SEND_DELAY_MS);
  }

  function report(seconds: number) {
    // The clock's last report comes after a session's end. It belongs to drafts that wait for the next sign-in only.
    if (isSameSession() || loadActive(attemptId, section.key) > 0) saveActive(attemptId, section.key, seconds);
    pending = { ...pending, activeS: seconds };
    if (!isUnwatched() && seconds - passedOnSeconds < ACTIVE_STEP_SECONDS) return;
    passedOnSeconds = seconds;
    askForSend(SEND_DELAY_MS);
  }

  return {
    initial,
    /** The newest work, which may not be drawn yet. */
    latest: () => latest,
    storedSave,
    isOvertaken,
    /** The device had no room for the newest work. */
    isRefused: () => isRefused,
    subscribe,
    save,
    /** Like `save`, for a change at every keystroke: the gateway hears of it less often. */
    saveTyped(change: Change) {
      store(change);
      hasTyped = true;
      askForSend(isRefused ? SEND_DELAY_MS : AUTOSAVE_MS);
    },
    flush,
    giveWay,
    used: { initial: initialUsed, report },
    /** Returns the function that closes the section. */
    open() {
      isClosed = false;
      if (savedTime(local) > savedTime(section.draft)) {
        pending = { ...latest, ...pending };
        askForSend(SEND_DELAY_MS);
      }
      const unsubscribe = onAppStateChange(() => {
        if (!isAppActive()) flush();
      });
      return () => {
        unsubscribe();
        isClosed = true;
        flush();
      };
    },
  };
}

export type DraftSync = ReturnType<typeof createDraftSync>;

type DraftedProps = Omit<SectionProps<DraftedSection>, 'onExit'>;

export function useSectionDraft({ exam, attempt, section, runner, onOvertaken }: DraftedProps): DraftSync {
  const [draft] = useState(() => {
    const askHeld = async () => (await runner.lookAt(section.key))?.draft ?? null;
    return createDraftSync(exam, attempt.id, section, askHeld);
  });
  useEffect(() => draft.open(), [draft]);

  const tell = useEffectEvent(onOvertaken);
  useEffect(() => {
    if (!draft.isOvertaken(section.draft)) return;
    draft.giveWay();
    tell();
  }, [draft, section]);
  return draft;
}

/** Redraws only when what `read` takes from the work changes. It must hand out a stored or a plain value. */
export function useDrafted<Value>(draft: DraftSync, read: (work: SectionDraft) => Value): Value {
  return useSyncExternalStore(draft.subscribe, () => read(draft.latest()));
}
