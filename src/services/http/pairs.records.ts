import * as v from 'valibot';

/** One of the two words of a minimal pair. */
const pairWord = v.picklist(['a', 'b']);
export type PairWord = v.InferOutput<typeof pairWord>;

export const pairJudgementResponse = v.pipe(
  v.object({ heard: pairWord }),
  v.transform((answer) => answer.heard),
);
