/*
 * Checks the speech engine's raw judgement of a take, nested from phonemes through words to the
 * whole response. The exported types are inferred from the schemas, so the two change together.
 * Members keep their snake_case names, since plain valibot objects rename nothing.
 */
import * as v from 'valibot';
import { filledText, ratio } from '../transport/wire';

const engineLevel = v.picklist(['ok', 'accent', 'error']);

/**
 * Only `p` and `score` must be sent. An optional member may be missing, but null in its place
 * fails the whole response.
 */
const phoneme = v.object({
  p: filledText,
  ipa: v.optional(v.string()),
  level: v.optional(engineLevel),
  score: v.number(),
  error: v.optional(v.picklist(['substitution', 'deletion', 'insertion'])),
  said: v.optional(v.string()),
  said_ipa: v.optional(v.string()),
  confidence: v.optional(ratio),
});
export type RawPhoneme = v.InferOutput<typeof phoneme>;

/**
 * A missing `phonemes` stays undefined and an empty list stays empty, so readers must handle both.
 * `stress` comes whole or not at all.
 */
const word = v.object({
  word: filledText,
  ipa: v.optional(v.string()),
  level: v.optional(engineLevel),
  start: v.optional(v.number()),
  end: v.optional(v.number()),
  accuracy: v.optional(v.number()),
  phonemes: v.optional(v.array(phoneme)),
  stress: v.optional(v.object({ expected: v.number(), detected: v.number(), ok: v.boolean() })),
});
export type RawWord = v.InferOutput<typeof word>;

/** What the speech engine says of a take, under the engine's own names. */
export const pronounceResponseRaw = v.object({
  engine_version: v.string(),
  unavailable: v.optional(v.array(v.string())),
  sentence: v.object({
    accuracy: v.number(),
    fluency: v.optional(v.number()),
    prosody: v.optional(v.number()),
    completeness: v.optional(v.number()),
    ga_accent: v.optional(v.number()),
    confidence: v.optional(ratio),
  }),
  words: v.array(word),
  prosody: v.optional(
    v.object({
      f0_contour: v.optional(v.array(v.number())),
      reference_f0: v.optional(v.array(v.number())),
      final_contour: v.optional(v.string()),
      npvi_vowel: v.optional(v.number()),
    }),
  ),
  fluency: v.optional(
    v.object({
      speech_rate_spm: v.optional(v.number()),
      pauses: v.optional(v.array(v.object({ at: v.number(), ms: v.number() }))),
      filled_pauses: v.optional(v.number()),
    }),
  ),
});
export type RawPronunciation = v.InferOutput<typeof pronounceResponseRaw>;
