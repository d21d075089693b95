/*
 * Returns the same fixed sound map on every call, after 250 ms by default.
 */
import type { SoundMapService } from '../http/sound-map';
import { delay } from './delay';
import { SOUND_MAP } from './pronunciation-data';

export const createMockSoundMap = ({ latencyMs = 250 }: { latencyMs?: number } = {}): SoundMapService => ({
  async map() {
    await delay(latencyMs);
    return SOUND_MAP;
  },
});
