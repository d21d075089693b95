import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { wait } from '@/core/wait';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf, isWorthResending, type ServiceErrorCode } from '@/services/errors';
import type { Take } from '@/sound/device.types';

export type TakeKind = 'read' | 'answer';

type PlacementEntry = {
  /** A "failed" take can be sent again; a "rejected" one was of no use to the gateway and has to be recorded anew. */
  status: 'sending' | 'saved' | 'failed' | 'rejected';
  /** Why it "failed". */
  error?: unknown;
  kind: TakeKind;
  /** Missing where the gateway is only known to hold an answer. */
  take?: Take;
  /** A later recording of the same item has a higher number. */
  seq: number;
};
export type PlacementEntries = ReadonlyMap<string, PlacementEntry>;

/** The gateway's offer to stop a test that is too hard. It is made once in a run. */
type EarlyExit = 'none' | 'raised' | 'shown';

/** It is the take that is at fault, and not the way there. */
const UNUSABLE: readonly ServiceErrorCode[] = ['validation_error', 'too_short', 'turn_too_long'];
const codeOf = (error: unknown) => errorCodeOf(error) ?? 'network';

/** Lets so many tasks run at once, first come first served. */
function createSlots(count: number) {
  let free = count;
  const waiting: (() => void)[] = [];
  return async (task: () => Promise<void>) => {
    if (free > 0) free -= 1;
    else await new Promise<void>((wake) => waiting.push(wake));
    try {
      await task();
    } finally {
      // Handed straight on: were it free for a moment, a newcomer could take it as well.
      const next = waiting.shift();
      if (next) next();
      else free += 1;
    }
  };
}

/** What has been answered in one run of the test. Takes are uploaded while the learner goes on. */
export function createPlacementQueue({ concurrency = 2, retryDelayMs = 1500 } = {}) {
  let entries: PlacementEntries = new Map();
  let exit: EarlyExit = 'none';
  let isForgotten = false;
  let lastSeq = 0;
  let inSlot = createSlots(concurrency);
  const { subscribe, notify } = createListeners();

  function put(id: string, entry: PlacementEntry) {
    entries = new Map(entries).set(id, entry);
    notify();
  }

  function setExit(next: EarlyExit) {
    exit = next;
    notify();
  }

  function noteForgotten() {
    isForgotten = true;
    notify();
  }

  async function send(id: string, entry: PlacementEntry & { take: Take }, isResent: boolean) {
    const isCurrent = () => entries.get(id)?.seq === entry.seq;
    const upload = async () => {
      if (!isCurrent()) return;
      if (entry.kind === 'answer') return services.placement.submitAnswer(id, entry.take);
      const { earlyExit } = await services.placement.submitRead(id, entry.take);
      if (earlyExit && isCurrent() && exit === 'none') setExit('raised');
    };
    try {
      await inSlot(upload).catch(async (error: unknown) => {
        // An item has one answer on the gateway, so a take that arrives twice counts once.
        if (!isCurrent() || !isWorthResending(error)) throw error;
        await wait(retryDelayMs);
        if (isCurrent()) await inSlot(upload);
      });
      if (isCurrent()) put(id, { ...entry, status: 'saved' });
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('placement.submit', error, entry.take);
      const code = codeOf(error);
      const isUnknown = code === 'not_found';
      const isRefused = isUnknown || code === 'audio_quality' || (isResent && UNUSABLE.includes(code));
      put(id, isRefused ? { ...entry, status: 'rejected' } : { ...entry, status: 'failed', error });
      if (isUnknown) noteForgotten();
    }
  }

  function enter(id: string, take: Take, kind: TakeKind, isResent: boolean) {
    lastSeq += 1;
    const entry = { status: 'sending', kind, take, seq: lastSeq } as const;
    put(id, entry);
    void send(id, entry, isResent);
  }

  return {
    subscribe,
    get: () => entries,
    record: (id: string, take: Take, kind: TakeKind = 'read') => enter(id, take, kind, false),
    retryFailed() {
      for (const [id, { status, take, kind }] of entries) if (status === 'failed' && take) enter(id, take, kind, true);
    },
    /** Notes items whose answers the gateway holds. */
    seed(ids: readonly string[]) {
      const unknown = ids.filter((id) => !entries.has(id));
      if (unknown.length === 0) return;
      const seeded = new Map(entries);
      for (const id of unknown) seeded.set(id, { status: 'saved', kind: 'read', seq: 0 });
      entries = seeded;
      notify();
    },
    earlyExit: () => exit === 'raised',
    dismissEarlyExit: () => setExit('shown'),
    /** The gateway doesn't know an item of this run: another device has ended it, or it has run out. */
    isForgotten: () => isForgotten,
    noteForgotten,
    reset() {
      // Uploads that are still running keep their old slots, so the next run needn't wait for them.
      inSlot = createSlots(concurrency);
      entries = new Map();
      isForgotten = false;
      setExit('none');
    },
  };
}

export const placementQueue = createPlacementQueue();

export const usePlacementQueue = () => useSyncExternalStore(placementQueue.subscribe, placementQueue.get);
export const useEarlyExit = () => useSyncExternalStore(placementQueue.subscribe, placementQueue.earlyExit);
