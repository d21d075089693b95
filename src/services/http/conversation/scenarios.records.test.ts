/*
 * Checks how raw scenarios are turned into records, above all the floors and the values that stand
 * in for missing ones.
 */
import * as v from 'valibot';
import { customScenarioResponse, topicsResponse } from './scenarios.records';

it.each([
  ['no floors without a lowest one', { title: '', max_floor: 3 }, {}],
  ['floors from the lowest alone', { floor: 2, unlocked_floor: 1 }, { floors: { base: 2, max: 2, unlocked: 2 } }],
  ['all its floors', { floor: 2, max_floor: 3, unlocked_floor: 5 }, { floors: { base: 2, max: 3, unlocked: 5 } }],
  ['its words', { vocab_set: { id: 'food', words: 8 } }, { vocabSet: { id: 'food', words: 8 } }],
])('gives a scenario %s', (_case, raw, expected) => {
  // Each case is laid over this minimal scenario, on both the raw and the expected side.
  const scenario = { id: 'cafe', minutes: 5, level: 0 };
  // Strict equality also tells a missing key from an undefined one, so an empty title or unusable
  // floors must leave no key behind.
  expect(v.parse(topicsResponse, { topics: [{ ...scenario, ...raw }] })).toStrictEqual([{ ...scenario, ...expected }]);
});

it("reads a learner's own scenario", () => {
  const own = { id: 'c1', title: 'Boss', brief: 'Ask for a day off', level: null };
  const raw = { ...own, ai_role: 'boss', learner_role: null, created_at: '2026-01-01' };
  expect(v.parse(customScenarioResponse, raw)).toStrictEqual({
    ...own,
    aiRole: 'boss',
    learnerRole: null,
    kind: 'custom',
    interviewStyle: null,
    createdAt: '2026-01-01',
  });
  // A missing kind means "custom", but an explicit null is refused.
  expect(v.safeParse(customScenarioResponse, { ...raw, kind: null }).success).toBe(false);
});
