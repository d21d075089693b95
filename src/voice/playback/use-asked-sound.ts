import { useState } from 'react';
import type { PlaySampleOptions } from '@/sound/device.types';
import { type Model, sayModel } from './play-model';
import type { PlaybackControl } from './playback';

export type AskedSound = {
  /** Plays it under the given id; while it plays, stops it. */
  listen: () => Promise<void>;
  isHeard: boolean;
  /** It could not be played, as on a device without a voice for the language. */
  hasFailed: boolean;
  /** Takes an answer once there was something to hear. Until then, a press on an answer plays the sound. */
  answer: (take: () => void) => void;
};

type AskedOptions = PlaySampleOptions & {
  /** With another turn, another sound is asked. */
  turn?: unknown;
  onSilent?: () => void;
};

/** What an exercise asks by ear alone. Nobody is graded on a sound that they never heard. */
export function useAskedSound(
  { playing, play }: PlaybackControl,
  id: string,
  model: Model,
  { turn, onSilent, ...options }: AskedOptions = {},
): AskedSound {
  const [latest, setLatest] = useState({ turn, isHeard: false, hasFailed: false });
  const { isHeard, hasFailed } = latest.turn === turn ? latest : { isHeard: false, hasFailed: false };

  const listen = () =>
    play(id, async (isAlive) => {
      let isKnown = isHeard;
      const hear = () => {
        isKnown = true;
        setLatest({ turn, isHeard: true, hasFailed });
      };
      const end = await sayModel(model, { ...options, onStart: hear });
      if (!isAlive() || isKnown) return;
      // Not every voice says that it begins.
      if (end === 'ended') hear();
      if (end !== 'failed') return;
      setLatest({ turn, isHeard: false, hasFailed: true });
      onSilent?.();
    });

  return {
    listen,
    isHeard,
    hasFailed,
    answer(take) {
      if (isHeard) take();
      else if (playing !== id) void listen();
    },
  };
}
