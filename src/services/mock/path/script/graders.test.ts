/*
 * Checks the grading of handwriting and typing, partly through `charPassed` and `outline` directly
 * and partly through `submit` on the mock blocks. The two constants are complete answers, and each
 * case overrides only the fields it is about.
 */
import { charPassed } from '../../../handwrite-grade';
import { createMockBlocks } from '../blocks';
import { outline } from './outline';

const blocks = createMockBlocks({ latencyMs: 0 });
const ENTRY = { c: '你', level: 3, strokes: 7, mistakes: 5, orderErrors: 0, hints: 0, skipped: false, ms: 1 };
const TYPED = { index: 0, code: null, picked: null, final: null, toneOk: null, tries: 1, skipped: false, ms: 1 };

// Level 1 passes without strokes unless skipped, and level 2 needs all seven but allows hints. At
// level 3 one hint is fine and two are not; at level 4 one is too many, and order errors count
// only under strict order.
it.each([
  [{ level: 1, strokes: 0 }, 'strict', true],
  [{ level: 1, skipped: true }, 'lenient', false],
  [{ level: 2, strokes: 6 }, 'lenient', false],
  [{ level: 2, hints: 9 }, 'strict', true],
  [{ hints: 1, orderErrors: 3 }, 'strict', true],
  [{ hints: 2 }, 'lenient', false],
  [{ level: 4, hints: 1 }, 'lenient', false],
  [{ level: 4, orderErrors: 1 }, 'lenient', true],
  [{ level: 4, orderErrors: 1 }, 'strict', false],
] as const)('judges %j under %s order', (entry, order, passes) => {
  expect(charPassed({ ...ENTRY, ...entry }, { strokes: 7, order })).toBe(passes);
});

// The good third entry replaces the skipped one at the same level, and the later level 2 entry
// doesn't displace it. `多` has no model and is left out, so the score is 1 of 2.
it('grades the last entry of the highest level, of the characters that it knows', async () => {
  const chars = [{ skipped: true }, { c: '好', hints: 2 }, {}, { level: 2, strokes: 0 }, { c: '多' }].map((entry) => ({
    ...ENTRY,
    ...entry,
  }));
  expect(await blocks.submit('ordinals_1', 'w0_hw', 'handwrite', { chars }, 1)).toMatchObject({
    score: 0.5,
    passed: false,
    items: [
      { key: '你', correct: true, given: '3' },
      { key: '好', correct: false },
    ],
  });
});

it.each([
  ['w0_ty', { code: 'NEI' }, { correct: true, answer: 'nei5', hint: null }],
  ['w0_ty', { code: 'nei 5' }, { correct: true, hint: { code: 'tone_ok' } }],
  ['w0_ty', { code: 'nei2' }, { correct: true, hint: { code: 'tone_off' } }],
  ['w0_ty', { code: 'nei5', skipped: true }, { correct: false, given: null, answer: 'nei5' }],
  ['w0_ty', { index: 1, picked: '尼好' }, { correct: false, given: '尼好', answer: '你好' }],
  ['w0_ty', { index: 2, picked: '再見' }, { correct: true }],
  ['w0_ty', { index: 3, final: '' }, { correct: false, answer: null }],
  ['w8_ty', { final: 'First!' }, { correct: true, answer: 'first' }],
])('grades in %s the answer %j', async (block, typed, verdict) => {
  const { items } = await blocks.submit('ordinals_1', block, 'typing', { items: [{ ...TYPED, ...typed }] }, 1);
  expect(items).toMatchObject([verdict]);
});

// The band reaches 40 to each side: out along y = 140, back along y = 60.
it('draws a band around a centre line', () => {
  expect(
    outline([
      [100, 100],
      [300, 100],
    ]),
  ).toBe('M 100 140 L 300 140 L 300 60 L 100 60 Z');
});
