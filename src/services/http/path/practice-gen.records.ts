/*
 * Reads a practice set and renames its wire fields for the app, with passages, questions and
 * exercises checked by the shared path schemas. A list that wasn't sent reads as [], whatever
 * `kind` says.
 */
import * as v from 'valibot';
import { absentAs, filledText, orNull, textOrNull, wireRecord } from '../transport/wire';
import { exercise, paragraph, question, reason } from './path-shared.records';

export const practiceSetResponse = wireRecord({
  set_id: filledText,
  micro_skill: v.object({ id: filledText, title: v.string() }),
  kind: v.picklist(['questions', 'exercises']),
  passage: orNull(wireRecord({ heading: textOrNull, paragraphs: v.array(paragraph), audio_url: textOrNull })),
  questions: absentAs(v.array(question), []),
  exercises: absentAs(v.array(exercise), []),
  reason,
});
export type PracticeSet = v.InferOutput<typeof practiceSetResponse>;
