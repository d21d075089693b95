import { services } from '@/services';
import type { PlaySampleOptions } from '@/sound/device.types';
import type { PlaybackControl } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

/** Plays a word or a sentence at the learner's speed. While the sound `id` plays, it stops that instead. */
export function playModel(
  { play }: Pick<PlaybackControl, 'play'>,
  id: string,
  { text, audioUrl }: { text: string; audioUrl?: string | null },
  options?: PlaySampleOptions,
) {
  void play(id, () =>
    services.audio.playSample(text, { url: audioUrl ?? undefined, rate: getSpeechRate(), ...options }),
  );
}
