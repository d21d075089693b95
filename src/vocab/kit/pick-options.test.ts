/*
 * Checks which meanings are too close to stand side by side, and which words `pickOptions` then
 * offers.
 */
import { wordOf } from '../lesson/testing';
import { meaningsTooClose, pickOptions, pictureGuideKey } from './pick-options';

const ids = (...args: Parameters<typeof pickOptions>) => pickOptions(...args).map(({ id }) => id);
const PICTURE = { image_url: 'https://example.org/a.png' };
const [tea, milk, rice, fish] = [wordOf('tea'), wordOf('milk'), wordOf('rice'), wordOf('fish')];

// The house pair shares "red" and "house" out of four long words, 0.5, and stays apart. The oven
// pair shares "cook" and "oven" out of three, 0.67, and is too close.
it.each([
  ['đi', 'Di', true],
  ['bánh mì', 'bánh mì nướng', true],
  ['a big red house', 'a small red house', false],
  ['to cook in an oven', 'cook in oven quickly', true],
  ['cái túi', 'túi xách', false],
  ['đi', 'đi bộ', false],
  ['…', null, false],
])('finds "%s" too close to "%s": %s', (a, b, isClose) => {
  expect(meaningsTooClose(a, b)).toBe(isClose);
});

// The answer comes first before the last turn. Seeds 3, 0, 1 and 2 turn four options by 24, 3, 10
// and 17, which puts it at 0, 1, 2 and 3.
it('moves the answer with the seed', () => {
  expect([3, 0, 1, 2].map((seed) => ids([tea, milk, rice, fish], tea, seed).indexOf('tea'))).toEqual([0, 1, 2, 3]);
});

it('offers each concept once, and a close meaning only as the last resort', () => {
  const pool = [wordOf('cha', { concept: 'tea' }), wordOf('iced', { meaning: 'iced tea' }), milk, milk, rice];
  expect(ids(pool, tea, 0).sort()).toEqual(['iced', 'milk', 'rice', 'tea']);
  expect(ids([...pool, fish], tea, 0).sort()).toEqual(['fish', 'milk', 'rice', 'tea']);
});

// In the second pool only two other words have pictures, so a third option without one changes the
// guide.
it('prefers pictures beside a picture, and guides by what is shown', () => {
  const pictured = ['one', 'two', 'six', 'ten'].map((id) => wordOf(id, PICTURE));
  expect(pictureGuideKey('vocabPick', pictured[0], [tea, milk, ...pictured])).toBe('vocabPick');
  expect(pictureGuideKey('vocabPick', pictured[0], [tea, ...pictured.slice(0, 3)])).toBe('vocabPickNoImage');
});
