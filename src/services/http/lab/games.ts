/*
 * Loads the sound contrasts and records played rounds; both calls read the answer with
 * catchSoundResponse, so either one gives a list that can replace the last.
 */
import type { HttpContext } from '../transport/client.types';
import { orNothing } from '../transport/wire';
import type { CatchSoundRecord } from './games.records';
import { catchSoundResponse, type SoundContrast } from './games.records';

export type GamesService = {
  catchSound: () => Promise<SoundContrast[]>;
  /** Gives out the contrasts as they stand after these rounds. */
  recordCatchSound: (rounds: readonly CatchSoundRecord[]) => Promise<SoundContrast[] | undefined>;
};

export const createHttpGames = ({ api }: HttpContext): GamesService => ({
  catchSound: () => api.get('/v1/games/catch-sound', catchSoundResponse),
  // Members are copied by name for the wire, so a new member of a round must be added here to be
  // sent.
  recordCatchSound: (rounds) =>
    api.post(
      '/v1/games/catch-sound/results',
      { rounds: rounds.map(({ pairId, played, picked }) => ({ pair_id: pairId, played, picked })) },
      orNothing(catchSoundResponse),
    ),
});
