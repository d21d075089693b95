import { waitBriefly } from '@/core/wait';
import { gatewayNow } from '@/services';
import { leavesDoubt, statusOf } from '@/services/errors';
import type { Take } from '@/sound/device.types';

/** A connection on which nothing has moved, or come back, for so long may be dead. */
export const SILENT_MS = 30_000;
/** So long, and its own length, a take that left may need to show: a phone's system may still be sending it. */
const DOUBT_MS = 60_000;
/** What it gets at least where the gateway can only be listening to it. */
const LISTENING_MS = 10_000;
/** How much longer than a proxy waited the gateway behind it may need. */
const BEHIND_PROXY_MS = 15_000;
/** A failure that comes sooner is the gateway's own. */
export const OWN_FAILURE_MS = 5000;
/** What is kept at the section's end for one more try. */
const LAST_TRY_MS = 10_000;
/** From one look at a take to the next, and from one try to the next on a broken line. */
export const AGAIN_MS = 3000;
/** The same at a gateway that is busy, or has failed before. */
const BUSY_MS = 10_000;
/** So long before the section's end it isn't spared any more. */
const LAST_TRIES_MS = 30_000;

type OnItsWay = {
  take: Pick<Take, 'durationMs'>;
  /**
   * Since when the gateway may have it, by its own time: all of it had left the device. 0 where the gateway has finished
   * with it, and what it doesn't show now never will.
   */
  leftAt?: number;
};

/** To be told when all of it has left, and how long it may stand still until then. */
type Watch = { onUploaded: () => void; stallMs: () => number };

type Road<Fate> = {
  /** Sends the take. Fails where it can be sent again. */
  post: (watch: Watch) => Promise<Fate>;
  /** Keeps `leftAt`, which has changed, for the next start of the app. */
  noteLeft: () => void;
  /** Asks the gateway; null where it doesn't show the take. */
  ask: () => Promise<Fate | null>;
  /** When the gateway takes nothing any more. */
  endsAt: () => number;
  /** How long it listened to the last take. */
  listensMs: () => number;
  /** Nobody waits for the take any more. */
  isOver: () => boolean;
  tell: (failure: unknown) => void;
  pause: ReturnType<typeof createPause>;
};

/** A wait that a press can end, also one that comes just before it. */
export function createPause() {
  let end = () => {};
  const next = () => new Promise<void>((resolve) => (end = resolve));
  let ended = next();
  return {
    async wait(ms: number) {
      await waitBriefly(ended, ms);
      ended = next();
    },
    end: () => end(),
  };
}

/**
 * Brings a take to the gateway, which adds up whatever arrives: it goes out again only where the gateway can't have it,
 * or still doesn't show it long after it left. `sent` is an earlier visit's try. Answers null once it is over.
 */
export async function deliver<Fate>(take: OnItsWay, road: Road<Fate>, sent?: Promise<Fate>): Promise<Fate | null> {
  const { pause, endsAt, listensMs } = road;
  let fate = null as Fate | null;
  /** The latest try, while its connection is open. */
  let open: Promise<Fate> | null = null;
  /** When the try left of which the latest is a copy: it may still arrive. */
  let firstLeftAt: number | undefined;
  /** Doubled each time, so that no line is too slow for ever. */
  let stallMs = SILENT_MS;
  /** Before the next try: the line is broken, or the gateway has refused it for now. */
  let restMs = 0;
  let proxyDoubtMs = 0;

  // A clock that was set may lie behind.
  const hasLeftFor = (ms: number) => take.leftAt !== undefined && Math.abs(gatewayNow() - take.leftAt) >= ms;
  /** Near the section's end a take that counts twice is better than one that is lost. */
  const patience = (ms: number, since = gatewayNow()) =>
    Math.min(ms, Math.max(LAST_TRY_MS, endsAt() - LAST_TRY_MS - since));

  function isOverdue() {
    const longMs = DOUBT_MS + take.take.durationMs;
    const listeningMs = Math.max(LISTENING_MS, 2 * listensMs());
    // On an open connection nothing tells that it is lost: the gateway may only be slower this time.
    const doubtMs = open
      ? Math.max(listeningMs, patience(longMs, take.leftAt))
      : patience(Math.max(listeningMs, proxyDoubtMs), take.leftAt);
    return hasLeftFor(Math.min(longMs, doubtMs));
  }

  function tell(failure: unknown) {
    if (!road.isOver()) road.tell(failure);
  }
  function setLeft(leftAt?: number) {
    if (leftAt === take.leftAt) return;
    take.leftAt = leftAt;
    road.noteLeft();
  }

  const watch: Watch = {
    onUploaded: () => setLeft(gatewayNow()),
    // A copy that is still leaving when the take turns out to have arrived is stopped.
    stallMs: () => (fate ? 0 : patience(stallMs)),
  };

  async function follow(answer: Promise<Fate>) {
    const sentAt = gatewayNow();
    open = answer;
    try {
      fate = await answer;
    } catch (failure) {
      // Of a try that a copy has replaced, or that the gateway has shown, only an answer is news.
      if (fate || open !== answer) return;
      open = null;
      const isRefused = !leavesDoubt(failure);
      const tookMs = gatewayNow() - sentAt;
      if (isRefused || take.leftAt === undefined) {
        // The gateway can't have this one. Where it is a copy, the doubt about the first remains.
        setLeft(firstLeftAt);
        restMs = (isRefused ? BUSY_MS : AGAIN_MS) - tookMs;
      } else {
        const status = statusOf(failure);
        const waitedMs = gatewayNow() - take.leftAt;
        proxyDoubtMs = status >= 500 ? waitedMs + Math.max(BEHIND_PROXY_MS, listensMs()) : 0;
        if ((status === 500 || status === 503) && waitedMs <= OWN_FAILURE_MS) {
          const hasFailedBefore = firstLeftAt === 0;
          restMs = hasFailedBefore && endsAt() - gatewayNow() > LAST_TRIES_MS ? BUSY_MS : AGAIN_MS;
          setLeft(0);
        }
      }
      if (tookMs >= stallMs) stallMs *= 2;
      tell(failure);
    }
    pause.end();
  }

  if (sent !== undefined) void follow(sent);
  while (!fate && !road.isOver()) {
    // It is leaving, or the gateway listens.
    const isUnderWay = open !== null && !hasLeftFor(patience(SILENT_MS, take.leftAt));
    if (!isUnderWay && take.leftAt !== undefined) {
      // Its answer may be lost. Its time must be up before the gateway is asked, since it can arrive meanwhile, and after
      // that, too: the phone's clock may have been set, and the gateway's answer puts it right.
      const wasDue = (restMs <= 0 || take.leftAt === 0) && isOverdue();
      const found = await road.ask().catch(tell);
      if (found) fate = found;
      else if (found === null && wasDue && isOverdue() && !road.isOver()) {
        firstLeftAt = take.leftAt;
        setLeft(undefined);
        open = null;
        continue;
      }
    } else if (!isUnderWay && restMs <= 0) {
      void follow(road.post(watch));
    }
    const pauseMs = restMs > 0 ? restMs : AGAIN_MS;
    restMs = 0;
    if (!fate) await pause.wait(pauseMs);
  }
  return fate;
}
