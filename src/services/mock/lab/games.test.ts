/*
 * Checks how the sound game mock groups rounds by contrast and turns the share of wrong picks into
 * a level.
 */
import { createMockGames } from './games';

/**
 * The first rounds are the wrong ones: a is played throughout, and rounds('m1', 3, 2) picks b, b
 * and a.
 */
const rounds = (pairId: string, n: number, wrong: number) =>
  Array.from({ length: n }, (_, i) => ({ pairId, played: 'a', picked: i < wrong ? 'b' : 'a' }) as const);

it('lists every contrast once, before any round', async () => {
  const contrasts = await createMockGames({ latencyMs: 0 }).catchSound();
  expect(contrasts.map(({ soundA, soundB }) => `${soundA}|${soundB}`)).toEqual([
    'ɪ|i',
    'ʊ|u',
    'θ|s',
    'ð|z',
    'θ|t',
    'æ|ɛ',
    'ʃ|s',
  ]);
  expect(contrasts.every(({ level, n }) => level === 'none' && n === 0)).toBe(true);
});

// The rows sit at the edges of the levels: 7 of 20 is exactly 0.35 and bad, 3 of 20 is exactly
// 0.15 and near, and 1 of 7 is about 0.14 and good. One wrong of one is only near, as bad takes at
// least three rounds.
it.each([
  [1, 1, 'near'],
  [3, 2, 'bad'],
  [20, 7, 'bad'],
  [20, 3, 'near'],
  [7, 1, 'good'],
])('after %i rounds with %i wrong the contrast is %s', async (n, wrong, level) => {
  const contrasts = await createMockGames({ latencyMs: 0 }).recordCatchSound(rounds('m1', n, wrong));
  expect(contrasts?.[0]).toEqual({ soundA: 'ɪ', soundB: 'i', level, n });
});

it('counts the pairs of one contrast together, over several games, and skips unknown pairs', async () => {
  const games = createMockGames({ latencyMs: 0 });
  await games.recordCatchSound([...rounds('m1', 2, 1), ...rounds('m99', 5, 5)]);
  // m7 trains the same sounds as m1, so the two games add up to 3 rounds with 2 wrong, a rate of
  // about 0.67, which is bad.
  await games.recordCatchSound(rounds('m7', 1, 1));
  const contrasts = await games.catchSound();
  expect(contrasts.filter(({ n }) => n > 0)).toEqual([{ soundA: 'ɪ', soundB: 'i', level: 'bad', n: 3 }]);
});
