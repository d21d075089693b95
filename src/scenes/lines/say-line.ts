import { services } from '@/services';
import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import { getSpeechRate } from '@/voice/playback/speech-rate';

/** Plays a line or a word at the learner's rate. To be called within a playback. */
export const sayLine = ({ text, audioUrl }: Pick<SceneLine, 'text' | 'audioUrl'>) =>
  services.audio.playSample(text, { rate: getSpeechRate(), ...(audioUrl ? { url: audioUrl } : {}) });

/** A line for something that the scene gives as a plain text. */
export const lineOf = (speaker: string | null, text: string, audioUrl: string | null): SceneLine => ({
  speaker: speaker ?? '',
  text,
  gloss: null,
  audioUrl,
  marks: undefined,
});
