/*
 * Serves the one fixed sound map after a short delay, the same object on each call.
 */
import type { SoundMapService } from '../../http/lab/sound-map';
import { delay, type Latency } from '../delay';
import { SOUND_MAP } from './pronunciation-data';

export const createMockSoundMap = ({ latencyMs = 250 }: Latency = {}): SoundMapService => ({
  async map() {
    await delay(latencyMs);
    return SOUND_MAP;
  },
});
