/*
 * Keeps a tally of sound game rounds for each contrast and rates how well the two sounds are told
 * apart. A round names a pair, which is looked up and counted under its contrast; both calls then
 * answer with the full list of contrasts joined with those tallies. Tallies add up over games for
 * as long as the created service is used.
 */
import type { PronunciationLevel } from '../../constants';
import type { SoundPair } from '../../http/account/content.records';
import type { GamesService } from '../../http/lab/games';
import type { SoundContrast } from '../../http/lab/games.records';
import { delay, type Latency } from '../delay';
import { MINIMAL_PAIRS } from './pronunciation-data';

type Rounds = { n: number; wrong: number };

const contrastKey = ({ soundA, soundB }: SoundPair) => `${soundA}|${soundB}`;

function levelOf({ n, wrong }: Rounds): PronunciationLevel {
  // Without this, 0 divided by 0 gives NaN, both comparisons below fail, and a contrast never
  // played would be rated good.
  if (n === 0) return 'none';
  const rate = wrong / n;
  // One slip in a round or two says little.
  if (rate >= 0.35) return n >= 3 ? 'bad' : 'near';
  return rate >= 0.15 ? 'near' : 'good';
}

export function createMockGames({ latencyMs = 200 }: Latency = {}): GamesService {
  const played = new Map<string, Rounds>();

  function contrasts(): SoundContrast[] {
    // Several pairs train the same two sounds.
    const pairs = new Map(MINIMAL_PAIRS.map((pair) => [contrastKey(pair), pair]));
    // A Map keeps a repeated key at its first place, so contrasts come in the order in which
    // MINIMAL_PAIRS first names them, including those not played yet.
    return [...pairs].map(([key, { soundA, soundB }]) => {
      const rounds = played.get(key) ?? { n: 0, wrong: 0 };
      return { soundA, soundB, level: levelOf(rounds), n: rounds.n };
    });
  }

  return {
    async catchSound() {
      await delay(latencyMs);
      return contrasts();
    },
    async recordCatchSound(rounds) {
      await delay(latencyMs);
      for (const round of rounds) {
        const pair = MINIMAL_PAIRS.find(({ id }) => id === round.pairId);
        // An unknown pair is passed over without an error, and the remaining rounds still count.
        if (!pair) continue;
        const { n, wrong } = played.get(contrastKey(pair)) ?? { n: 0, wrong: 0 };
        played.set(contrastKey(pair), { n: n + 1, wrong: round.played === round.picked ? wrong : wrong + 1 });
      }
      return contrasts();
    },
  };
}
