import * as v from 'valibot';
import { CEFR_LEVELS, LEARNER_LEVELS } from '../../constants';
import { count, wireRecord } from './wire';

export const cefr = v.picklist(CEFR_LEVELS);
export const learnerLevel = v.picklist(LEARNER_LEVELS);
export const pronunciationLevel = v.picklist(['good', 'near', 'bad', 'none']);

export const languageCode = v.pipe(v.string(), v.regex(/^[a-z]{2,3}$/));

/** A text that says nothing when it is empty, null or missing; its member is then missing. */
export const textIfAny = v.pipe(
  v.nullish(v.string()),
  v.transform((text) => text || undefined),
);

const fill = v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i));

/** A flag drawn from shapes. Where flags come from, their own limits apply on top. */
export const FLAG = {
  view_box: v.strictTuple([v.number(), v.number()]),
  shapes: v.array(
    v.variant('kind', [
      v.object({ kind: v.literal('rect'), x: v.number(), y: v.number(), w: v.number(), h: v.number(), fill }),
      v.object({ kind: v.literal('circle'), cx: v.number(), cy: v.number(), r: v.number(), fill }),
      v.object({ kind: v.literal('polygon'), points: v.array(v.number()), fill }),
    ]),
  ),
};
export const flagShapes = wireRecord(FLAG);

/** When each word of a text is spoken: the word at offset `at`, in seconds. */
export const wordTimes = v.array(v.object({ at: count, start: v.number(), end: v.number() }));
