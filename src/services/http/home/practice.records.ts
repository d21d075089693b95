import * as v from 'valibot';
import { pronunciationLevel } from '../transport/core.records';
import { wireRecord } from '../transport/wire';

export const practiceResponse = wireRecord({
  /** Sounds to work on, each with an example word. */
  focus: v.array(
    v.object({
      ipa: v.string(),
      level: pronunciationLevel,
      word: v.string(),
      note: v.picklist(['oftenWrong', 'oftenDropped']),
    }),
  ),
  /** Good sounds of the sound map, and all of them. */
  map_good: v.number(),
  map_total: v.pipe(v.number(), v.gtValue(0)),
});
export type PracticeOverview = v.InferOutput<typeof practiceResponse>;
