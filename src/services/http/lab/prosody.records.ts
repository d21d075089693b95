import * as v from 'valibot';
import { count, wireRecord } from '../transport/wire';

const contour = v.array(v.number());

/** The learner's intonation beside the model's. */
export const prosodyResponse = v.object({
  sentence: v.string(),
  model: contour,
  learner: contour,
  /** Words placed at a fraction of the contour's length; stressed ones are bold. */
  labels: v.array(v.object({ text: v.string(), at: v.number(), bold: v.optional(v.boolean()) })),
  stress: wireRecord({
    word: v.string(),
    syllables: v.pipe(v.array(v.string()), v.minLength(1)),
    model_index: count,
    learner_index: count,
  }),
});
export type ProsodyView = v.InferOutput<typeof prosodyResponse>;
