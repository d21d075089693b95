/*
 * Checks how answers are measured, cleaned and counted, and which writing tasks are sent.
 */
import { cleanAnswers, gridCounts, lengthOf, writingQueue } from './attempt-answers';

// Characters are letters and digits only, so `Hello, world!` has 10. The `e` with two combining
// marks is composed into one letter first, which makes 4 in the last row.
it.each([
  ['', undefined, 0],
  ['  one \n\t two\u3000', undefined, 2],
  ['Hello, world!', 'characters', 10],
  ['我鍾意𠮶杯茶。 Ａ-1', 'characters', 8],
  ['Vie\u0323\u0302t', 'characters', 4],
] as const)('measures %j in %s as %i', (text, unit, length) => {
  expect(lengthOf(text, unit)).toBe(length);
});

it('takes an answer of blanks for none', () => {
  const answers = { 1: ' B\n', 2: ' \u3000', 4: 'x' };
  expect(cleanAnswers(answers)).toEqual({ 1: 'B', 4: 'x' });
  expect(gridCounts([{ n: 1 }, { n: 2 }, { n: 3 }], answers, [1, 2])).toEqual({
    answered: 1,
    flagged: 2,
    unanswered: 2,
  });
});

it('sends the last task again when all were sent', () => {
  expect(writingQueue([{ id: 'a' }, { id: 'b' }], new Set(['a', 'b']))).toEqual([{ id: 'b' }]);
});
