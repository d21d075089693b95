import { useState } from 'react';
import type { LibraryParagraph } from '@/services/http/home/library.records';
import { sayModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';

type Place = { run: object; index: number; position: number | null };

/** Plays a text paragraph by paragraph, and tells where the voice is. */
export function useReadAloud(paragraphs: readonly LibraryParagraph[]) {
  const { playing, play } = usePlayback();
  const [place, setPlace] = useState<Place | null>(null);

  const toggle = () =>
    void play('all', async (alive) => {
      const run = {};
      for (const [index, paragraph] of paragraphs.entries()) {
        if (!alive()) break;
        setPlace({ run, index, position: null });
        const end = await sayModel(paragraph, {
          wordTimes: paragraph.wordTimes ?? undefined,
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
