/*
 * Plays three takes of one pair against a single mock, since the memory of a first take lives
 * inside that mock.
 */
import type { Take } from '@/sound/device.types';
import { createMockPairs } from './pairs';

const take: Take = {
  uri: null,
  durationMs: 900,
  summary: { noiseDb: -62, speechDb: -24, snrDb: 38, windows: 9 },
  verdict: 'ok',
};

it.each([
  ['m3', 'a', ['b', 'a', 'a']],
  ['m5', 'b', ['a', 'b', 'b']],
  ['m1', 'a', ['a', 'a', 'a']],
] as const)('hears three takes of %s, word %s, as %j', async (pairId, word, heard) => {
  const pairs = createMockPairs({ latencyMs: 0 });
  const answers = [];
  // Only the length of heard matters here; its values are compared afterwards.
  for (const _ of heard) answers.push(await pairs.judge(pairId, word, take));
  expect(answers).toEqual(heard);
});
