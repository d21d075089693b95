/*
 * Drives the real lesson store and the two rating functions without a screen. The store is one
 * object for the whole module, so the tests that move through a lesson begin with `start`, which
 * replaces the place, the words and the results left by the test before. Moves are read back as
 * short strings such as `pick a`.
 */
import { currentWord, lesson, type WordResult } from './lesson-store';
import { modeOf, ratingOf } from './ratings';
import { FRAME, wordOf } from './testing';

const place = () => `${lesson.get().step} ${currentWord(lesson.get())?.id ?? '-'}`;
const start = (...words: ReturnType<typeof wordOf>[]) => lesson.start({ setId: null, title: null, words });
const walk = (move: () => unknown, times: number) => Array.from({ length: times }, () => move() && place());

it('walks every word through card, pick and say, then three frames, and the same way back', () => {
  start(wordOf('a'), ...['b', 'c', 'd', 'e'].map((id) => wordOf(id, FRAME)));
  // Five words with three steps make 15 places and the frames add three, so 17 moves lead from
  // `card a` to `frame d`. The word `e` has a frame too, but as the fourth it gets no turn.
  const there = walk(lesson.advance, 17);
  expect(there.slice(0, 3)).toEqual(['pick a', 'say a', 'card b']);
  expect(there.slice(-4)).toEqual(['say e', 'frame b', 'frame c', 'frame d']);
  expect(walk(lesson.back, 18)).toEqual([...there.reverse().slice(1), 'card a', 'card a']);
  // The 18th move reaches the summary and the 19th stays there. The index is 0 again, hence the
  // `a`.
  expect(walk(lesson.advance, 19).slice(-2)).toEqual(['summary a', 'summary a']);
});

// Four moves lead to `pick b`. Once `b` is dropped, index 1 lies past the one word left, so the
// lesson goes on to the frame of `a`, or to the summary if no frame remains.
it.each([
  ['the first of two', [wordOf('a'), wordOf('b')], 1, 'card'],
  ['the last, with a frame left', [wordOf('a', FRAME), wordOf('b', FRAME)], 4, 'frame'],
  ['the last, which had the only frame', [wordOf('a'), wordOf('b', FRAME)], 4, 'summary'],
  ['the only word', [wordOf('a')], 0, null],
])('skips %s', (_name, words, moves, step) => {
  start(...words);
  walk(lesson.advance, moves);
  lesson.record(currentWord(lesson.get())?.id ?? '', { pickTries: 1 });
  expect(lesson.skip()).toBe(step);
  expect(lesson.get().results).toEqual({});
});

it.each<[Partial<WordResult>, string]>([
  [{}, 'again card'],
  [{ pickTries: 1 }, 'hard pick'],
  [{ pickTries: 1, sayLevel: 'good' }, 'good say'],
  [{ pickTries: 2, sayLevel: 'good' }, 'hard say'],
  [{ pickTries: 1, sayLevel: 'near' }, 'hard say'],
  [{ pickTries: 1, sayLevel: 'bad' }, 'hard pick'],
  [{ pickTries: 1, sayLevel: 'good', frameOk: true }, 'good frame'],
  [{ pickTries: 1, sayLevel: 'good', frameOk: false }, 'hard say'],
  [{ pickTries: 1, sayLevel: 'good', frameOk: true, frameFailed: true }, 'hard frame'],
])('rates %j as %s', (fields, review) => {
  const result = { pickTries: 0, sayLevel: null, frameOk: null, frameFailed: false, ...fields };
  expect(`${ratingOf(result)} ${modeOf(result)}`).toBe(review);
});
