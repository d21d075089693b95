import { useState } from 'react';
import { sayModel } from './play-model';
import { usePlayback } from './playback';

type Line = { text: string; audioUrl: string | null };

/** Plays the lines one after another. `current` is the one that is heard now. */
export function useLinePlayer(lines: readonly Line[]) {
  const { playing, play, stop } = usePlayback();
  const [plays, setPlays] = useState(0);
  const [reached, setReached] = useState(0);
  const [isHeard, setHeard] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const isPlaying = playing === 'all';

  async function playLines(alive: () => boolean) {
    setPlays((count) => count + 1);
    for (const [index, line] of lines.entries()) {
      if (!alive()) return;
      setReached(index);
      const end = await sayModel(line, { onStart: () => setHeard(true) });
      // Not every voice says that it begins.
      if (end === 'ended') setHeard(true);
      if (end === 'failed') setFailed(true);
      // Also by the system, as for a call: the next line must not begin in the middle of that.
      if (end === 'stopped') return;
    }
  }

  const current = isPlaying ? reached : null;
  return { isPlaying, plays, current, isHeard, hasFailed, toggle: () => void play('all', playLines), stop };
}
