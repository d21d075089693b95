import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';

/** A line for something that the scene gives as a plain text. */
export const lineOf = (speaker: string | null, text: string, audioUrl: string | null): SceneLine => ({
  speaker: speaker ?? '',
  text,
  gloss: null,
  audioUrl,
  marks: undefined,
});
