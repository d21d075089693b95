import { createListeners } from '@/core/listeners';
import type { ListenCursor } from '@/services/http/exam/exam-section.records';
import { existingCursor, firstCursor, firstOfPart, type LineCounts, nextCursor } from './listen-cursor';

/** A shorter gap between two lines isn't worth a word. */
const SAY_LOADING_MS = 1500;
const GIVE_UP_MS = 40_000;
const TRIES = 2;

type ListenStatus = 'idle' | 'loading' | 'playing' | 'failed' | 'done';
/** `pass` counts the hearings of the current part. */
type ListenState = { cursor: ListenCursor | null; status: ListenStatus; pass: number };

/** Succeeds when the line was heard to its end. It gives the line up once `isActive` turns false. */
export type PlayLine = (cursor: ListenCursor, isActive: () => boolean, onSound: () => void) => Promise<void>;

type ListenPlayerOptions = {
  parts: LineCounts;
  /** Null when everything was played, absent when nothing was. */
  saved?: ListenCursor | null;
  plays?: number;
  playLine: PlayLine;
  /** Told of every step forward, not of the step back to hear a part again. */
  onCursor: (cursor: ListenCursor | null) => void;
  stop: () => void;
  /** Whether there is a connection at all. Without one it isn't the line's fault. */
  isOnline: () => Promise<boolean>;
};

/** Plays the lines of a section as an exam does: in order, each part `plays` times, with no way back or ahead. */
export function createListenPlayer({
  parts,
  saved,
  plays = 1,
  playLine,
  onCursor,
  stop,
  isOnline,
}: ListenPlayerOptions) {
  const { subscribe, notify } = createListeners();
  let state: ListenState = {
    cursor: saved === undefined ? firstCursor(parts) : saved && existingCursor(parts, saved),
    status: saved === null ? 'done' : 'idle',
    pass: 1,
  };
  let generation = 0;
  let timers: ReturnType<typeof setTimeout>[] = [];
  let isWaiting = false;
  let isUnseen = false;
  /** The line that the learner was told of last. */
  let failed: ListenCursor | null = null;

  function update(change: Partial<ListenState>) {
    state = { ...state, ...change };
    notify();
  }

  function setWaiting(waits: boolean) {
    isWaiting = waits;
    for (const timer of timers) clearTimeout(timer);
    if (!isWaiting || isUnseen) return;
    timers = [setTimeout(() => update({ status: 'loading' }), SAY_LOADING_MS), setTimeout(giveUp, GIVE_UP_MS)];
  }

  /** Whatever the run does later counts for nothing, and none of its timers fires. */
  function endRun() {
    generation += 1;
    setWaiting(false);
  }

  function giveUp() {
    endRun();
    stop();
    void fail();
  }

  async function hear(cursor: ListenCursor, isActive: () => boolean): Promise<boolean> {
    const onSound = () => {
      if (!isActive()) return;
      setWaiting(false);
      update({ status: 'playing' });
    };
    for (let tries = 0; tries < TRIES && isActive(); tries += 1) {
      // One wait covers both tries, unless the first one had begun to sound.
      if (!isWaiting) setWaiting(true);
      try {
        await playLine(cursor, isActive, onSound);
        return true;
      } catch {
        // Tried again, or told by the status.
      }
    }
    return false;
  }

  function moveOn(from: ListenCursor) {
    const next = nextCursor(parts, from);
    const isEndOfPart = next?.part !== from.part;
    if (isEndOfPart && state.pass < plays) return update({ cursor: firstOfPart(from.part), pass: state.pass + 1 });
    update(next ? { cursor: next, pass: isEndOfPart ? 1 : state.pass } : { cursor: null, status: 'done' });
    onCursor(next);
  }

  /** A line that fails again when the learner goes on is left out, or nothing after it would ever be heard. */
  async function fail() {
    const mine = generation;
    const { cursor } = state;
    const isLeftOut = cursor !== null && cursor === failed && (await isOnline());
    if (mine !== generation) return;
    failed = cursor;
    if (!isLeftOut) return update({ status: 'failed' });
    moveOn(cursor);
    play();
  }

  function play() {
    if (state.cursor) void run();
  }

  async function run() {
    endRun();
    const mine = generation;
    const isActive = () => mine === generation;
    update({ status: 'loading' });
    while (state.cursor && isActive()) {
      const { cursor } = state;
      const wasHeard = await hear(cursor, isActive);
      if (!isActive()) return;
      setWaiting(false);
      if (!wasHeard) return fail();
      moveOn(cursor);
    }
  }

  return {
    subscribe,
    getState: () => state,
    play,
    /** On to where another device has got. */
    skipTo(cursor: ListenCursor | null | undefined) {
      if (cursor === undefined || cursor === state.cursor) return;
      endRun();
      stop();
      update({ cursor: cursor && existingCursor(parts, cursor), status: cursor ? 'idle' : 'done', pass: 1 });
    },
    /** No sound begins while the app is away or under a notice, so the wait for one starts anew at the return. */
    setSeen(isSeen: boolean) {
      isUnseen = !isSeen;
      setWaiting(isWaiting);
    },
    /** The line that is cut stays the next one. */
    halt() {
      if (state.status !== 'playing' && state.status !== 'loading') return;
      endRun();
      stop();
      update({ status: 'idle' });
    },
  };
}
