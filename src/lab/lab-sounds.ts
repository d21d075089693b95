import { services } from '@/services';
import type { Take } from '@/sound/device.types';
import { lastTake } from '@/sound/recorder/last-take';
import type { PlaybackControl } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

/** Says a model at the learner's speed. Without an address the text is read out. */
export const sayModel = (text: string, url?: string) => services.audio.playSample(text, { url, rate: getSpeechRate() });

/** Plays the model of a sentence, or stops it. */
export const playModel = (playback: PlaybackControl, text: string, url?: string) =>
  void playback.play('sample', () => sayModel(text, url));

/** Plays the learner's own voice, or stops it: the take that was graded, else whatever they said last. */
export const playOwn = (playback: PlaybackControl, graded: Take | null) =>
  void playback.play('you', () => services.audio.playRecording(graded ?? lastTake()));
