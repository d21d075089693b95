/*
 * Checks the mock content for each target language: which have a pack, and whether its texts are
 * complete.
 */
import { setTarget } from '@/core/target';
import { createMockContent } from './content';

const content = createMockContent({ latencyMs: 0 });
// The target is shared state, so it is put back for the next test.
afterEach(() => setTarget('en'));

it.each([
  ['en', 279],
  ['es', 12],
])('brings the texts of %s in both languages', async (target, count) => {
  setTarget(target);
  const { pack } = await content.load();
  expect(pack?.target).toBe(target);
  expect(pack?.flag?.viewBox).toEqual([30, 20]);
  const { en = {}, vi = {} } = pack?.strings ?? {};
  expect(Object.keys(en)).toHaveLength(count);
  expect(Object.keys(vi)).toEqual(Object.keys(en));
});

// "constructor" is a name that plain objects inherit, so a bare lookup would find something.
it.each(['de', 'yue', 'constructor'])('has no pack for %s', async (target) => {
  setTarget(target);
  expect(await content.load()).not.toHaveProperty('pack');
});

it('explains every word and hint that the drills show', async () => {
  const { pairs, listening, pack } = await content.load();
  const keys = [
    ...pairs.items.flatMap(({ a, b }) => [`gloss.${a.word}`, `gloss.${b.word}`]),
    ...listening.items.flatMap(({ hint }) => (hint ? [`hints.${hint}`] : [])),
  ];
  // Comparing the missing keys with an empty list makes a failure name them.
  expect(keys.filter((key) => !pack?.strings?.vi?.[key])).toEqual([]);
});
