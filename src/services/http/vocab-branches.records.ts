import * as v from 'valibot';
import { count, orNull } from './path-shared.records';
import { absentAs, wireRecord } from './wire';

const branch = { tier: count, stage: orNull(v.string()), title: v.string(), learned: count, total: count };

export const vocabBranchesResponse = v.object({
  core: absentAs(v.array(v.object(branch)), []),
  exam: absentAs(
    v.array(
      wireRecord({
        ...branch,
        topics: absentAs(v.array(v.string()), []),
        /** The range of exam scores that these words serve. */
        scale_from: orNull(v.number()),
        scale_to: orNull(v.number()),
      }),
    ),
    [],
  ),
  /** Words beside the path, which count toward no target. */
  extension: orNull(v.object({ learned: count, total: count })),
});
export type VocabBranches = v.InferOutput<typeof vocabBranchesResponse>;
export type VocabBranch = VocabBranches['core'][number];
export type ExamVocabBranch = VocabBranches['exam'][number];
