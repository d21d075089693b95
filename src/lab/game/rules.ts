import type { PronunciationLevel } from '@/services/constants';
import type { SoundPair } from '@/services/http/account/content.records';
import type { CatchSoundRecord, SoundContrast } from '@/services/http/lab/games.records';
import type { PairWord } from '@/services/http/lab/pairs.records';

/** How long one game lasts, counting only the time in which an answer is awaited. */
export const GAME_MS = 60_000;
const MAX_ROUNDS = 12;

/** `play` names the word that is played and must be picked. */
export type CatchSoundRound = { pair: SoundPair; play: PairWord };
export type PlayedRound = { round: CatchSoundRound; picked: PairWord };

type ContrastSummary = {
  soundA: string;
  soundB: string;
  right: number;
  total: number;
  level: Exclude<PronunciationLevel, 'none'>;
};

// Contrasts that the learner mixes up come more often.
const WEIGHTS: Record<PronunciationLevel, number> = { bad: 3, near: 2, none: 1.5, good: 1 };

export const contrastKey = (soundA: string, soundB: string) => `${soundA}|${soundB}`;

const isRight = ({ round, picked }: PlayedRound) => picked === round.play;

/** Draws the rounds of one game. No pair comes twice in a row, unless there is only one. */
export function buildRounds(
  pairs: readonly SoundPair[],
  levels: readonly SoundContrast[],
  count = MAX_ROUNDS,
  random: () => number = Math.random,
): CatchSoundRound[] {
  const known = new Map(levels.map(({ soundA, soundB, level }) => [contrastKey(soundA, soundB), level]));
  const weightOf = (pair: SoundPair) => WEIGHTS[known.get(contrastKey(pair.soundA, pair.soundB)) ?? 'none'];

  const rounds: CatchSoundRound[] = [];
  while (rounds.length < count) {
    const last = rounds.at(-1)?.pair.id;
    const others = pairs.filter((pair) => pair.id !== last);
    const pair = drawWeighted(others.length > 0 ? others : pairs, weightOf, random());
    if (!pair) break;
    rounds.push({ pair, play: random() < 0.5 ? 'a' : 'b' });
  }
  return rounds;
}

function drawWeighted<T>(items: readonly T[], weightOf: (item: T) => number, share: number): T | undefined {
  let rest = share * items.reduce((sum, item) => sum + weightOf(item), 0);
  for (const item of items) {
    rest -= weightOf(item);
    if (rest < 0) return item;
  }
  return items.at(-1);
}

/** What a right answer earns after `streak` right ones in a row. */
const pointsFor = (streak: number) => 10 + 2 * Math.min(streak, 10);

/** How long the game waits after a right answer, the last of `streak` in a row. */
export const pauseAfterRight = (streak: number) => Math.max(350, 900 - 80 * streak);

type Tally = {
  score: number;
  /** Right answers in a row, up to now. */
  streak: number;
  best: number;
  right: number;
};

export function tally(played: readonly PlayedRound[]): Tally {
  const sum: Tally = { score: 0, streak: 0, best: 0, right: 0 };
  for (const answer of played) {
    if (!isRight(answer)) {
      sum.streak = 0;
      continue;
    }
    sum.score += pointsFor(sum.streak);
    sum.streak += 1;
    sum.right += 1;
    sum.best = Math.max(sum.best, sum.streak);
  }
  return sum;
}

const missesOf = ({ right, total }: ContrastSummary) => total - right;

/** How each contrast went, in the order in which they came, and the one with the most misses. */
export function summarize(played: readonly PlayedRound[]): {
  contrasts: ContrastSummary[];
  worst: ContrastSummary | null;
} {
  const byKey = new Map<string, ContrastSummary>();
  for (const answer of played) {
    const { soundA, soundB } = answer.round.pair;
    const key = contrastKey(soundA, soundB);
    const entry = byKey.get(key) ?? { soundA, soundB, right: 0, total: 0, level: 'good' };
    entry.total += 1;
    if (isRight(answer)) entry.right += 1;
    const misses = missesOf(entry);
    entry.level = misses === 0 ? 'good' : misses === 1 ? 'near' : 'bad';
    byKey.set(key, entry);
  }
  const contrasts = [...byKey.values()];
  const most = Math.max(1, ...contrasts.map(missesOf));
  return { contrasts, worst: contrasts.find((contrast) => missesOf(contrast) === most) ?? null };
}

export const toRecord = (played: readonly PlayedRound[]): CatchSoundRecord[] =>
  played.map(({ round, picked }) => ({ pairId: round.pair.id, played: round.play, picked }));
