import type { HttpContext } from './client.types';
import { catchSoundResponse, type SoundContrast } from './games.records';
import type { PairWord } from './pairs.records';

/** One round: the word of the pair that was played, and the one that the learner picked. */
export type CatchSoundRecord = { pairId: string; played: PairWord; picked: PairWord };

export type GamesService = {
  catchSound: () => Promise<SoundContrast[]>;
  /** Gives out the contrasts as they stand after these rounds. */
  recordCatchSound: (rounds: readonly CatchSoundRecord[]) => Promise<SoundContrast[]>;
};

export const createHttpGames = ({ api }: HttpContext): GamesService => ({
  catchSound: () => api.get('/v1/games/catch-sound', catchSoundResponse),
  recordCatchSound: (rounds) =>
    api.post(
      '/v1/games/catch-sound/results',
      { rounds: rounds.map(({ pairId, played, picked }) => ({ pair_id: pairId, played, picked })) },
      catchSoundResponse,
    ),
});
