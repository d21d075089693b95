import { services } from '@/services';
import type { Take } from '@/sound/device.types';
import { lastTake } from '@/sound/recorder/last-take';
import type { PlaybackControl } from '@/voice/playback/playback';

/** Plays the learner's own voice, or stops it: the take that was graded, else whatever they said last. */
export const playOwn = (playback: PlaybackControl, graded: Take | null) =>
  void playback.play('you', () => services.audio.playRecording(graded ?? lastTake()));
