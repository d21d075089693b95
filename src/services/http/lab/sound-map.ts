/*
 * Loads the sound map with one request that takes no parameters and checks it against its schema.
 */
import type { HttpContext } from '../transport/client.types';
import { type SoundMap, soundMapResponse } from './sound-map.records';

export type SoundMapService = { map: () => Promise<SoundMap> };

export const createHttpSoundMap = ({ api }: HttpContext): SoundMapService => ({
  map: () => api.get('/v1/sound-map', soundMapResponse),
});
