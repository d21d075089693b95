/*
 * Checks the skill map once through the service, from request to parsed record, and then single
 * history entries directly against the schema.
 */
import * as v from 'valibot';
import { testCalls } from '../testing';
import { createHttpMicroSkills } from './micro-skills';
import { skillMapResponse } from './micro-skills.records';

/**
 * Leaves out the members that have a default or may be null, so the expected record shows what
 * each one turns into.
 */
const map = {
  target: 'en',
  stage: 's1',
  skills: [{ id: 'reading' }],
  stage_progress: { solid: 1, total: 4, ratio: 0.25, pass_ratio: 0.5 },
  micro_skills: [
    { id: 'm1', domain: 'grammar', stage: 's1', title: 'Plurals', status: 'solid', mastery: 1, attempts: 3 },
  ],
};

testCalls('micro-skills', createHttpMicroSkills, [
  {
    name: 'loads the map',
    call: (microSkills) => microSkills.map(),
    request: { method: 'GET', path: '/v1/skills/map' },
    answer: map,
    record: {
      target: 'en',
      stage: 's1',
      exam: null,
      skills: [{ id: 'reading', cefr: null, score: null, minutesWeek: 0 }],
      overall: null,
      stageProgress: { solid: 1, total: 4, ratio: 0.25, passRatio: 0.5, finalCheck: null },
      microSkills: [{ ...map.micro_skills[0], exam: false }],
      weakest: [],
      updatedAt: null,
      history: [],
      minutesWeeks: [],
      toNextStage: null,
    },
  },
]);

// An entry may name just some of the skills, as the first row does, but a key outside pathSkill
// fails the whole map.
it.each([
  ['any of the four skills', '2026-03-02', { reading: { cefr: 'B1' } }, true],
  ['no week with a one-digit month', '2026-3-02', {}, false],
  ['no fifth skill', '2026-03-02', { grammar: {} }, false],
])('takes %s in the history', (_what, week, skills, taken) => {
  // solid, total and overall can stay out because they fall back to 0 and null; source has no
  // fallback.
  const history = [{ week, skills, source: 'weekly' }];
  expect(v.safeParse(skillMapResponse, { ...map, history }).success).toBe(taken);
});
