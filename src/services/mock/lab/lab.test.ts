/*
 * Checks the sample lab through createMockLab and, for the word scores, pronounceGeneric directly.
 * The expected numbers are exact because the scores come from a hash of the letters, not from
 * chance or from the take. The other tests cover the fixed result behind 'l2', free text without
 * sounds, and the order in which refusals are decided.
 */
import type { Take } from '@/sound/device.types';
import { createMockLab } from './lab';
import { LAB_SENTENCES } from './pronunciation-data';
import { pronounceGeneric } from './pronunciation-scores';

/**
 * The mock never reads the take, so its values only have to satisfy the type.
 */
const take: Take = {
  uri: null,
  durationMs: 2000,
  summary: { noiseDb: -62, speechDb: -24, snrDb: 38, windows: 20 },
  verdict: 'ok',
};
const lab = createMockLab({ latencyMs: 0 });

// 'a' hashes to 97, and 62 + 97 % 34 = 91; with 'abc' at 92 the mean 91.5 rounds to 92. 'gate;'
// scores differently from 'Gate' because case is ignored but a semicolon is not stripped.
it.each([
  ['a, abc!', [91, 92], { accuracy: 92, fluency: 96, ga_accent: 74 }],
  ['A Gate gate;', [91, 87, 78], { accuracy: 85, fluency: 89, ga_accent: 67 }],
])('always grades %j alike', (text, scores, sentence) => {
  const graded = pronounceGeneric(text);
  expect(graded.words.map(({ accuracy }) => accuracy)).toEqual(scores);
  expect(graded.sentence).toMatchObject(sentence);
});

it('grades one sentence sound by sound, with a word to fix', async () => {
  const graded = await lab.assess('l2', take);
  expect(graded).toMatchObject({ assessmentId: 'mock-l2', understandable: 82, badCount: 1 });
  expect(graded.fixFirst).toMatchObject({ text: 'third', ipa: '/θɜrd/', level: 'bad' });
  expect(graded.fixFirst?.phonemes).toMatchObject([
    { symbol: 'TH', error: 'substitution', saidIpa: 's' },
    { symbol: 'ER', level: 'good' },
    { symbol: 'D', error: 'deletion' },
  ]);
  // Ties the hand-written words of the fixed result to the sentence shown, so changing one without
  // the other fails here.
  const sentence = LAB_SENTENCES.find(({ id }) => id === 'l2')?.text;
  expect(`${graded.words.map(({ text }) => text).join(' ')}?`).toBe(sentence);
});

it("grades the learner's own sentence word by word, also when it is a known one", async () => {
  const graded = await lab.assessFree('Could you tell me where the third gate is?', take);
  expect(graded).toMatchObject({ assessmentId: 'mock-free', badCount: 0 });
  expect(graded.words.every(({ phonemes }) => phonemes.length === 0)).toBe(true);
});

// The busy lab also gets the unknown 'l99', which shows that failWith wins over the sentence
// lookup.
it('refuses unknown sentences, and every take when it is told to', async () => {
  await expect(lab.assess('l99', take)).rejects.toMatchObject({ code: 'network', message: 'unknown sentence l99' });
  const busy = createMockLab({ latencyMs: 0, failWith: 'lane_busy' });
  await expect(busy.assess('l99', take)).rejects.toMatchObject({ code: 'lane_busy' });
  await expect(busy.assessFree('Hello', take)).rejects.toMatchObject({ code: 'lane_busy' });
});
