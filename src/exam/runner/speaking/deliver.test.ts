/*
 * Checks that `deliver` gets a take heard exactly once, whatever the line does, and at which
 * seconds it sends it. `bring` plays the line and the gateway from a script with one entry for
 * each try, and notes when tries go out and how many are heard. Fake timers let the minutes pass
 * at once, and `finish` moves them on while the delivery runs.
 */
import { wait } from '@/core/wait';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import { GatewayError } from '@/services/http/transport/client';
import { createPause, deliver } from './deliver';

const SECONDS = 27;
const HOUR_MS = 3_600_000;

/** What becomes of one try: when all of it has left the device, when the gateway has heard it, when the learner's device hears of it. */
type Try = {
  /**
   * In seconds from the start of its own try, as are the other times. Without it the take never
   * leaves, and the try fails when its `stallMs` is up, unless `failsAt` is given.
   */
  leavesAt?: number;
  /**
   * May lie after `failsAt`: the gateway can still hear a take whose connection has already
   * broken.
   */
  heardAt?: number;
  failsAt?: number;
  code?: ServiceErrorCode;
  /**
   * Goes before `code`. With neither, the failure is a broken network.
   */
  status?: number;
  answersAt?: number;
};

/** Brings a take over a line on which one try after the other goes so, and tells when each went out. */
async function bring(
  tries: Try[],
  { endsAt = Number.POSITIVE_INFINITY, listens = 0, pressAt = 0, setForwardAt = 0 } = {},
) {
  const start = Date.now();
  // Elapsed time is taken from here because `setSystemTime` moves the date but not
  // `performance.now()`, so `sentAt` stays right when the phone's clock is set forward.
  const startedAt = performance.now();
  const seconds = () => Math.round((performance.now() - startedAt) / 1000);
  const sentAt: number[] = [];
  let heard = 0;
  function at(second: number | undefined, then: () => void) {
    if (second !== undefined) void wait(1000 * second).then(then);
  }
  const pause = createPause();
  at(pressAt || undefined, pause.end);
  at(setForwardAt || undefined, () => jest.setSystemTime(Date.now() + HOUR_MS));

  await deliver<string>(
    { take: { durationMs: 1000 * SECONDS } },
    {
      post: ({ onUploaded, stallMs }) =>
        new Promise((resolve, reject) => {
          // The count of tries so far picks the script's entry, so it must be read before `sentAt`
          // grows. A try beyond the script leaves at once and is never heard, but its time in
          // `sentAt` fails the test.
          const { leavesAt, heardAt, failsAt, answersAt, code, status } = tries[sentAt.length] ?? { leavesAt: 0 };
          const failure = status ? new GatewayError('server_error', status) : new ServiceError(code ?? 'network');
          sentAt.push(seconds());
          let isStopped = false;
          at(leavesAt, () => {
            // `deliver` answers 0 once it knows the take's fate. A copy that is still leaving then
            // counts as stopped: it neither reports that it has left nor is heard.
            isStopped = stallMs() === 0;
            if (!isStopped) onUploaded();
          });
          at(heardAt, () => {
            if (!isStopped) heard += 1;
          });
          at(answersAt, () => resolve('answer'));
          // For a dead line the limit comes from `deliver`, which doubles it: tries at 0 and 30
          // fail after 30 and 60 seconds, so the third goes out at 90.
          at(failsAt ?? (leavesAt === undefined ? stallMs() / 1000 : undefined), () => reject(failure));
        }),
      async ask() {
        // These 10 ms are the span in which the press at 2.005 seconds falls, while the gateway is
        // being asked.
        await wait(10);
        // The gateway's answers tell the time.
        jest.setSystemTime(start + 1000 * seconds());
        return heard > 0 ? 'asked' : null;
      },
      endsAt: () => start + 1000 * endsAt,
      listensMs: () => 1000 * listens,
      isOver: () => false,
      tell: () => {},
      noteLeft: () => {},
      pause,
    },
  );
  // For copies that may come later.
  await wait(100_000);
  return { sentAt, heard };
}

/**
 * The delivery must already have been started, since under fake timers it would wait for ever
 * without this push. The 300 seconds must cover the slowest row, which has its answer at 101, and
 * the 100 that `bring` waits afterwards.
 */
async function finish<Outcome>(outcome: Promise<Outcome>) {
  await jest.advanceTimersByTimeAsync(300_000);
  return outcome;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const NEW = { leavesAt: 1, heardAt: 2, answersAt: 2 };

// Each row holds a title, the script, the seconds at which tries must go out, and options for
// `bring`. The seconds follow from the constants in `deliver`. A take that left at 1 and got lost
// is in doubt for 10 seconds, hence 11. After a 504 that came 1 second after it left, the doubt is
// 1 + 15 seconds, hence 17. A gateway that fails at 2 is tried again 3 seconds later, at 5, and
// after its next failure at 7 only 10 seconds later, at 17.
it.each<[string, Try[], number[], object?]>([
  ['the connection breaks while the gateway listens', [{ leavesAt: 1, failsAt: 2, heardAt: 13 }], [0], { listens: 12 }],
  ['a proxy gives up on a slow gateway', [{ leavesAt: 1, failsAt: 11, heardAt: 25, status: 504 }], [0]],
  ['a proxy gives up on it before a quick one has it', [{ leavesAt: 1, failsAt: 2, status: 504 }, NEW], [0, 17]],
  ['the gateway fails at once', [{ leavesAt: 1, failsAt: 2, status: 500 }, NEW], [0, 5]],
  ['the gateway fails after it has heard it', [{ leavesAt: 1, heardAt: 2, failsAt: 2, status: 500 }], [0]],
  [
    'the gateway fails again and again',
    [...Array(3).fill({ leavesAt: 1, failsAt: 2, status: 503 }), NEW],
    [0, 5, 17, 29],
  ],
  [
    'the gateway fails again and again near the end',
    [...Array(3).fill({ leavesAt: 1, failsAt: 2, status: 503 }), NEW],
    [0, 5, 10, 15],
    { endsAt: 20 },
  ],
  [
    'the learner tries a gateway again that has failed',
    [{ leavesAt: 1, failsAt: 2, status: 500 }, NEW],
    [0, 3],
    { pressAt: 3 },
  ],
  [
    'the learner does so while the gateway is asked what it has',
    [{ leavesAt: 1, failsAt: 2, status: 500 }, NEW],
    [0, 2],
    { pressAt: 2.005 },
  ],
  ['the gateway listens for longer than most', [{ leavesAt: 1, heardAt: 70, answersAt: 70 }], [0]],
  ['the answer gets lost without a word', [{ leavesAt: 1, heardAt: 13 }], [0]],
  ['the line is slow', [{ leavesAt: 100, heardAt: 101, answersAt: 101 }], [0]],
  ['the line breaks half way', [{ failsAt: 20 }, NEW], [0, 20]],
  ['there is no line for a while', [{ failsAt: 0 }, { failsAt: 0 }, NEW], [0, 3, 6]],
  ['the line is dead, again and again', [{}, {}, NEW], [0, 30, 90]],
  ['it never arrives though it left', [{ leavesAt: 1, failsAt: 2 }, NEW], [0, 11]],
  [
    'a phone takes long to send what it was given',
    [
      { leavesAt: 1, heardAt: 95, answersAt: 96 },
      { leavesAt: 60, heardAt: 61, answersAt: 61 },
    ],
    [0, 90],
  ],
  ['the gateway is busy', [{ leavesAt: 1, failsAt: 1, code: 'lane_busy' }, NEW], [0, 10]],
  [
    'the learner tries a busy gateway again',
    [{ leavesAt: 1, failsAt: 1, code: 'lane_busy' }, NEW],
    [0, 4],
    { pressAt: 4 },
  ],
  ['the learner presses on while the gateway listens', [{ leavesAt: 1, failsAt: 2, heardAt: 13 }], [0], { pressAt: 4 }],
  ['the line is dead near the end of the section', [{}, NEW], [0, 10], { endsAt: 20 }],
  ['it leaves near the end and gets lost', [{ leavesAt: 1, failsAt: 2 }, NEW], [0, 11], { endsAt: 20 }],
  ['its connection dies in silence near the end', [{ leavesAt: 1 }, NEW], [0, 12], { endsAt: 20 }],
  [
    'a slow gateway takes its time near the end',
    [{ leavesAt: 1, heardAt: 13, answersAt: 13 }],
    [0],
    { endsAt: 20, listens: 12 },
  ],
  ['the connection to a slow gateway dies near the end', [{ leavesAt: 1 }, NEW], [0, 27], { endsAt: 35, listens: 12 }],
  [
    'the gateway listens on past the end',
    [{ leavesAt: 1, heardAt: 13, answersAt: 13 }],
    [0],
    { endsAt: 2, listens: 8 },
  ],
  ['the connection to a quick gateway dies at the end', [{ leavesAt: 1 }, NEW], [0, 12], { endsAt: 2 }],
  [
    'a copy is refused, and the first try arrives after all',
    [
      { leavesAt: 1, failsAt: 2, heardAt: 15 },
      { leavesAt: 1, failsAt: 1, code: 'lane_busy' },
    ],
    [0, 11],
  ],
  [
    'a copy breaks half way, and the first try arrives after all',
    [{ leavesAt: 1, failsAt: 2, heardAt: 15 }, { failsAt: 6 }],
    [0, 11],
  ],
  [
    'the clock of the phone is set forward',
    [{ leavesAt: 1, failsAt: 2, heardAt: 13 }],
    [0],
    { listens: 12, setForwardAt: 4 },
  ],
])('counts a take once when %s', async (_, tries, times, options = {}) => {
  // A lost take would give 0 for `heard` and one that counts twice 2. The times also catch a copy
  // that goes out too early but does no harm.
  expect(await finish(bring(tries, options))).toEqual({ heard: 1, sentAt: times });
});
