import * as v from 'valibot';
import { getTarget } from '@/core/target';
import { getToken } from '../../token-store';
import type { HttpContext } from '../transport/client.types';

export type TtsService = {
  /** Where a recording of the text lies; null when the phone has to speak it. Never fails. */
  sampleUrl: (text: string) => Promise<string | null>;
};

const TIMEOUT_MS = 5000;

const ttsResponse = v.object({ audio_url: v.nullable(v.string()) });

export function createHttpTts({ api }: HttpContext): TtsService {
  // By target language too: "pain" is another word in French.
  const known = new Map<string, string>();
  return {
    sampleUrl: async (text) => {
      const target = getTarget();
      const key = `${target} ${text}`;
      const cached = known.get(key);
      if (cached) return cached;
      if (!getToken()) return null;
      try {
        const { audio_url: url } = await api.post('/v1/tts', { text }, ttsResponse, { timeoutMs: TIMEOUT_MS, target });
        if (url) known.set(key, url);
        return url;
      } catch {
        return null;
      }
    },
  };
}
