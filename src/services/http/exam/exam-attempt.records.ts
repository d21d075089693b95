/*
 * Checks what the gateway sends for one exam attempt and turns it into a typed record. The root is
 * attemptResponse, which passes each section to the schema for its skill and reads the result,
 * null while the attempt is open. Smaller schemas read a voice line and the reply to a saved
 * draft, and DraftUpdate types the changes to keep.
 */
import * as v from 'valibot';
import { maybeAbsent, orNothing, orNull, textOrNull, wireRecord } from '../transport/wire';
import { attemptKind, bandEstimate, examLessonRef, weakArea } from './exam.records';
import { listeningSection, readingSection } from './exam-questions.records';
import type { ListenCursor } from './exam-section.records';
import { speakingSection } from './exam-speaking.records';
import { writingSection } from './exam-writing.records';

/**
 * The literal skill selects the schema, so an unknown skill fails the whole attempt instead of
 * dropping one section.
 */
const section = v.variant('skill', [listeningSection, readingSection, writingSection, speakingSection]);
export type ExamSection = v.InferOutput<typeof section>;

/**
 * Here next must be sent, if only as null, whereas next_level may be missing and then reads as
 * null.
 */
const attemptResult = wireRecord({
  overall: bandEstimate,
  skills: wireRecord({
    listening: maybeAbsent(bandEstimate),
    reading: maybeAbsent(bandEstimate),
    writing: maybeAbsent(bandEstimate),
    speaking: maybeAbsent(bandEstimate),
  }),
  weak: v.array(weakArea),
  next: v.nullable(examLessonRef),
  /** A test one level up or down, to try next. */
  next_level: orNull(
    wireRecord({
      direction: v.picklist(['up', 'down']),
      band: v.number(),
      item_id: v.string(),
      title: v.string(),
      minutes: v.number(),
    }),
  ),
});
export type AttemptResult = v.InferOutput<typeof attemptResult>;

export const attemptResponse = wireRecord({
  id: v.string(),
  kind: attemptKind,
  item_id: v.string(),
  title: v.string(),
  status: v.picklist(['open', 'finished']),
  sections: v.array(section),
  /** Null until the attempt is finished. */
  result: v.nullable(attemptResult),
});
export type ExamAttempt = v.InferOutput<typeof attemptResponse>;

export const voiceLineResponse = wireRecord({ audio_url: textOrNull, text: textOrNull });
export type VoiceLine = v.InferOutput<typeof voiceLineResponse>;

export const draftSavedResponse = orNothing(wireRecord({ saved: v.boolean() }));

/** What to keep of a section's draft; a member that isn't named stays as the gateway has it. */
export type DraftUpdate = {
  answers?: Readonly<Record<string, string>>;
  flagged?: readonly number[];
  /**
   * Null counts as named, so it isn't the same as leaving the cursor out.
   */
  cursor?: ListenCursor | null;
  texts?: Readonly<Record<string, string>>;
  activeS?: number;
  savedAt?: string;
};
