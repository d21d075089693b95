/*
 * Checks how phrases are found in lines, where letter case, apostrophes, word edges and scripts
 * without spaces all matter, and how an answer is blanked out.
 */
import { lineOf } from './line-of';
import { firstLineWith, markWords, usesPhrase, withGap } from './mark-words';

it.each([
  ['Concatenate the cats, [cat].', ['cat']],
  ['[Don’t] say it’s [IT]', ["don't", ' it ', '']],
  ['[look after] him, [look]!', ['look', 'look after']],
  ['[a a] a', ['a a']],
  ['[a b] c', ['a b', 'b c']],
  ['我是[学生][ok]。', ['学生', 'ok']],
  ['İİ [İzmir] [tea]', ['tea', 'İzmir']],
  ['', ['a']],
])('marks %s', (marked, phrases) => {
  // The brackets show the expected hits and are cut out of the input. Joining the pieces must give
  // the same string back, which also proves that no character is lost.
  const pieces = markWords(marked.replace(/[[\]]/g, ''), phrases);
  expect(pieces.map(({ text, hit }) => (hit ? `[${text}]` : text)).join('')).toBe(marked);
});

it('finds a word by the form that its line marks, and not by another word’s', () => {
  const lines = ['She ran.', 'He went.'].map((text, place) => ({
    ...lineOf('A', text, null),
    marks: [place === 0 ? { word: 'w_run', text: 'ran' } : { word: 'w_go', text: 'went' }],
  }));
  // "go" is not in "He went."; the line is found through its mark for w_go.
  expect(firstLineWith(lines, 'go', 'w_go')).toBe(lines[1]);
  expect(firstLineWith(lines, 'sit', 'w_sit')).toBeNull();
});

// The third gap's text isn't in its line, so the answer is blanked as a whole word instead.
// "teapot" keeps its "tea" for the same whole-word rule.
it.each([
  ['Tea? Yes, tea in the teapot.', ['Yes, ', 'tea', ' in the teapot.'], '_____? Yes, _____ in the teapot.'],
  ['I’ll go.', ['I', "'ll", ' go.'], 'I_____ go.'],
  ['Some tea, then.', ['', 'tea', ', please.'], 'Some _____, then.'],
])('hides the answer in "%s"', (text, [before = '', answer = '', after = ''], shown) => {
  expect(withGap(text, { before, answer, after })).toBe(shown);
});

it('counts a phrase that the learner has used in another form', () => {
  const answer = 'Sorry, I’M late. Two coffees, please.';
  expect(["i'm late", 'coffee', 'tea'].map((phrase) => usesPhrase(answer, phrase))).toEqual([true, true, false]);
});
