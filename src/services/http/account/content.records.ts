/*
 * Describes and checks the content of one target language. `contentOf` builds the same schema
 * twice: with `wireRecord` for the gateway's answer, whose names are like `max_seconds`, and with
 * `keptRecord` for the device's copy, whose names are like `maxSeconds`. What the first puts out
 * must therefore be valid input for the second. The exported types follow the first schema's
 * output.
 */
import * as v from 'valibot';
import { FLAG, languageCode, textIfAny } from '../transport/core.records';
import {
  absentAs,
  brokenAs,
  count,
  keptRecord,
  maybeAbsent,
  type RecordSchema,
  textMap,
  wholeNumber,
  wireRecord,
} from '../transport/wire';

const maxText = (length: number) => v.pipe(v.string(), v.maxLength(length));

/**
 * The values are checked by `textMap`, the keys afterwards. One key that doesn't fit fails the
 * whole map.
 */
const mapOf = <const S extends v.GenericSchema>(isKey: (key: string) => boolean, values: S) =>
  v.pipe(
    textMap(values),
    v.check((map) => Object.keys(map).every(isKey), 'a key that does not fit'),
  );

/**
 * By language, then by the key of the text: keys of up to 120 characters, texts of up to 2000.
 */
const packStrings = mapOf(
  (key) => v.is(languageCode, key),
  mapOf((key) => key.length <= 120, maxText(2000)),
);
const packTuning = mapOf((key) => key.length <= 40, v.number());

/** Where in its list a drill starts. */
const startIndex = absentAs(count, 0);

/**
 * Its names are the same on the wire and on the device, so a plain `v.object` does for both.
 */
const tone = v.object({
  id: v.string(),
  name: v.string(),
  contour: v.pipe(v.array(v.pipe(v.number(), v.minValue(1), v.maxValue(5))), v.minLength(1), v.maxLength(4)),
});

/**
 * Everything that the drills of one target language play and ask. It is read twice, as the gateway sends it and as the
 * device keeps it: `record` knows the names of the members in either.
 */
function contentOf(record: RecordSchema) {
  // `points` is a flat list of numbers, so its length is twice the number of corners: 6 makes a
  // triangle, and 200 allows 100 corners.
  const packFlag = v.pipe(
    record(FLAG),
    v.check(
      ({ shapes }) =>
        shapes.length <= 40 &&
        shapes.every((shape) => shape.kind !== 'polygon' || (shape.points.length >= 6 && shape.points.length <= 200)),
      'too many shapes, or a polygon with too few or too many points',
    ),
  );

  // `brokenAs` gives up a faulty member and keeps the pack, as for a flag with a bad shape. The
  // members without it are strict: a faulty `target` or `device_tts` fails the entire content.
  const targetPack = record({
    target: languageCode,
    phoneme_display: brokenAs(maxText(20), 'ipa'),
    device_tts: v.object({ ios: maxText(12), android: maxText(12) }),
    vocab_tiers: maybeAbsent(v.array(v.object({ id: v.string(), words: wholeNumber(), cefr: v.string() }))),
    vocab_unit: brokenAs(v.picklist(['word', 'lemma']), undefined),
    flag: brokenAs(packFlag, undefined),
    features: maybeAbsent(v.array(v.string())),
    strings: brokenAs(packStrings, undefined),
    tuning: brokenAs(packTuning, undefined),
  });

  // On the first reading `romanization` is undefined and takes its default from `ipa`. On the
  // second there is no `ipa`, and the kept `romanization` passes through. An empty text counts as
  // none, so the member is left out.
  const labSentence = v.pipe(
    // The gateway's `ipa` is kept as `romanization`.
    record({
      id: v.string(),
      text: v.string(),
      sample_url: textIfAny,
      ipa: maybeAbsent(v.string()),
      romanization: maybeAbsent(v.string()),
    }),
    v.transform(({ ipa, romanization = ipa, ...sentence }) => ({ ...sentence, ...(romanization && { romanization }) })),
  );

  // Here `ipa` is required and keeps its name, unlike in `labSentence`.
  const pairWord = record({ word: v.string(), ipa: v.string(), audio_url: textIfAny });
  const toneOption = record({ word: v.string(), tone: v.string(), audio_url: textIfAny });

  // `tones` and `pack` may be missing, the other parts may not. A tone question needs two to six
  // options.
  return record({
    version: v.string(),
    placement: record({
      start_index: startIndex,
      sentences: v.array(record({ id: v.string(), text: v.string(), max_seconds: v.pipe(v.number(), v.gtValue(0)) })),
    }),
    lab: record({ start_index: startIndex, sentences: v.array(labSentence) }),
    listening: record({
      start_index: startIndex,
      items: v.array(record({ id: v.string(), text: v.string(), hint: textIfAny, audio_url: textIfAny })),
    }),
    pairs: record({
      start_index: startIndex,
      items: v.array(
        record({
          id: v.string(),
          a: pairWord,
          b: pairWord,
          sound_a: v.string(),
          sound_b: v.string(),
          play: v.picklist(['a', 'b']),
        }),
      ),
    }),
    tones: maybeAbsent(
      record({
        start_index: startIndex,
        tones: v.array(tone),
        items: v.array(
          v.object({ id: v.string(), options: v.pipe(v.array(toneOption), v.minLength(2), v.maxLength(6)) }),
        ),
      }),
    ),
    pack: maybeAbsent(targetPack),
  });
}

export const contentResponse = contentOf(wireRecord);
/**
 * A change to a transform in `contentOf` has to hold here too, where its own earlier output comes
 * back in.
 */
export const keptContent = contentOf(keptRecord);
export type ContentBundle = v.InferOutput<typeof contentResponse>;
export type LabSentence = ContentBundle['lab']['sentences'][number];
export type ListeningItem = ContentBundle['listening']['items'][number];
export type SoundPair = ContentBundle['pairs']['items'][number];
export type ToneDrill = NonNullable<ContentBundle['tones']>;
