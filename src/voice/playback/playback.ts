import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { services } from '@/services';
import { holdAudioPlaying } from '@/sound/guide-gate';

export type PlaybackControl = {
  /** The id of this control's sound that plays now. */
  playing: string | null;
  /**
   * Stops every other sound, then runs `run`, which does the playing. `alive` tells it whether it is still wanted, to
   * be asked after each wait. The same id again stops the sound.
   */
  play: (id: string, run: (alive: () => boolean) => unknown) => Promise<void>;
  stop: () => void;
};

/** The newest play of the whole app; only that one is wanted. */
let newest: object | null = null;

function createControl(show: (playing: string | null) => void) {
  let current: { id: string } | null = null;
  let isLeft = false;

  function stop() {
    current = null;
    services.audio.stop();
    show(null);
  }

  return {
    stop,
    async play(id: string, run: (alive: () => boolean) => unknown) {
      // The screen may ask after a wait that has outlasted it.
      if (isLeft) return;
      if (current?.id === id) return stop();
      const mine = { id };
      current = mine;
      newest = mine;
      services.audio.stop();
      show(id);
      const release = holdAudioPlaying();
      try {
        await run(() => current === mine && newest === mine);
      } finally {
        release();
        if (current === mine) {
          current = null;
          show(null);
        }
      }
    },
    /** The screen is seen, until the returned function is called: then it is covered or closed. */
    enter() {
      isLeft = false;
      return () => {
        isLeft = true;
        // A sound that another screen has started meanwhile goes on.
        if (current && current === newest) stop();
      };
    },
  };
}

/** Plays the sounds of one screen, one at a time in the whole app. `play` and `stop` never change. */
export function usePlayback(): PlaybackControl {
  const [playing, setPlaying] = useState<string | null>(null);
  const [control] = useState(() => createControl(setPlaying));
  useFocusEffect(useCallback(() => control.enter(), [control]));
  return { playing, play: control.play, stop: control.stop };
}
