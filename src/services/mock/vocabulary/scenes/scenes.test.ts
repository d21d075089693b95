/*
 * Checks the scenes through the service alone: how progress builds up, whether each listed scene
 * opens with matching data, and where the film uses a word. Each test creates its own service, so
 * no progress carries over.
 */
import { SCENE_ACTS, type SceneAct } from '../../../constants';
import { createMockScenes } from '.';

it('keeps each scene’s acts with their latest score', async () => {
  const { sceneProgress, scenes, scene } = createMockScenes({ latencyMs: 0 });
  // The cast gets an act past the type that the scenes don't have. The next check shows that the
  // refused call stored nothing, since the total is still 0.
  await expect(sceneProgress('a', { act: 'quiz' as SceneAct })).rejects.toMatchObject({ code: 'validation_error' });
  expect((await scene('a')).progress.total).toBe(0);
  expect(await sceneProgress('a', { wordIndex: 3 })).toMatchObject({ done: 0, total: 5, next: 'listen', wordIndex: 3 });

  // The last score is null, which must keep 0.2 rather than clear it or return to the higher 0.4.
  for (const score of [0.4, 0.2, null]) await sceneProgress('night_train', { act: 'listen', score });
  expect((await scenes('film'))[0]?.progress).toMatchObject({
    acts: { listen: { score: 0.2 } },
    done: 1,
    next: 'words',
  });

  for (const act of SCENE_ACTS) await sceneProgress('a', { act });
  // The unknown id 'a' opens the café scene but keeps its own progress. The word index set earlier
  // survives the acts that were sent without one.
  expect(await scene('a')).toMatchObject({ id: 'mock_scene', progress: { finished: true, wordIndex: 3 } });
});

it('opens each scene that it lists, and plays the sentence of each gap', async () => {
  const { scenes, scene } = createMockScenes({ latencyMs: 0 });
  const listed = (await Promise.all((['video', 'film', 'native'] as const).map((track) => scenes(track)))).flat();
  const opened = await Promise.all(listed.map(({ id }) => scene(id)));
  // Comparing titles shows that no listed id ended in the fallback scene, and the lengths check
  // the word counts written by hand in the lists.
  expect(opened.map(({ title, words }) => [title, words.length])).toEqual(
    listed.map(({ title, words }) => [title, words]),
  );
  // A gap without a video needs its sentence among its lines, spaces included: 'Nice to ' + 'meet'
  // + ' you, Sam.' With a video, the clip has the sentence.
  for (const { videoUrl, lines, before, answer, after } of opened.flatMap(({ cloze }) => cloze)) {
    if (!videoUrl) expect(lines.map(({ text }) => text)).toContain(`${before}${answer}${after}`);
  }
});

it('tells where the film has a word, and whether it was watched', async () => {
  const { sceneProgress, filmsForWords } = createMockScenes({ latencyMs: 0 });
  expect(await filmsForWords(['w_coffee'])).toEqual({ films: [], words: {} });
  // Called before and after watching. The ids are out of order and include one that the film
  // lacks, so the answer must be in the film's order and without it.
  const ask = () => filmsForWords(['c_nice_to_meet_you', 'w_coffee', 'c_im_from', 'c_my_name_is']);
  const { films, words } = await ask();
  expect(films[0]?.words).toEqual(['c_my_name_is', 'c_im_from', 'c_nice_to_meet_you']);
  expect(Object.values(words).map(([hit]) => `${hit?.shot} ${hit?.speaker} ${hit?.watched}`)).toEqual([
    '05 Mia false',
    '05 Sam false',
    '06 Mia false',
  ]);
  await sceneProgress('night_train', { act: 'listen' });
  expect((await ask()).words.c_im_from?.[0]?.watched).toBe(true);
});
