/*
 * Checks a practice set from the gateway and gives it camelCase keys.
 */
import * as v from 'valibot';
import { exercise, filledText, orNull, paragraph, question, reason } from './path-shared.records';
import { absentAs, wireRecord } from './wire';

/**
 * `kind` isn't checked against the lists: a missing `questions` or `exercises` reads as empty, so
 * expect either to be empty.
 */
export const practiceSetResponse = wireRecord({
  set_id: filledText,
  micro_skill: v.object({ id: filledText, title: v.string() }),
  kind: v.picklist(['questions', 'exercises']),
  passage: orNull(
    wireRecord({ heading: orNull(v.string()), paragraphs: v.array(paragraph), audio_url: orNull(v.string()) }),
  ),
  questions: absentAs(v.array(question), []),
  exercises: absentAs(v.array(exercise), []),
  reason,
});
export type PracticeSet = v.InferOutput<typeof practiceSetResponse>;
