import { services } from '@/services';
import { usePlayback } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

/** One button that plays a recording, or has the text spoken where there is none, and stops it again. */
export function useModelSound(id: string, text: string, url: string | null) {
  const { playing, play } = usePlayback();
  return {
    isPlaying: playing === id,
    toggle: () =>
      void play(id, () => services.audio.playSample(text, { url: url ?? undefined, rate: getSpeechRate() })),
  };
}
