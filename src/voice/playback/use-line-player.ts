import { useState } from 'react';
import { sayModel } from './play-model';
import { usePlayback } from './playback';

type Line = { text: string; audioUrl: string | null };

/** Plays the lines one after another. `current` is the one that is heard now. */
export function useLinePlayer(lines: readonly Line[]) {
  const { playing, play, stop } = usePlayback();
  const [plays, setPlays] = useState(0);
  const [reached, setReached] = useState(0);
  const isPlaying = playing === 'all';

  async function playLines(alive: () => boolean) {
    setPlays((count) => count + 1);
    for (const [index, line] of lines.entries()) {
      if (!alive()) return;
      setReached(index);
      const end = await sayModel(line);
      // Also by the system, as for a call: the next line must not begin in the middle of that.
      if (end === 'stopped') return;
    }
  }

  const current = isPlaying ? reached : null;
  return { isPlaying, plays, current, toggle: () => void play('all', playLines), stop };
}
