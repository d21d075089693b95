/*
 * Checks where a paragraph is cut for its marked words and for the voice. `paragraph` builds the
 * input from plain offsets, and `drawn` turns the stretches back into one string with brackets, so
 * that each expectation reads as the text itself.
 */
import { stretchesOf } from './segments';

/**
 * The end is exclusive: [0, 4] in "milk, and" marks "milk" without the comma.
 */
type Marks = [start: number, end: number][];
/**
 * The times carry zeros for `start` and `end`, as the cutting reads only `at`.
 */
const paragraph = (text: string, marks: Marks = [], times: number[] | null = null) => ({
  text,
  words: marks.map(([start, end]) => ({ id: `w${start}`, start, end })),
  wordTimes: times?.map((at) => ({ at, start: 0, end: 0 })) ?? null,
});

/** Marked words in <>, the spoken one in []. */
const drawn = (...given: Parameters<typeof stretchesOf>) =>
  stretchesOf(...given)
    .map(({ wordId, segments }) => {
      const text = segments.map(({ text, isSpoken }) => (isSpoken ? `[${text}]` : text)).join('');
      return wordId ? `<${text}>` : text;
    })
    .join('');

// Offsets count UTF-16 units: the emoji takes two, so "hi" begins at 3. A position right after a
// word still belongs to it, but one between two spaces marks nothing. Ends beyond the text are cut
// off.
it.each<[string, Marks, number | null, string]>([
  ['one two', [], 4, 'one [two]'],
  ['one two', [], 3, '[one] two'],
  ['one  two', [], 4, 'one  two'],
  ['one two', [], 7, 'one [two]'],
  ['one two ', [], 8, 'one two '],
  ['one two', [], 40, 'one two'],
  ['milk, and', [[0, 4]], 0, '<[milk]>[,] and'],
  ['to get up now', [[3, 9]], 7, 'to <get [up]> now'],
  ['😀 hi there', [[3, 5]], 6, '😀 <hi> [there]'],
  ['one two', [[4, 99]], null, 'one <two>'],
  ['我係學生。', [[2, 4]], 3, '我係<[學生]>。'],
  ['我係學生。', [[2, 4]], 1, '我[係]<學生>。'],
  ['今日 我哋 去', [], 3, '今日 [我哋] 去'],
  ['Anna 今日落大雨', [], 5, 'Anna [今]日落大雨'],
  ['𨋢壞咗', [], 0, '[𨋢]壞咗'],
  ['𨋢壞咗', [], 2, '𨋢[壞]咗'],
  ['我叫Anna， 你呢', [], 2, '我叫[Anna]， 你呢'],
])('draws %s with words at %j and the voice at %s', (text, marks, position, expected) => {
  expect(drawn(paragraph(text, marks), position)).toBe(expected);
});

// A word lasts until the next time: from 2 it could run to 5, but the comma at 4 belongs to no
// word and stays outside.
it('takes the words of a text without spaces from the times of its recording', () => {
  const text = paragraph('今日好熱，係咪', [], [0, 2, 5]);
  expect([0, 2, 5].map((at) => drawn(text, at))).toEqual(['[今日]好熱，係咪', '今日[好熱]，係咪', '今日好熱，[係咪]']);
});

// One time for seven characters is over the limit of four, so only the first is marked. In the
// second text three would fit, but a marked word begins among them.
it('marks no more than a word where the recording times whole phrases', () => {
  expect(drawn(paragraph('我哋今日去飲茶。', [], [0]), 0)).toBe('[我]哋今日去飲茶。');
  expect(drawn(paragraph('我飲茶。', [[1, 3]], [0]), 0)).toBe('[我]<飲茶>。');
});
