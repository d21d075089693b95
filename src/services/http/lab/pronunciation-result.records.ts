import * as v from 'valibot';
import { clamp } from '@/core/numbers';
import { getConfig } from '@/core/remote-config';
import { arpabetToIpa } from '../../arpabet';
import type { PronunciationLevel } from '../../constants';
import { pronounceResponseRaw, type RawPhoneme, type RawPronunciation, type RawWord } from './pronunciation.records';

export type PronunciationPhoneme = {
  /** The expected sound in the engine's ARPAbet. */
  symbol: string;
  ipa: string;
  score: number;
  level: PronunciationLevel;
  /** Only when the engine is sure enough of it. */
  error?: 'substitution' | 'deletion' | 'insertion';
  /** The sound that was heard instead. */
  saidIpa?: string;
};

export type PronunciationWord = {
  text: string;
  /** Between slashes. */
  ipa: string | null;
  score: number | null;
  level: PronunciationLevel;
  phonemes: PronunciationPhoneme[];
  stress?: { expected: number; detected: number; ok: boolean };
};

/** A graded take. Scores run from 0 to 100. */
export type PronunciationResult = {
  engineVersion: string;
  /** Measures that the engine couldn't give, such as "prosody". */
  unavailable: string[];
  understandable: number;
  accent: number | null;
  fluency: number | null;
  words: PronunciationWord[];
  badCount: number;
  /** The word to practise first. */
  fixFirst: PronunciationWord | null;
};

const ENGINE_LEVELS = { ok: 'good', accent: 'near', error: 'bad' } as const;

// "none" is nothing to judge, which is better news than "near".
const BEST_FIRST: readonly PronunciationLevel[] = ['good', 'none', 'near', 'bad'];

/** For sorting, worst first. */
export const compareLevels = (a: PronunciationLevel, b: PronunciationLevel) =>
  BEST_FIRST.indexOf(b) - BEST_FIRST.indexOf(a);

export const worstLevel = (levels: readonly PronunciationLevel[]): PronunciationLevel =>
  [...levels].sort(compareLevels)[0] ?? 'none';

/** A low score that the engine isn't sure of is never called bad. */
export function scoreToLevel(score: number | null | undefined, confidence?: number): PronunciationLevel {
  if (typeof score !== 'number' || Number.isNaN(score)) return 'none';
  const { scoreGoodMin, scoreNearMin, minErrorConfidence } = getConfig();
  const clamped = clamp(score, 0, 100);
  if (clamped >= scoreGoodMin) return 'good';
  if (clamped >= scoreNearMin) return 'near';
  return confidence !== undefined && confidence < minErrorConfidence ? 'near' : 'bad';
}

const slashed = (ipa: string) => `/${ipa}/`;

function toPhoneme(raw: RawPhoneme): PronunciationPhoneme {
  const phoneme = {
    symbol: raw.p,
    ipa: raw.ipa ?? arpabetToIpa(raw.p),
    score: raw.score,
    level: raw.level ? ENGINE_LEVELS[raw.level] : scoreToLevel(raw.score, raw.confidence),
  };
  if (raw.error === undefined || (raw.confidence ?? 1) < getConfig().minErrorConfidence) return phoneme;
  const saidIpa = raw.said_ipa ?? (raw.said && arpabetToIpa(raw.said));
  return { ...phoneme, error: raw.error, ...(saidIpa && { saidIpa }) };
}

function wordIpa({ ipa, phonemes = [] }: RawWord): string | null {
  if (ipa) return slashed(ipa);
  if (phonemes.length === 0) return null;
  // The engine's notation and the table's don't mix within a word.
  const known = phonemes.every((phoneme) => phoneme.ipa);
  return slashed(phonemes.map((phoneme) => (known ? phoneme.ipa : arpabetToIpa(phoneme.p))).join(''));
}

function toWord(raw: RawWord): PronunciationWord {
  const phonemes = (raw.phonemes ?? []).map(toPhoneme);
  const ownLevel = raw.level ? ENGINE_LEVELS[raw.level] : scoreToLevel(raw.accuracy);
  return {
    text: raw.word,
    ipa: wordIpa(raw),
    score: raw.accuracy ?? null,
    level: worstLevel([ownLevel, ...phonemes.map(({ level }) => level)]),
    phonemes,
    ...(raw.stress && { stress: raw.stress }),
  };
}

/** Worst level first, then lowest score; words without a score come last among their equals. */
const byNeed = (a: PronunciationWord, b: PronunciationWord) =>
  compareLevels(a.level, b.level) || (a.score ?? 101) - (b.score ?? 101);

function toResult({ engine_version, unavailable = [], sentence, words: rawWords }: RawPronunciation) {
  const words = rawWords.map(toWord);
  const toFix = words.filter(({ level }) => level === 'bad' || level === 'near').sort(byNeed);
  return {
    engineVersion: engine_version,
    unavailable,
    understandable: sentence.accuracy,
    accent: sentence.ga_accent ?? null,
    fluency: sentence.fluency ?? null,
    words,
    badCount: words.filter(({ level }) => level === 'bad').length,
    fixFirst: toFix[0] ?? null,
  };
}

/** Reads the engine's payload into levels, under the grading thresholds of this moment. */
export const pronunciation = v.pipe(
  pronounceResponseRaw,
  v.transform((raw): PronunciationResult => toResult(raw)),
);

export const toPronunciationResult = (raw: unknown): PronunciationResult => v.parse(pronunciation, raw);

/** `assessmentId` finds the take again, for its intonation or in a problem report. */
export type LabAssessment = PronunciationResult & { assessmentId: string };
