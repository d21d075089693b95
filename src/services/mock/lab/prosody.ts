/*
 * Serves the one fixed prosody sample after a short delay, whatever the caller asks about.
 */
import type { ProsodyService } from '../../http/lab/prosody';
import { delay, type Latency } from '../delay';
import { PROSODY } from './pronunciation-data';

export const createMockProsody = ({ latencyMs = 300 }: Latency = {}): ProsodyService => ({
  async get() {
    await delay(latencyMs);
    return PROSODY;
  },
});
