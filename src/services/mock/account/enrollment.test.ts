/*
 * Checks the languages on offer and how enrolling changes the learner's list.
 */
import { createMockEnrollment } from './enrollment';

it('offers languages that each have a name and a flag', async () => {
  const { items, available, l1Options } = await createMockEnrollment({ latencyMs: 0 }).list();
  expect(items.map(({ target }) => target)).toEqual(['en']);
  expect(available.filter(({ status }) => status === 'open').map(({ target }) => target)).toEqual(['en', 'es']);
  expect(l1Options.filter(({ status }) => status === 'open').map(({ l1 }) => l1)).toEqual(['vi', 'en']);
  expect([available.length, l1Options.length]).toEqual([7, 10]);
  // Keeps the entries without a name or flag, so a failure shows which they are.
  expect([...available, ...l1Options].filter(({ name, flag }) => !name || !flag)).toEqual([]);
});

it('keeps what is known of a language when its level changes, and starts a new one from nothing', async () => {
  const enrollment = createMockEnrollment({ latencyMs: 0 });
  // Spanish is new, so its levels start at A1 with no vocabulary estimate or placement.
  const spanish = await enrollment.upsert({ target: 'es', selfReport: 3 });
  expect(spanish).toMatchObject({ track: 'core', listening: 'A1', speaking: 'A1', vocabSizeEst: null });
  expect(spanish?.placementAt).toBeNull();

  const english = await enrollment.upsert({ target: 'en', selfReport: 1 });
  // English was enrolled before: the report of 1 sets the track to "foundation", while B1, A2 and
  // 1900 stay.
  expect(english).toMatchObject({ track: 'foundation', listening: 'B1', speaking: 'A2', vocabSizeEst: 1900 });
  // English, though enrolled first, now follows Spanish.
  expect((await enrollment.list()).items).toEqual([spanish, english]);
});
