import { services } from '@/services';
import type { PlaySampleOptions } from '@/sound/device.types';
import type { PlaybackControl } from './playback';
import { getSpeechRate } from './speech-rate';

export type Model = { text: string; audioUrl?: string | null };

/** Says a text at the learner's rate: its recording, or another voice where there is none. To be run by a `play`. */
export const sayModel = ({ text, audioUrl }: Model, options?: PlaySampleOptions) =>
  services.audio.playSample(text, { url: audioUrl || undefined, rate: getSpeechRate(), ...options });

/** What a button does that plays one text: while the sound `id` plays, it stops that instead. */
export const playModel = (
  { play }: Pick<PlaybackControl, 'play'>,
  id: string,
  model: Model,
  options?: PlaySampleOptions,
) => void play(id, () => sayModel(model, options));
