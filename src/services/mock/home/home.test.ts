/*
 * Tests the library and the skill map with latency set to 0, and checks the library's word marks
 * against the vocabulary mock. Each test creates its own services, so attempt numbers and
 * standings start afresh.
 */
import { createMockVocab } from '../vocabulary/vocab';
import { createMockLibrary } from './library';
import { createMockMicroSkills } from './micro-skills';

const AT_ONCE = { latencyMs: 0 };

it('filters, refuses and grades the texts of the library', async () => {
  const library = createMockLibrary(AT_ONCE);
  expect(await library.list({ kind: 'listen', stage: 'foundation' })).toMatchObject([{ id: 'lib_bus_times' }]);
  expect(await library.list({ kind: 'listen', stage: 'core' })).toEqual([]);
  // Plain objects inherit a constructor property, so this id would get through a lookup that did
  // not look at own keys alone.
  await expect(library.item('constructor')).rejects.toMatchObject({ code: 'not_found' });
  expect(await library.submit('lib_my_street', { 1: 'B' }, 5)).toMatchObject({ passed: false });
  const second = await library.submit('lib_my_street', { 1: 'B', 3: '20' }, 5);
  // The number 2 shows that the failed try before it was counted as well.
  expect(second).toMatchObject({ attemptId: 'mock-library-2', passed: true });
  // An empty try after a pass must not lower the kept score, so the standings below still expect
  // the score of the second one.
  await library.submit('lib_my_street', {}, 5);
  await library.item('lib_bus_times');
  const standings = (await library.list()).map(({ state, score }) => [state, score]);
  expect(standings).toEqual([
    ['finished', second.score],
    ['opened', null],
  ]);
});

it('gives the skill map a past that ends on this week’s Monday', async () => {
  // This is late on a Sunday in UTC, the day on which a week counted from Sunday would go wrong:
  // the Monday must be the 19th, six days back, and not the 26th.
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-10-25T23:00:00Z'));
  const { minutesWeeks, history, toNextStage } = await createMockMicroSkills(AT_ONCE).map();
  expect([minutesWeeks.length, minutesWeeks.at(-1)]).toEqual([
    8,
    { week: '2026-10-19', listening: 26, speaking: 22, reading: 18, writing: 11 },
  ]);
  // The earlier snapshot lies four weeks before: 27 September is again a Sunday, and its Monday is
  // the 21st.
  expect(history).toMatchObject([
    { week: '2026-09-21', solid: 0 },
    { week: '2026-10-19', solid: 1 },
  ]);
  expect(toNextStage).toEqual({ solidNeeded: 5, stage: 'core' });
});

it('marks only words that the sample vocabulary knows', async () => {
  const [library, vocab] = [createMockLibrary(AT_ONCE), createMockVocab(AT_ONCE)];
  const texts = await Promise.all((await library.list()).map(({ id }) => library.item(id)));
  const ids = texts.flatMap(({ paragraphs }) => paragraphs.flatMap(({ words }) => words.map(({ id }) => id)));
  // Promise.all keeps the order of ids whichever lookup ends first, so the two lists can be
  // compared directly.
  expect(await Promise.all(ids.map(async (id) => (await vocab.word(id)).word.id))).toEqual(ids);
});
