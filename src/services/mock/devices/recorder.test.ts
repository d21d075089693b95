/*
 * Checks the recorder's verdicts, its levels over time and the size of its tone, with the clock
 * moved by hand.
 */
import { createMockRecorder, toneWav } from './recorder';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// Empty windows make even two seconds too short, a fixed duration overrules the clock, and a given
// verdict overrules the assessment.
it.each([
  [400, {}, 'tooShort'],
  [2000, {}, 'ok'],
  [2000, { windowsDb: [] }, 'tooShort'],
  [400, { durationMs: 900 }, 'ok'],
  [2000, { verdict: 'tooNoisy' as const }, 'tooNoisy'],
])('judges a take of %s ms with %j as %s', async (ms, options, verdict) => {
  const recorder = createMockRecorder(options);
  await recorder.start();
  jest.advanceTimersByTime(ms);
  expect(await recorder.stop()).toMatchObject({ uri: null, verdict });
});

it('lets two seconds of speech be heard between silences, until it is stopped', async () => {
  const recorder = createMockRecorder();
  const levels: number[] = [];
  await recorder.start((level) => levels.push(level));
  // Gives 30 ticks of 100 ms: 6 silent, 20 of speech and 4 silent. The second after the cancel
  // must add none.
  jest.advanceTimersByTime(3000);
  await recorder.cancel();
  jest.advanceTimersByTime(1000);
  expect(levels.map((level) => (level > 0.4 ? 'speech' : 'silence'))).toEqual([
    ...Array(6).fill('silence'),
    ...Array(20).fill('speech'),
    ...Array(4).fill('silence'),
  ]);
});

it('makes a tone of the asked length, at least one sample long', () => {
  // 44 bytes of header, then 16 samples of two bytes for each millisecond.
  expect(toneWav(800)).toHaveLength(44 + 800 * 32);
  expect(toneWav(0)).toHaveLength(46);
  // Cuts off the header, which would otherwise be read as samples.
  const samples = new Int16Array(toneWav(1000).buffer.slice(44));
  expect(Math.max(...samples)).toBe(6000);
});
