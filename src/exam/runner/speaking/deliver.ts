import { waitBriefly } from '@/core/wait';
import { gatewayNow } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { Take } from '@/sound/device.types';

/** A connection on which nothing has moved, or come back, for so long may be dead. */
const SILENT_MS = 30_000;
/** So long, and its own length, a take that left may need to show: a phone's system may still be sending it. */
const DOUBT_MS = 60_000;
/** What is kept at the section's end for one more try. */
const LAST_TRY_MS = 10_000;
/** From one look at a take to the next, and from one try to the next on a broken line. */
const AGAIN_MS = 3000;
/** The same at a gateway that is busy. */
const BUSY_MS = 10_000;

type OnItsWay = {
  take: Pick<Take, 'durationMs'>;
  /** Since when the gateway may have it, by its own time: all of it had left the device. */
  leftAt?: number;
};

/** To be told when all of it has left, and how long it may stand still until then. */
type Watch = { onUploaded: () => void; stallMs: () => number };

type Road<Fate> = {
  /** Sends the take. Fails where it can be sent again. `isCopy`: an earlier try may arrive as well. */
  post: (watch: Watch, isCopy: boolean) => Promise<Fate>;
  /** Keeps `leftAt`, which has changed, for the next start of the app. */
  noteLeft?: () => void;
  /** Asks the gateway; null where it doesn't show the take. */
  ask: () => Promise<Fate | null>;
  /** When the gateway takes nothing any more. */
  endsAt?: () => number;
  /** How long it has listened to a take before this one. */
  listenedMs?: () => number;
  /** Nobody waits for the take any more. */
  isOver: () => boolean;
  tell: (failure: unknown) => void;
  pause: ReturnType<typeof createPause>;
};

/** A wait that a press can end. */
export function createPause() {
  let end = () => {};
  return {
    wait: (ms: number) => waitBriefly(new Promise<null>((resolve) => (end = () => resolve(null))), ms),
    end: () => end(),
  };
}

/**
 * Brings a take to the gateway, which adds up whatever arrives: it goes out again only where the gateway can't have it,
 * or still doesn't show it long after it left. `sent` is an earlier visit's try. Answers null once it is over.
 */
export async function deliver<Fate>(take: OnItsWay, road: Road<Fate>, sent?: Promise<Fate>): Promise<Fate | null> {
  const { pause, endsAt = () => Number.POSITIVE_INFINITY, listenedMs = () => 0 } = road;
  let fate = null as Fate | null;
  /** The latest try, while its connection is open. */
  let open: Promise<Fate> | null = null;
  let isCopy = false;
  /** Doubled each time, so that no line is too slow for ever. */
  let stallMs = SILENT_MS;
  let restMs = 0;

  // A clock that was set may lie behind.
  const hasLeftFor = (ms: number) => take.leftAt !== undefined && Math.abs(gatewayNow() - take.leftAt) >= ms;
  /** Near the section's end a take that counts twice is better than one that is lost. */
  const patience = (ms: number, since: number) => Math.min(ms, Math.max(LAST_TRY_MS, endsAt() - LAST_TRY_MS - since));

  /** There the answer is missed sooner, too, but not while a gateway of this pace still listens. */
  const isAnswerMissed = () =>
    take.leftAt !== undefined && hasLeftFor(Math.min(SILENT_MS, patience(SILENT_MS, take.leftAt) + listenedMs()));

  function tell(failure: unknown) {
    if (!road.isOver()) road.tell(failure);
  }
  function setLeft(leftAt?: number) {
    take.leftAt = leftAt;
    road.noteLeft?.();
  }

  const watch: Watch = {
    onUploaded: () => setLeft(gatewayNow()),
    // A copy that is still leaving when the take turns out to have arrived is stopped.
    stallMs: () => (fate ? 0 : patience(stallMs, gatewayNow())),
  };

  async function follow(answer: Promise<Fate>) {
    const sentAt = gatewayNow();
    open = answer;
    try {
      fate = await answer;
    } catch (failure) {
      // Of a try that a copy has replaced, only an answer is news.
      if (open !== answer) return;
      open = null;
      const isRefused = !leavesDoubt(failure);
      if (isRefused) setLeft(undefined);
      const tookMs = gatewayNow() - sentAt;
      restMs = (isRefused ? BUSY_MS : AGAIN_MS) - tookMs;
      if (tookMs >= stallMs) stallMs *= 2;
      tell(failure);
    }
    pause.end();
  }

  if (sent !== undefined) void follow(sent);
  while (!fate && !road.isOver()) {
    if (open !== null && !isAnswerMissed()) {
      // It is leaving, or the gateway listens.
      await pause.wait(AGAIN_MS);
    } else if (take.leftAt !== undefined) {
      // It left, and its answer may be lost. It can arrive while the gateway is asked, so its time must be up before.
      const isOverdue = hasLeftFor(patience(DOUBT_MS + take.take.durationMs, take.leftAt));
      const found = await road.ask().catch(tell);
      if (found) return found;
      if (found === null && isOverdue) {
        setLeft(undefined);
        open = null;
        isCopy = true;
      } else if (!fate) await pause.wait(AGAIN_MS);
    } else if (restMs > 0) {
      // The line is broken, or the gateway has refused it for now.
      await pause.wait(restMs);
      restMs = 0;
    } else {
      void follow(road.post(watch, isCopy));
    }
  }
  return fate;
}
