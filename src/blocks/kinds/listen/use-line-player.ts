/*
 * Runs the lines through the shared playback one by one, and counts the plays and the line reached
 * for display.
 */
import { useState } from 'react';
import { services } from '@/services';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { usePlayback } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

export type Lines = PathBlockOf<'listen'>['lines'];

/** Plays the lines one after another. `current` is the one that is heard now. */
export function useLinePlayer(lines: Lines) {
  const { playing, play, stop } = usePlayback();
  const [plays, setPlays] = useState(0);
  // Keeps its last value after a run, so `current` gives it out only while playing.
  const [reached, setReached] = useState(0);
  const isPlaying = playing === 'all';

  async function playLines(alive: () => boolean) {
    setPlays((count) => count + 1);
    for (const [index, { text, audioUrl }] of lines.entries()) {
      // Asked before each line, so a run that has been stopped starts no further one.
      if (!alive()) return;
      setReached(index);
      await services.audio.playSample(text, { url: audioUrl ?? undefined, rate: getSpeechRate() });
    }
  }

  return { isPlaying, plays, current: isPlaying ? reached : null, toggle: () => void play('all', playLines), stop };
}
