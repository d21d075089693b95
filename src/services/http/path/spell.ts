import type { HttpContext } from '../transport/client.types';
import { takeOfFile } from './path-shared';
import { type SpellHearing, spellHearResponse } from './spell.records';

export type SpellService = {
  /** The letters heard in a recording; `expected` is what the learner meant to spell. */
  hear: (uri: string | null, expected?: string) => Promise<SpellHearing>;
};

export const createHttpSpell = ({ api, form }: HttpContext): SpellService => ({
  hear: async (uri, expected) =>
    api.postForm('/v1/spell/hear', await form({ expected: expected || undefined }, takeOfFile(uri)), spellHearResponse),
});
