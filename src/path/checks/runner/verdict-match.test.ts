/*
 * Checks `isVerdictOn` against a table: each row holds a name, an answer, the fields of the result
 * and whether the two belong together.
 */
import { resultOf } from '@/blocks/testing/host-kind';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import { isVerdictOn } from './verdict-match';

/**
 * The null of the second item means that nothing was entered, so a blank " " agrees with it and
 * "B" does not.
 */
const items = [
  { key: 1, correct: true, given: 'Ten' },
  { key: 2, correct: false, given: null },
];
/**
 * "he go" begins at index 4 of "Now he go home.", which is a match. "She think he go." has the
 * same words at index 10, so it is refused.
 */
const fix = { wrong: 'he go', right: 'he goes', why: '', start: 4 };
const feedback = (fixes: object[]) => ({ feedback: { summary: '', fixes } });
/**
 * Exercise 2 is left out, which agrees with the null above; rows add the text.
 */
const lesson = { exercises: { 1: 'ten' }, spoke: true };
const text = (written: string) => ({ text: written, rewriteOf: null });

it.each<[string, BlockAnswer, object, boolean]>([
  ['the answers that it quotes', { answers: { 1: 'ten ', 2: ' ' } }, { items }, true],
  [
    'the answers that it writes with other apostrophes',
    { answers: { 1: 'o’clock' } },
    { items: [{ key: 1, correct: true, given: "o'clock" }] },
    true,
  ],
  ['another answer', { answers: { 1: 'two' } }, { items }, false],
  ['an answer where it quotes none', { answers: { 1: 'ten', 2: 'B' } }, { items }, false],
  ['no answer where it quotes one', { exercises: {}, spoke: true, text: null }, { items }, false],
  [
    'exercises beside a text with its mistakes',
    { ...lesson, text: 'Now he go home.' },
    { items, ...feedback([fix]) },
    true,
  ],
  ['exercises beside another text', { ...lesson, text: 'Now I go home.' }, { items, ...feedback([fix]) }, false],
  ['a text with its mistakes', text('Now he go home.'), feedback([fix]), true],
  ['a text with other mistakes', text('She think he go.'), feedback([fix]), false],
  ['a text without a mistake, which it can’t tell from another', text('Hello.'), feedback([]), false],
  ['what its result shows by itself', { done: true, score: null }, {}, true],
])('knows whether a verdict is on %s', (_what, answer, result, isOn) => {
  expect(isVerdictOn(resultOf(result), answer)).toBe(isOn);
});
