/*
 * Drives the listen player through fake time with scripted lines. `start` builds a player and
 * plays at once; each call of `playLine` uses up one behaviour, then falls back to a line that
 * sounds. The waits follow from the player's limits: loading is told after 1.5 s, a line is given
 * up after 40 s, and a run tries it twice.
 */
import { createListenPlayer, type PlayLine } from './listen-player';

beforeEach(() => {
  jest.useFakeTimers();
});

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
const sounds: PlayLine = (_cursor, _isActive, onSound) => {
  onSound();
  return wait(1000);
};
const fails: PlayLine = () => Promise.reject(new Error('no_audio'));

/** The lines behave as given, one after the other, and then sound for a second each. */
function start(lineCounts: number[], behaviours: PlayLine[] = [], options = {}) {
  const played: string[] = [];
  const stored: string[] = [];
  const player = createListenPlayer({
    parts: lineCounts.map((lineCount) => ({ lineCount })),
    playLine(cursor, ...rest) {
      played.push(`${cursor.part}:${cursor.line} pass ${player.getState().pass}`);
      return (behaviours.shift() ?? sounds)(cursor, ...rest);
    },
    onCursor: (cursor) => stored.push(cursor ? `${cursor.part}:${cursor.line}` : 'end'),
    stop: () => {},
    isOnline: async () => true,
    ...options,
  });
  player.play();
  return { player, played, stored, status: () => player.getState().status };
}

// Six hearings of a second each fill the 6 s. `1:1` is stored in both passes, while the return to
// `1:0` isn't reported.
it('plays each part as often as asked, past the empty ones, and stores only steps forward', async () => {
  const { played, stored, status } = start([0, 2, 0, 1], [], { plays: 2 });
  await pass(6000);
  expect(played).toEqual(['1:0 pass 1', '1:1 pass 1', '1:0 pass 2', '1:1 pass 2', '3:0 pass 1', '3:0 pass 2']);
  expect([stored, status()]).toEqual([['1:1', '1:1', '3:0', 'end'], 'done']);
});

it.each([
  [{ part: 0, line: 1 }, ['0:1 pass 1']],
  [{ part: 0, line: 7 }, ['1:0 pass 1']],
  [null, []],
])('goes on from %j', (saved, first) => {
  // No time has to pass, because `play` runs synchronously up to the first `playLine` call.
  expect(start([2, 1], [], { saved }).played).toEqual(first);
});

it.each([
  [[fails], 'done'],
  [[fails, fails], 'failed'],
])('tries a line twice', async (behaviours, end) => {
  const { status } = start([1], behaviours);
  await pass(60_000);
  expect(status()).toBe(end);
});

/**
 * It never settles, so only the 40 s limit ends it, and a run gets one try out of it instead of
 * two.
 */
const hangs: PlayLine = () => new Promise(() => {});
it.each([
  ['tries a line once more and leaves it out', [fails, fails, fails, fails], true, 4, 'done'],
  ['leaves out a line that never comes', [hangs, hangs], true, 2, 'done'],
  ['plays a line that can be had again', [fails, fails], true, 3, 'done'],
  ['stays at its line without a connection', [fails, fails, fails, fails], false, 4, 'failed'],
])('on continuing %s', async (_, behaviours, online, tries, end) => {
  // Two failures end the first run and two more the second. Online, the line is then left out and
  // 0:1 plays; offline, the player stays failed.
  const { player, played, status } = start([2], behaviours, { isOnline: async () => online });
  await pass(50_000);
  expect(status()).toBe('failed');
  player.play();
  await pass(50_000);
  expect([played.filter((line) => line.startsWith('0:0')).length, status()]).toEqual([tries, end]);
});

// The second line starts loading at 1 s, so the status changes at 2.5 s and the run is given up at
// 41 s. The sound that comes at 51 s belongs to an ended run and stores nothing.
it('says that it loads only after a while, gives up at last, and takes no notice of the line that comes then', async () => {
  const { status, stored } = start([3], [sounds, (...line) => wait(50_000).then(() => sounds(...line))]);
  await pass(2400);
  expect(status()).toBe('playing');
  await pass(200);
  expect(status()).toBe('loading');
  await pass(60_000);
  expect([status(), stored]).toEqual(['failed', ['0:1']]);
});

// The halted hearing still resolves at 2 s, but its run is over by then, so it moves nothing on
// and `end` is stored once.
it('plays a halted line again, and only once', async () => {
  const { player, played, stored } = start([2]);
  await pass(1500);
  player.halt();
  player.play();
  await pass(60_000);
  expect([played, stored]).toEqual([
    ['0:0 pass 1', '0:1 pass 1', '0:1 pass 1'],
    ['0:1', 'end'],
  ]);
});
