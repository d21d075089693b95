/*
 * Tests the rules of the game as pure functions: drawing rounds, scoring, summing up by contrast
 * and turning answers into records. Chance is replaced by a function that hands out chosen
 * numbers, so a draw can be worked out by hand. The helpers build pairs whose id doubles as a
 * readable letter or sound.
 */
import type { SoundPair } from '@/services/http/account/content.records';
import type { SoundContrast } from '@/services/http/lab/games.records';
import { buildRounds, type PlayedRound, pauseAfterRight, summarize, tally, toRecord } from './rules';

/**
 * `play` is fixed at 'a' here, yet rounds are expected to play 'b' below: the side is drawn for
 * each round and not taken from the pair.
 */
const pair = (id: string, soundA = 'ɪ', soundB = 'i'): SoundPair => ({
  id,
  a: { word: `${id}-a`, ipa: '' },
  b: { word: `${id}-b`, ipa: '' },
  soundA,
  soundB,
  play: 'a',
});
const contrast = (soundA: string, soundB: string, level: SoundContrast['level']) => ({ soundA, soundB, level, n: 1 });
const ids = (rounds: ReturnType<typeof buildRounds>) => rounds.map((round) => round.pair.id).join('');

/** Answers one after another: the pair's sounds, and whether the learner was right. */
const answers = (...list: [soundA: string, isRight: boolean][]): PlayedRound[] =>
  list.map(([soundA, isRight]) => ({
    round: { pair: pair(soundA, soundA, 'x'), play: 'b' },
    picked: isRight ? 'b' : 'a',
  }));

describe('the rounds of a game', () => {
  it('never repeat a pair while there is another', () => {
    // A draw of 0 takes the first pair on offer. After A that is B, since A is left out for one
    // round, and then A again.
    expect(ids(buildRounds([pair('A'), pair('B'), pair('C')], [], 4, () => 0))).toBe('ABAB');
    const bad = [contrast('s', 'z', 'bad')];
    // Real chance and the default of 12 rounds: either pair may begin, but even a weight of 3
    // against 1.5 can't bring one twice in a row.
    expect(ids(buildRounds([pair('A', 's', 'z'), pair('B')], bad))).toMatch(/^(AB){6}$|^(BA){6}$/);
    expect(ids(buildRounds([pair('A')], [], 3))).toBe('AAA');
    // Two pairs of one id: better one pair again than a round without any.
    expect(ids(buildRounds([pair('A'), pair('A')], [], 3))).toBe('AAA');
    // Without pairs the loop has to break off, or it would never reach its count.
    expect(buildRounds([], [])).toEqual([]);
  });

  it.each([
    // Weights 3 and 1.5: the first third of the draws beyond two thirds falls to the second pair.
    ['bad', 's', 'z', 0.66, 'A'],
    ['bad', 's', 'z', 0.67, 'B'],
    ['good', 's', 'z', 0.39, 'A'],
    ['good', 's', 'z', 0.41, 'B'],
    // The order of the two sounds matters, so this level weighs no pair.
    ['bad', 'z', 's', 0.51, 'B'],
  ] as const)('weigh a contrast that is "%s" (%s, %s) at %d', (level, soundA, soundB, draw, drawn) => {
    // The first number draws the pair, the second the side. For 'bad', the weights add up to 4.5:
    // 0.66 gives 2.97, still within the 3 of A, while 0.67 gives 3.015 and falls to B.
    const draws = [draw, 0.5];
    const pairs = [pair('A', 's', 'z'), pair('B')];
    const rounds = buildRounds(pairs, [contrast(soundA, soundB, level)], 1, () => draws.shift() ?? 0);
    // 0.5 isn't below one half, so the side is 'b'. The emptied list shows that both numbers were
    // used.
    expect([ids(rounds), rounds[0]?.play, draws]).toEqual([drawn, 'b', []]);
  });
});

it('counts a perfect game as 250 points and a miss as the end of the streak', () => {
  const right = answers(...Array.from({ length: 12 }, (): [string, boolean] => ['s', true]));
  // The first ten answers earn 10, 12 and so on up to 28, which makes 190. The bonus then stays at
  // its limit, and the last two earn 30 each.
  expect(tally(right)).toEqual({ score: 250, streak: 12, best: 12, right: 12 });
  const mixed = answers(['s', true], ['s', true], ['s', false], ['s', true]);
  // 10 + 12 before the miss, and 10 again after it, since the bonus starts over.
  expect(tally(mixed)).toEqual({ score: 32, streak: 1, best: 2, right: 3 });
  // 900 - 80 × 7 would be 340, so the lower limit of 350 takes over at the seventh.
  expect([1, 6, 7, 12].map(pauseAfterRight)).toEqual([820, 420, 350, 350]);
});

it('names the contrast that was missed most, the first one on a tie', () => {
  const played = answers(['v', true], ['s', false], ['t', false], ['t', false], ['s', true], ['s', false]);
  const { contrasts, worst } = summarize(played);
  expect(contrasts.map(({ soundA, right, total, level }) => [soundA, right, total, level])).toEqual([
    ['v', 1, 1, 'good'],
    ['s', 1, 3, 'bad'],
    ['t', 0, 2, 'bad'],
  ]);
  // Both s and t were missed twice. That t was never right doesn't count; s came first.
  expect(worst?.soundA).toBe('s');
  expect(summarize(answers(['v', true])).worst).toBeNull();
  expect(summarize([])).toEqual({ contrasts: [], worst: null });
});

it('records what was played and what was picked', () => {
  // The helper uses the sound as the pair's id and plays 'b', so a miss is a pick of 'a'.
  expect(toRecord(answers(['s', false]))).toEqual([{ pairId: 's', played: 'b', picked: 'a' }]);
});
