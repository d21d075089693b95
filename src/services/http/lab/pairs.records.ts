import * as v from 'valibot';
import { onlyMember } from '../transport/wire';

/** One of the two words of a minimal pair. */
const pairWord = v.picklist(['a', 'b']);
export type PairWord = v.InferOutput<typeof pairWord>;

export const pairJudgementResponse = onlyMember('heard', pairWord);
