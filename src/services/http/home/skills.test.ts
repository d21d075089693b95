/*
 * Checks that the skills board is read into camelCase, and that a skill must state as null what
 * was not measured.
 */
import { testCalls } from '../testing';
import { createHttpSkills } from './skills';

/**
 * measured_at is nullable too, but it stays out because its name differs between answer and
 * record.
 */
const unmeasured = { cefr: null, score: null, trend: null, range: null, near: null, value: null, unit: null };
const fluency = { id: 'fluency', ...unmeasured, samples: 0 };
const board = { target: 'fr', history: [{ at: null, listening: 'A1', speaking: null }], updated_at: null };

testCalls('skills', createHttpSkills, [
  {
    name: 'loads the board',
    call: (skills) => skills.list(),
    request: { method: 'GET', path: '/v1/skills' },
    answer: { ...board, skills: [{ ...fluency, measured_at: null, range: [40, 60] }] },
    record: {
      target: 'fr',
      skills: [{ ...fluency, measuredAt: null, range: [40, 60] }],
      history: [{ at: null, listening: 'A1', speaking: null }],
      updatedAt: null,
    },
  },
  {
    name: 'refuses a skill that leaves out what was not measured',
    // Only measured_at is missing here: v.nullable takes null but not an absent member, so the
    // whole board fails.
    call: (skills) => skills.list(),
    request: { method: 'GET', path: '/v1/skills' },
    answer: { ...board, skills: [fluency] },
    fails: 'bad_response',
  },
]);
