import { useState } from 'react';
import { services } from '@/services';
import type { LibraryParagraph } from '@/services/http/home/library.records';
import { usePlayback } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

type Place = { run: object; index: number; position: number | null };

/** Plays a text paragraph by paragraph, and tells where the voice is. */
export function useReadAloud(paragraphs: readonly LibraryParagraph[]) {
  const { playing, play } = usePlayback();
  const [place, setPlace] = useState<Place | null>(null);

  const toggle = () =>
    void play('all', async (alive) => {
      const run = {};
      for (const [index, { text, audioUrl, wordTimes }] of paragraphs.entries()) {
        if (!alive()) break;
        setPlace({ run, index, position: null });
        const end = await services.audio.playSample(text, {
          url: audioUrl ?? undefined,
          rate: getSpeechRate(),
          wordTimes: wordTimes ?? undefined,
          onProgress: (position) => {
            if (alive()) setPlace({ run, index, position });
          },
        });
        // Also by the system, as for a call: the next paragraph must not begin in the middle of that.
        if (end === 'stopped') break;
      }
      // A stopped run may end after the next has begun, whose mark it must leave alone.
      setPlace((shown) => (shown?.run === run ? null : shown));
    });

  return { active: playing ? place : null, toggle };
}
