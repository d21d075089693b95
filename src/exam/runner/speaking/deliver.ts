import { waitBriefly } from '@/core/wait';
import { gatewayNow } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { Take } from '@/sound/device.types';

/** A line on which nothing of a take moves for so long is given up, and the next one after twice that. */
const STALL_MS = 30_000;
/** Without an answer so long after the take left, the gateway is asked about it, too. */
const UNANSWERED_MS = 30_000;
/** Between two such questions. */
const ASK_AGAIN_MS = 3000;
/** So long, and its own length, a take that left may need to show: a phone's system may still be sending it. */
const DOUBT_MS = 60_000;
/** From one try to the next on a broken line. */
const BROKEN_MS = 3000;
/** From one try to the next at a gateway that is busy. */
const BUSY_MS = 10_000;
/** What is kept before the section's end for one more try. */
const LAST_TRY_MS = 10_000;

/** How long the gateway listened to the latest take that it answered. */
let listenedMs = 0;

type OnItsWay = {
  take: Pick<Take, 'durationMs'>;
  /** Since when the gateway may have it, by its own time: all of it had left the device. */
  leftAt?: number;
};

/** To be told when all of it has left, and how long it may stand still until then. */
type Watch = { onUploaded: () => void; stallMs: () => number };

type Road<Fate> = {
  /** Sends the take. Fails where it can be sent again. `isCopy`: the one before may arrive as well. */
  post: (watch: Watch, isCopy: boolean) => Promise<Fate>;
  /** Asks the gateway; null where it doesn't show the take. */
  ask: () => Promise<Fate | null>;
  /** When the gateway takes nothing any more. */
  endsAt?: () => number;
  /** Nobody waits for the take any more. */
  isOver: () => boolean;
  tell: (failure: unknown) => void;
  pause: Pause;
};

type Pause = ReturnType<typeof createPause>;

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
  const { pause, endsAt = () => Number.POSITIVE_INFINITY } = road;
  const never = new Promise<never>(() => {});
  let stallMs = STALL_MS;
  /** The answer to any of the tries. */
  let heard: Promise<Fate> = never;

  /** Near the section's end a take that counts twice is better than one that is lost. */
  const patience = (ms: number, since = gatewayNow(), leastMs = LAST_TRY_MS) =>
    Math.min(ms, Math.max(leastMs, endsAt() - LAST_TRY_MS - since));

  function tell(failure: unknown) {
    if (!road.isOver()) road.tell(failure);
    return null;
  }

  function post() {
    const isCopy = take.leftAt !== undefined;
    take.leftAt = undefined;
    const onUploaded = () => {
      take.leftAt = gatewayNow();
    };
    return road.post({ onUploaded, stallMs: () => patience(stallMs) }, isCopy);
  }

  for (let answer = sent ?? (take.leftAt === undefined ? post() : null); ; answer = post()) {
    const sentAt = gatewayNow();
    let isUnderWay = answer !== null;
    let isReplaced = false;
    let restMs = BROKEN_MS;
    const listened = (fate: Fate) => {
      listenedMs = gatewayNow() - (take.leftAt ?? sentAt);
      return fate;
    };
    const answered = (answer ?? never).then(listened, (failure) => {
      if (isReplaced) return never;
      isUnderWay = false;
      if (!leavesDoubt(failure)) {
        take.leftAt = undefined;
        restMs = BUSY_MS;
      }
      tell(failure);
      pause.end();
      return never;
    });
    heard = Promise.race([heard, answered]);

    /** The latest moment of which the gateway has told what it had. */
    let knownAt = Number.NaN;
    const ask = async (askedAt = gatewayNow()) => {
      const fate = await road.ask();
      knownAt = askedAt;
      return fate;
    };
    // A clock that was set may lie behind.
    const hasWaited = (ms: number, until = gatewayNow()) =>
      take.leftAt !== undefined && Math.abs(until - take.leftAt) >= patience(ms, take.leftAt, LAST_TRY_MS + listenedMs);

    const mayArrive = () =>
      take.leftAt === undefined ? isUnderWay : !hasWaited(DOUBT_MS + take.take.durationMs, knownAt);

    while (mayArrive()) {
      const mayBeLost = !isUnderWay || hasWaited(UNANSWERED_MS);
      const fate =
        (mayBeLost && (await Promise.race([heard, ask()]).catch(tell))) ||
        (mayArrive() && (await Promise.race([heard, pause.wait(ASK_AGAIN_MS)]))) ||
        null;
      // A copy that hasn't left by now is stopped at its next movement.
      if (fate) stallMs = 0;
      if (fate || road.isOver()) return fate;
    }

    await pause.wait(sentAt + restMs - gatewayNow());
    if (road.isOver()) return null;
    if (gatewayNow() - sentAt >= stallMs) stallMs *= 2;
    isReplaced = true;
  }
}
