import type { HttpContext } from '../transport/client.types';
import { type VocabBranches, vocabBranchesResponse } from './vocab-branches.records';

export type VocabBranchesService = { get: () => Promise<VocabBranches> };

export const createHttpVocabBranches = ({ api }: HttpContext): VocabBranchesService => ({
  get: () => api.get('/v1/vocab/branches', vocabBranchesResponse),
});
