import * as v from 'valibot';
import type { HttpContext } from '../transport/client.types';
import { textMap } from '../transport/wire';
import type { GuideClip } from './guide.types';

export type GuideService = {
  /** The clips for a UI language by guide key; null when there are none to be had. */
  audio: (locale: string) => Promise<Record<string, GuideClip> | null>;
};

const guideAudioResponse = v.object({
  locale: v.string(),
  voice: v.nullable(v.string()),
  items: textMap(v.object({ text: v.string(), url: v.nullable(v.string()) })),
});

export function createHttpGuide({ api }: HttpContext): GuideService {
  return {
    audio: async (locale) => {
      try {
        return (await api.get('/v1/guide/audio', guideAudioResponse, { query: { locale }, auth: false })).items;
      } catch {
        return null; // The phone's own voice speaks instead.
      }
    },
  };
}
