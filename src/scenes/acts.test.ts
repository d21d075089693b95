/*
 * Checks the rules of a scene's progress: which acts count, which one comes next, which score is
 * kept, where the words resume, and which new word a gap's answer stands for. The progress tests
 * share one mock scene, stripped of its words and gaps.
 */
import { FILM_DETAIL } from '@/services/mock/vocabulary/scenes/train';
import { actAfter, clozeWordId, markDone, normalizeProgress, resumeWordIndex, sceneActs } from './acts';
import { lineOf } from './lines/line-of';

const empty = FILM_DETAIL.progress;
/**
 * Without words and gaps, the acts `words` and `cloze` drop out and three remain.
 */
const acts = sceneActs({ ...FILM_DETAIL, words: [], cloze: [] });

it('counts only the acts that the scene has, and never takes a finish back', () => {
  expect(acts).toEqual(['listen', 'role', 'turn']);
  expect([actAfter(acts, 'listen'), actAfter(acts, 'turn')]).toEqual(['role', null]);
  // An act that the scene lacks stays in the record, but adds nothing to `done`.
  const stray = { ...empty, acts: { words: { at: 'then', score: null } } };
  expect(normalizeProgress(stray, acts)).toMatchObject({ acts: stray.acts, done: 0, total: 3, next: 'listen' });
  expect(markDone({ ...empty, finished: true }, acts, 'role', null).finished).toBe(true);
  const all = acts.reduce((progress, act) => markDone(progress, acts, act, null), empty);
  expect(all).toMatchObject({ done: 3, next: null, finished: true });
});

it.each([
  [0.8, 0.6, 0.8],
  [0.8, null, 0.8],
  [0.6, 0.8, 0.8],
  [null, 0, 0],
])('keeps of the scores %s and %s: %s', (first, second, kept) => {
  // The time is that of the later finish even where the earlier score wins. A first score of null
  // counts as 0, so null and then 0 gives 0.
  const progress = markDone(markDone(empty, acts, 'role', first, 'then'), acts, 'role', second, 'now');
  expect(progress.acts.role).toEqual({ at: 'now', score: kept });
});

it('resumes the words where they were left, unless that is beyond them or they are done', () => {
  // Index 2 fits a scene of 4 words; with 2 words the last index is 1, so it starts again at 0.
  const left = { ...empty, wordIndex: 2 };
  const done = markDone(left, acts, 'words', null);
  expect([resumeWordIndex(left, 4), resumeWordIndex(left, 2), resumeWordIndex(done, 4)]).toEqual([2, 0, 0]);
});

it.each([
  ['I’M FROM ', "I'm from"],
  ['look', 'look'],
  ['after', 'look after'],
  ['the cat', 'cat'],
  ['at', null],
  ['category', null],
  ['  ', null],
  ['mice', 'mouse'],
])('takes the answer "%s" for the word %s', (answer, id) => {
  // `look after` stands before `look` on purpose: an equal text must win over a longer phrase that
  // comes earlier. `mice` reaches `mouse` only through the mark in the line.
  const newWords = ['look after', 'look', 'cat', "I'm from", 'mouse'].map((text) => ({ id: text, text }));
  const line = { ...lineOf('A', 'The cat eats mice.', null), marks: [{ word: 'mouse', text: 'mice' }] };
  expect(clozeWordId({ ...FILM_DETAIL, newWords }, { answer, lines: [line] })).toBe(id);
});
