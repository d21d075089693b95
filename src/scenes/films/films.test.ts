/*
 * Tests three things: the choice of the film to suggest, the cutting of a list into rows, and the
 * hook that loads a unit's films. The first two run on plain values made by `film`, while the hook
 * runs with the block service replaced by a spy.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { services } from '@/services';
import type { PathBlock } from '@/services/http/path/blocks.records';
import { FILM_SUMMARY } from '@/services/mock/vocabulary/scenes/train';
import { rowsOf, suggestFilm } from './film-rules';
import { useUnitFilms } from './use-unit-films';

afterEach(() => jest.restoreAllMocks());

/**
 * `at` does two jobs: a non-empty text gives the film one act and a `done` of 1, which is what
 * makes it count as started. `finished` overrides that.
 */
const film = (id: string, { learned = 0, at = '', finished = false } = {}) => ({
  ...FILM_SUMMARY,
  id,
  learned,
  progress: { ...FILM_SUMMARY.progress, finished, done: at ? 1 : 0, acts: at ? { listen: { at, score: null } } : {} },
});

it.each([
  [[film('a', { at: '2026-01-01' }), film('b', { at: '2026-02-01' }), film('c', { learned: 9 })], 'b continue'],
  [[film('a', { at: 'never' }), film('b', { at: 'nor' })], 'a continue'],
  [[film('a', { learned: 3 }), film('b', { learned: 5 }), film('c', { learned: 5 })], 'b known'],
  [[film('a', { at: '2026-01-01', finished: true, learned: 9 }), film('b'), film('c')], 'b new'],
  [[film('a', { finished: true })], null],
])('suggests a film, case %#', (films, expected) => {
  const suggestion = suggestFilm(films);
  expect(suggestion && `${suggestion.film.id} ${suggestion.reason}`).toBe(expected);
});

// 2.7 columns are cut to 2, so three items need two rows, and the null that fills the second
// prints as nothing after the comma. A width of -1 is raised to 1.
it('cuts a list into whole rows', () => {
  expect(rowsOf([1, 2, 3], 2.7).map(String)).toEqual(['1,2', '3,']);
  expect(rowsOf([1, 2], -1)).toEqual([[1], [2]]);
});

it('asks once for the words of a unit’s vocabulary blocks, and knows nothing after a failure', async () => {
  const get = jest
    .spyOn(services.blocks, 'get')
    .mockImplementation(async (_, id) => ({ kind: 'vocab', words: ['c_im_from', id] }) as PathBlock);
  // Makes a new list at each render on purpose: the hook compares ids, so only the two vocab
  // blocks are fetched, and just once.
  const blocks = () => ['vocab', 'quiz', 'vocab'].map((kind, place) => ({ id: `b${place}`, kind }));
  const { result, rerender } = renderHook((key: number) => useUnitFilms('unit', blocks(), key), { initialProps: 0 });
  await waitFor(() => expect(result.current?.unitWords).toEqual(['c_im_from', 'b0', 'b2']));
  expect(result.current).toMatchObject({ inFilms: new Set(['c_im_from']), seen: new Set() });
  expect(get).toHaveBeenCalledTimes(2);

  get.mockRejectedValue(new Error('down'));
  rerender(1);
  await waitFor(() => expect(result.current).toBeNull());
});
