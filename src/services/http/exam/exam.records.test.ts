/*
 * Pins how the wider exam records are read: the profile, band estimates, the home and skill pages,
 * and the reasons behind readiness and week plans. The cases start from small raw objects and vary
 * one matter at a time, which shows whether a missing, null or unknown value is filled in, kept or
 * refused.
 */
import * as v from 'valibot';
import { bandEstimate, DEFAULT_EXAM_PROFILE, homeResponse, profileResponse, skillResponse } from './exam.records';
import { readinessResponse, weekReason } from './exam-planning.records';

/**
 * Bands come from DEFAULT_EXAM_PROFILE itself, so the strict comparison below tests what is filled
 * in around them.
 */
const profile = {
  skills: ['listening', 'reading', 'writing', 'speaking'],
  scale: {},
  score_scale: {},
  target_bands: DEFAULT_EXAM_PROFILE.targetBands,
  declared_bands: DEFAULT_EXAM_PROFILE.declaredBands,
  overall: { method: 'mean', skills: ['listening', 'reading', 'writing', 'speaking'], max: 9 },
};

// The empty disclaimer and the missing variants must leave no trace, or the result would differ
// from the default.
it('fills a bare profile up to the one for exams without any', () => {
  expect(v.parse(profileResponse, { profile: { ...profile, disclaimer: '' } })).toStrictEqual(DEFAULT_EXAM_PROFILE);
});

it('reads a profile with every extra', () => {
  const read = v.parse(profileResponse, {
    profile: {
      ...profile,
      scale: { decimals: null, unit: 'level' },
      level_names: { 5: 'B2' },
      cefr_by_skill: { reading: { B1: [4, 5] } },
      criteria_scale: { writing: { min: 0, max: 5, step: 1 } },
      listening: { plays: 2, mode: 'by_hand' },
    },
    variants: [{ id: 'general' }],
  });
  // Null decimals read as 1, and the criteria scale gets speaking: null though just writing was
  // sent.
  expect(read).toMatchObject({
    scale: { decimals: 1, unit: 'level' },
    levelNames: { 5: 'B2' },
    cefrBySkill: { reading: { B1: [4, 5] } },
    criteriaScale: { writing: { min: 0, max: 5, step: 1 }, speaking: null },
    listening: { plays: 2, mode: 'manual' },
    variants: [{ id: 'general', level: null }],
  });
});

// This differs from decimals, where null is accepted and replaced.
it('refuses null where a scale may only leave a value out', () => {
  expect(v.safeParse(profileResponse, { profile: { ...profile, scale: { min: null } } }).success).toBe(false);
});

// Some fields come in groups. Sending pass_mark or max brings in reachedMark as null, and a score
// brings both its bounds, while score_lo without a score is dropped. A null cefr is kept, but a
// missing one adds no key.
it.each([
  [{}, {}],
  [{ cefr: null }, { cefr: null }],
  [{ pass_mark: 5 }, { passMark: 5, reachedMark: null }],
  [{ max: 9 }, { max: 9, passMark: null, reachedMark: null }],
  [{ score_lo: 3 }, {}],
  [
    { score: 4, score_lo: 3 },
    { score: 4, scoreLo: 3, scoreHi: null },
  ],
])('reads the band estimate %j', (raw, expected) => {
  const unmeasured = { band: null, lo: null, hi: null, source: null, samples: 0, capped: false, floored: false };
  expect(v.parse(bandEstimate, raw)).toStrictEqual({ ...unmeasured, ...expected });
});

describe('exam home', () => {
  const bands = { overall: {}, listening: {}, reading: {}, writing: {}, speaking: {} };
  const home = { goal: null, bands, today: null, diagnostic: { done: false }, mocks: [], weak: [], open_attempt: null };
  const test = { item_id: 'm1', title: 'Mock 1', minutes: 60 };

  it('lets mock tests leave out what diagnostic tests must say', () => {
    expect(v.parse(homeResponse, { ...home, mocks: [test] })).toMatchObject({
      diagnostics: [],
      mocks: [{ itemId: 'm1', bandRange: null, lastBandCapped: false, lastBandFloored: false }],
    });
    // Even with a band and both flags this test is refused as a diagnostic, because what it still
    // leaves out is required there.
    const diagnostic = { ...test, band: 5, recommended: true, done: false };
    expect(v.safeParse(homeResponse, { ...home, diagnostics: [diagnostic] }).success).toBe(false);
  });

  // Null is a valid goal, as the case above shows; leaving it out is not.
  it('needs to be told that there is no goal', () => {
    expect(v.safeParse(homeResponse, { ...home, goal: undefined }).success).toBe(false);
  });
});

it('knows mixed lessons, but no page for them', () => {
  const lesson = { item_id: 'l1', skill: 'mixed', title: 'All', minutes: 5, done: false };
  const page = { skill: 'reading', band: {}, lessons: [lesson], weak: [] };
  expect(v.parse(skillResponse, page).lessons).toMatchObject([{ skill: 'mixed', best: null }]);
  // The page is the one that has just parsed, so its skill alone causes the refusal.
  expect(v.safeParse(skillResponse, { ...page, skill: 'mixed' }).success).toBe(false);
});

it('gives the reasons of plans as words and numbers', () => {
  const readiness = { ready: false, required_mocks: 2, skill_gap: 0.5, mocks: [] };
  const reasons = [
    { code: 'overall_below', params: { capped: true, band: 6 } },
    { code: 'no_goal', params: null },
  ];
  // True becomes 1, and null params become an empty object.
  expect(v.parse(readinessResponse, { ...readiness, reasons }).reasons).toStrictEqual([
    { code: 'overall_below', params: { capped: 1, band: 6 } },
    { code: 'no_goal', params: {} },
  ]);
  // A week reason drops the null label and keeps the band. Its params may be missing but not null,
  // which is stricter than for readiness, and its code must not be empty.
  expect(v.parse(weekReason, { code: 'redo', params: { band: 5.5, label: null } }).params).toStrictEqual({ band: 5.5 });
  expect(v.parse(weekReason, { code: 'redo' }).params).toStrictEqual({});
  expect(v.safeParse(weekReason, { code: 'redo', params: null }).success).toBe(false);
  expect(v.safeParse(weekReason, { code: '' }).success).toBe(false);
});
