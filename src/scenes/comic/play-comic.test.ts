/*
 * Runs `playComic` on a fake clock with a stubbed sound and compares the whole timeline of
 * bubbles, each noted as value@milliseconds.
 */
import { services } from '@/services';
import type { PlayEnd } from '@/sound/device.types';
import { lineOf } from '../lines/line-of';
import { playComic } from './play-comic';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.restoreAllMocks());

// For "AB" with 200 ms: the bubble is up at 480, sound runs from 600 to 800, and the bubble is
// held until 1780 to last its 1300. The new speaker follows 350 later, at 2130.
it.each<[string, number, PlayEnd, string]>([
  ['', 0, 'ended', 'ended@3000'],
  ['AA', 1000, 'ended', '0@480 null@2050 1@2300 null@3870 ended@4320'],
  ['AB', 200, 'ended', '0@480 null@1780 1@2130 null@3430 ended@3880'],
  ['A', 0, 'failed', '0@480 null@2250 ended@2700'],
  ['AB', 200, 'stopped', '0@480 stopped@800'],
])('times the speakers "%s" whose sounds last %i ms and have %s', async (speakers, ms, end, timeline) => {
  jest.spyOn(services.audio, 'playSample').mockImplementation(async () => {
    if (ms > 0) await new Promise((resolve) => setTimeout(resolve, ms));
    return end;
  });
  const start = Date.now();
  const seen: string[] = [];
  // Takes both the indices from `show` and the final result, so the order between them is checked
  // too.
  const note = (what: unknown) => seen.push(`${what}@${Date.now() - start}`);
  const lines = [...speakers].map((speaker) => lineOf(speaker, 'Hi', null));
  void playComic(lines, note, { signal: new AbortController().signal, isWanted: () => true }).then(note);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(seen.join(' ')).toBe(timeline);
});
