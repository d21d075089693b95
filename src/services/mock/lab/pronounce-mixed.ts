import type { RawPronunciation } from '../../http/lab/pronunciation.records';

/** "Could you tell me where the third gate is?", well read but for one word. */
export const pronounceMixed: RawPronunciation = {
  engine_version: 'mock-0.0.1',
  sentence: { accuracy: 82, fluency: 74, prosody: 64, completeness: 100, ga_accent: 61, confidence: 0.86 },
  words: [
    {
      word: 'Could',
      accuracy: 90,
      phonemes: [
        { p: 'K', score: 92 },
        { p: 'UH', score: 88 },
        { p: 'D', score: 90 },
      ],
    },
    {
      word: 'you',
      accuracy: 91,
      phonemes: [
        { p: 'Y', score: 90 },
        { p: 'UW', score: 92 },
      ],
    },
    {
      word: 'tell',
      accuracy: 89,
      phonemes: [
        { p: 'T', score: 90 },
        { p: 'EH', score: 88 },
        { p: 'L', score: 89 },
      ],
    },
    {
      word: 'me',
      accuracy: 93,
      phonemes: [
        { p: 'M', score: 94 },
        { p: 'IY', score: 92 },
      ],
    },
    {
      word: 'where',
      accuracy: 68,
      phonemes: [
        { p: 'W', score: 90 },
        { p: 'EH', score: 80 },
        { p: 'R', score: 64, confidence: 0.8 },
      ],
    },
    {
      word: 'the',
      accuracy: 62,
      phonemes: [
        { p: 'DH', score: 30, error: 'substitution', said: 'D', confidence: 0.55 },
        { p: 'AH', score: 80 },
      ],
    },
    {
      word: 'third',
      accuracy: 38,
      phonemes: [
        { p: 'TH', score: 21, error: 'substitution', said: 'S', confidence: 0.9 },
        { p: 'ER', score: 88 },
        { p: 'D', score: 30, error: 'deletion', confidence: 0.86 },
      ],
    },
    {
      word: 'gate',
      accuracy: 64,
      phonemes: [
        { p: 'G', score: 90 },
        { p: 'EY', score: 86 },
        { p: 'T', score: 58, confidence: 0.8 },
      ],
    },
    {
      word: 'is',
      accuracy: 88,
      phonemes: [
        { p: 'IH', score: 84 },
        { p: 'Z', score: 90 },
      ],
    },
  ],
};
