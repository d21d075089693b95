import { useEffect, useState } from 'react';
import { services } from '@/services';
import type { FilmsForWords } from '@/services/http/vocabulary/vocab-scenes.records';
import { afterSendingActs } from '../unsent-acts';

/** Null while the unit isn't loaded. */
export type UnitBlocks = readonly { id: string; kind: string }[] | null;

export type UnitFilms = FilmsForWords & {
  unitWords: string[];
  /** The unit's words that occur in a film. */
  inFilms: Set<string>;
  /** Those of them in a film that the learner has watched. */
  seen: Set<string>;
};

function unitFilmsOf(unitWords: string[], answer: FilmsForWords): UnitFilms {
  const appearances = (id: string) => answer.words[id] ?? [];
  return {
    ...answer,
    unitWords,
    inFilms: new Set(unitWords.filter((id) => appearances(id).length > 0)),
    seen: new Set(unitWords.filter((id) => appearances(id).some(({ watched }) => watched))),
  };
}

async function loadUnitFilms(unitId: string, blockIds: string[]): Promise<UnitFilms | null> {
  const blocks = await Promise.all(blockIds.map((id) => services.blocks.get(unitId, id)));
  const words = [...new Set(blocks.flatMap((block) => (block.kind === 'vocab' ? block.words : [])))];
  return words.length === 0
    ? null
    : unitFilmsOf(words, await afterSendingActs(() => services.vocab.filmsForWords(words)));
}

/** The films that hold a unit's words; null when none are known. A new `refreshKey` asks again. */
export function useUnitFilms(unitId: string, blocks: UnitBlocks, refreshKey = 0): UnitFilms | null {
  const [films, setFilms] = useState<UnitFilms | null>(null);
  // As a text: the same blocks in a new list start no load.
  const vocabBlocks = JSON.stringify((blocks ?? []).filter(({ kind }) => kind === 'vocab').map(({ id }) => id));

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new `refreshKey` is a request to load again.
  useEffect(() => {
    const blockIds: string[] = JSON.parse(vocabBlocks);
    if (blockIds.length === 0) return;
    let isWanted = true;
    void loadUnitFilms(unitId, blockIds)
      .catch(() => null)
      .then((loaded) => {
        if (isWanted) setFilms(loaded);
      });
    return () => {
      isWanted = false;
    };
  }, [unitId, vocabBlocks, refreshKey]);

  return films;
}
