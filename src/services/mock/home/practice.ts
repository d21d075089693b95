/*
 * Answers with the fixed practice focus and two counts taken from the sound map at each call, so
 * the numbers follow the vowels and consonants listed there.
 */
import type { PracticeService } from '../../http/home/practice';
import { delay, type Latency } from '../delay';
import { PRACTICE_FOCUS, SOUND_MAP } from '../lab/pronunciation-data';

export const createMockPractice = ({ latencyMs = 250 }: Latency = {}): PracticeService => ({
  async overview() {
    await delay(latencyMs);
    const sounds = [...SOUND_MAP.vowels, ...SOUND_MAP.consonants];
    return {
      focus: PRACTICE_FOCUS,
      mapGood: sounds.filter(({ level }) => level === 'good').length,
      mapTotal: sounds.length,
    };
  },
});
