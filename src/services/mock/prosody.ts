/*
 * Returns the same fixed prosody sample on every call, after 300 ms by default.
 */
import type { ProsodyService } from '../http/prosody';
import { delay } from './delay';
import { PROSODY } from './pronunciation-data';

export const createMockProsody = ({ latencyMs = 300 }: { latencyMs?: number } = {}): ProsodyService => ({
  async get() {
    await delay(latencyMs);
    return PROSODY;
  },
});
