import * as v from 'valibot';
import { absentOrNullAs, maybeAbsent, orNull, textOrNull, wireRecord } from '../transport/wire';
import { listeningPlays, noUnlessTrue } from './exam.records';

export const textOrEmpty = absentOrNullAs(v.string(), '');
export const numberOrZero = absentOrNullAs(v.number(), 0);
export const maybeNumber = absentOrNullAs(v.number(), undefined);
export const textByKey = v.record(v.string(), v.string());
const maybeTexts = absentOrNullAs(textByKey, undefined);
export const criteria = orNull(v.record(v.string(), v.number()));

/** Present only when true. */
export const trueOrAbsent = v.pipe(
  noUnlessTrue,
  v.transform((yes) => yes || undefined),
);
/** A list that is missing in the record when it has nothing in it. */
export const textsIfAny = v.pipe(
  absentOrNullAs(v.array(v.string()), []),
  v.transform((list) => (list.length > 0 ? list : undefined)),
);

const listenCursor = wireRecord({ part: v.number(), line: v.number() });
export type ListenCursor = v.InferOutput<typeof listenCursor>;

const sectionDraft = wireRecord({
  /** By question number. */
  answers: maybeTexts,
  flagged: absentOrNullAs(v.array(v.number()), undefined),
  cursor: maybeAbsent(v.nullable(listenCursor)),
  /** By writing task. */
  texts: maybeTexts,
  saved_at: textOrNull,
});

/** What every section has, whichever skill it tests. */
export const sectionTop = {
  key: v.string(),
  status: v.picklist(['open', 'done']),
  minutes: v.number(),
  deadline_at: textOrNull,
  /** The clock counts active time and may rest, instead of running to a deadline. */
  pausable: noUnlessTrue,
  active_s: numberOrZero,
  draft: orNull(sectionDraft),
  late: noUnlessTrue,
  plays: absentOrNullAs(listeningPlays, undefined),
  navigation: absentOrNullAs(
    wireRecord({
      back_between_tasks: v.boolean(),
      free_inside_tasks: orNull(v.array(v.number())),
    }),
    undefined,
  ),
};
