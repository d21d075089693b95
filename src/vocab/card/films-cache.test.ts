/*
 * Checks the cache of film scenes through the hook that reads it. The cache belongs to the module
 * and outlasts a test, so ending the local session is what empties it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { endLocalSession } from '@/shell/session-end';
import { noteWatched, useFilmHits } from './films-cache';

async function showWord() {
  const { result, unmount } = renderHook(() => useFilmHits('tea'));
  await act(async () => {});
  unmount();
  return result.current;
}

it('asks for a word until it is answered, and anew for the next learner', async () => {
  const answering = () => jest.spyOn(services.vocab, 'filmsForWords').mockResolvedValue({ films: [], words: {} });
  const ask = answering().mockRejectedValueOnce(new ServiceError('network'));
  // The first request fails and leaves nothing in the cache. The second is answered without scenes
  // for tea, which is kept as an empty list and serves the third visit, so there are two requests
  // for three visits.
  expect([await showWord(), await showWord(), await showWord()]).toEqual([undefined, [], []]);
  expect(ask).toHaveBeenCalledTimes(2);

  endLocalSession('left');
  // The method is already spied on, so the calls counted above have to be cleared first.
  const askAgain = answering().mockClear();
  await showWord();
  expect(askAgain).toHaveBeenCalledTimes(1);
});

it('knows of a scene that the learner has watched meanwhile', async () => {
  endLocalSession('left');
  const seen = { title: null, shot: null, speaker: null, text: null, imageUrl: null, watched: false };
  const tea = ['cafe', 'train'].map((scene) => ({ ...seen, scene }));
  jest.spyOn(services.vocab, 'filmsForWords').mockResolvedValue({ films: [], words: { tea } });
  await showWord();
  noteWatched('cafe');
  expect((await showWord())?.map(({ watched }) => watched)).toEqual([true, false]);
});
