import * as v from 'valibot';
import { absentAs, count, numberOrNull, orNull, textOrNull, wireRecord } from '../transport/wire';

const branch = { tier: count, stage: textOrNull, title: v.string(), learned: count, total: count };

export const vocabBranchesResponse = v.object({
  core: absentAs(v.array(v.object(branch)), []),
  exam: absentAs(
    v.array(
      wireRecord({
        ...branch,
        topics: absentAs(v.array(v.string()), []),
        /** The range of exam scores that these words serve. */
        scale_from: numberOrNull,
        scale_to: numberOrNull,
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
