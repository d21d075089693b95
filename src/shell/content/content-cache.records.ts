/*
 * Checks at run time that an unknown value has the shape of a ContentBundle and returns it typed.
 * Small schemas for texts, indices and words are shared by the sections, and a single failing part
 * rejects the whole bundle. An object schema drops keys it does not list: a new required field of
 * ContentBundle fails to compile here, but a new optional one has to be added by hand or it is
 * lost without an error.
 */
import * as v from 'valibot';
import type { ContentBundle } from '@/services/http/account/content.records';

const text = v.string();
/**
 * The key may be absent, but a null in its place fails.
 */
const maybeText = v.optional(text);
/**
 * Takes 0 and up in whole numbers: 0 passes, -1 and 1.5 fail. The length of the list beside it is
 * not compared.
 */
const startIndex = v.pipe(v.number(), v.integer(), v.minValue(0));
const pairWord = v.object({ word: text, ipa: text, audioUrl: maybeText });
/**
 * Named so that the shapes of the flag can use the shorthand property; any string passes as a
 * colour.
 */
const fill = text;

/**
 * The bundle as an earlier run kept it. Its finer rules held when it came from the gateway; this makes sure that a
 * text which another version of the app wrote has the parts that the screens read.
 */
export const keptBundle: v.GenericSchema<unknown, ContentBundle> = v.object({
  version: text,
  placement: v.object({ startIndex, sentences: v.array(v.object({ id: text, text, maxSeconds: v.number() })) }),
  lab: v.object({
    startIndex,
    sentences: v.array(v.object({ id: text, text, sampleUrl: maybeText, romanization: maybeText })),
  }),
  listening: v.object({
    startIndex,
    items: v.array(v.object({ id: text, text, hint: maybeText, audioUrl: maybeText })),
  }),
  pairs: v.object({
    startIndex,
    items: v.array(
      v.object({ id: text, a: pairWord, b: pairWord, soundA: text, soundB: text, play: v.picklist(['a', 'b']) }),
    ),
  }),
  tones: v.optional(
    v.object({
      startIndex,
      tones: v.array(v.object({ id: text, name: text, contour: v.array(v.number()) })),
      items: v.array(
        v.object({ id: text, options: v.array(v.object({ word: text, tone: text, audioUrl: maybeText })) }),
      ),
    }),
  ),
  pack: v.optional(
    v.object({
      target: text,
      phonemeDisplay: text,
      deviceTts: v.object({ ios: text, android: text }),
      vocabTiers: v.optional(v.array(v.object({ id: text, words: v.number(), cefr: text }))),
      vocabUnit: v.optional(v.picklist(['word', 'lemma'])),
      features: v.optional(v.array(text)),
      strings: v.optional(v.record(text, v.record(text, text))),
      tuning: v.optional(v.record(text, v.number())),
      flag: v.optional(
        v.object({
          viewBox: v.tuple([v.number(), v.number()]),
          shapes: v.array(
            v.variant('kind', [
              v.object({ kind: v.literal('rect'), x: v.number(), y: v.number(), w: v.number(), h: v.number(), fill }),
              v.object({ kind: v.literal('circle'), cx: v.number(), cy: v.number(), r: v.number(), fill }),
              v.object({ kind: v.literal('polygon'), points: v.array(v.number()), fill }),
            ]),
          ),
        }),
      ),
    }),
  ),
});
