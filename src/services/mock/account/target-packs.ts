/*
 * Builds the sample target packs for English and Spanish. Texts and examples come as pairs of both
 * app languages, and `strings` splits them into one table per language with the same keys in each.
 * The flags are taken from the language catalog, whose shapes are shared, not copied.
 */
import type { TargetPack } from '@/core/target';
import { LANGUAGE_CATALOG } from './language-catalog';
import { ENGLISH_EXAMPLES, SPANISH_EXAMPLES } from './target-packs-examples';
import { type BothTexts, ENGLISH_TEXTS, SPANISH_TEXTS } from './target-packs-texts';

type Texts = Readonly<Record<string, BothTexts>>;

function strings(texts: Texts, examples: Texts): TargetPack['strings'] {
  // An example stored under `x` gets the key `example_gloss.x.0`. The examples come last, so on an
  // equal key they would win over the texts.
  const all: [string, BothTexts][] = [
    ...Object.entries(texts),
    ...Object.entries(examples).map(([id, both]): [string, BothTexts] => [`example_gloss.${id}.0`, both]),
  ];
  return {
    en: Object.fromEntries(all.map(([key, [english]]) => [key, english])),
    vi: Object.fromEntries(all.map(([key, [, vietnamese]]) => [key, vietnamese])),
  };
}

/**
 * An unknown target yields an empty object, so that spreading it leaves `flag` out of the pack
 * instead of setting it to `undefined`.
 */
function flagOf(target: string): Pick<TargetPack, 'flag'> {
  const flag = LANGUAGE_CATALOG.available.find((option) => option.target === target)?.flag;
  return flag ? { flag: { viewBox: flag.view_box, shapes: flag.shapes } } : {};
}

/** What the app shows of each target language that has sample data. */
export const MOCK_TARGET_PACKS: Readonly<Record<string, TargetPack>> = {
  en: {
    target: 'en',
    phonemeDisplay: 'ipa',
    deviceTts: { ios: 'en-US', android: 'en' },
    vocabUnit: 'word',
    vocabTiers: [
      { id: 'V0', words: 250, cefr: 'Pre-A1' },
      { id: 'V1', words: 720, cefr: 'A1' },
      { id: 'V2', words: 2500, cefr: 'A2' },
      { id: 'V3', words: 5000, cefr: 'B2' },
    ],
    ...flagOf('en'),
    strings: strings(ENGLISH_TEXTS, ENGLISH_EXAMPLES),
  },
  es: {
    target: 'es',
    phonemeDisplay: 'ipa',
    deviceTts: { ios: 'es-MX', android: 'es' },
    vocabUnit: 'lemma',
    vocabTiers: [
      { id: 'V0', words: 250, cefr: 'Pre-A1' },
      { id: 'V1', words: 800, cefr: 'A1' },
      { id: 'V2', words: 2000, cefr: 'A2' },
      { id: 'V3', words: 4000, cefr: 'B2' },
    ],
    ...flagOf('es'),
    strings: strings(SPANISH_TEXTS, SPANISH_EXAMPLES),
  },
};
