import * as v from 'valibot';
import { orNull } from '../transport/wire';

export const spellHearResponse = v.object({
  letters: v.pipe(v.array(v.pipe(v.string(), v.minLength(1), v.maxLength(4))), v.maxLength(200)),
  /** One for each letter that the learner meant to spell, spaces left out; null when nothing was expected. */
  matched: orNull(v.array(v.boolean())),
});
export type SpellHearing = v.InferOutput<typeof spellHearResponse>;
