/*
 * Tests the checks service through the steps of a check: what is due, start, load, submit and
 * finish. Each case gives the expected request and a canned answer, then the record or the error
 * code it should lead to.
 */
import { testCalls } from '../testing';
import { createHttpChecks } from './checks';

/**
 * The smallest open attempt; `attemptRead` is the same with its fallbacks filled in.
 */
const attempt = { id: 'c1', kind: 'periodic', status: 'open', sections: [] };
const attemptRead = { ...attempt, ref: null, minutes: 0, skippedSkills: [], result: null };
const block = { kind: 'grammar', id: 'b1', unit: 'u1', minutes: 3, grading: 'machine', point: 'p1' };

testCalls('checks', createHttpChecks, [
  {
    name: 'asks which are due',
    // `stage` is not sent at all and must read as null, as must the missing attempt ids and due
    // date.
    call: (checks) => checks.next(),
    request: { method: 'GET', path: '/v1/path/checks/next' },
    answer: { topics: [{ topic: 't1', state: 'due' }], periodic: { due: false } },
    record: {
      topics: [{ topic: 't1', state: 'due', attemptId: null }],
      stage: null,
      periodic: { due: false, dueAt: null, attemptId: null },
    },
  },
  {
    name: 'starts a periodic check',
    // `restart` is left out of the call but sent as false.
    call: (checks) => checks.start('periodic', null),
    request: { method: 'POST', path: '/v1/path/checks', body: { kind: 'periodic', ref: null, restart: false } },
    answer: attempt,
    record: attemptRead,
  },
  {
    name: 'loads an attempt with its blocks',
    call: (checks) => checks.get('c1'),
    request: { method: 'GET', path: '/v1/path/checks/c1' },
    answer: { ...attempt, sections: [{ key: 'k1', state: 'todo', block }] },
    record: {
      ...attemptRead,
      sections: [
        {
          key: 'k1',
          skill: null,
          state: 'todo',
          block: { ...block, title: null, skill: null, microSkills: [], layer: null },
          result: null,
        },
      ],
    },
  },
  {
    name: 'refuses an attempt with a faulty block',
    // One empty `point` deep in a section must fail the whole attempt.
    call: (checks) => checks.get('c1'),
    request: { method: 'GET', path: '/v1/path/checks/c1' },
    answer: { ...attempt, sections: [{ key: 'k1', state: 'todo', block: { ...block, point: '' } }] },
    fails: 'bad_response',
  },
  {
    name: 'submits a section',
    // The server's own error code must reach the caller unchanged. The slash in the section key is
    // sent as %2F.
    call: (checks) => checks.submit('c1', 'k/1', 'write', { text: 'Hi', rewriteOf: null }, 9),
    request: {
      method: 'POST',
      path: '/v1/path/checks/c1/sections/k%2F1/answers',
      body: { text: 'Hi', rewrite_of: null, active_s: 9 },
    },
    status: 409,
    answer: { error: { code: 'section_closed' } },
    fails: 'section_closed',
  },
  {
    name: 'finishes an attempt',
    // The answer says nothing of passing, so `passed` must read as null and not as false.
    call: (checks) => checks.finish('c1'),
    request: { method: 'POST', path: '/v1/path/checks/c1/finish', body: {} },
    answer: { ...attempt, status: 'graded', result: { score: 0.5, by_skill: [{ skill: 'reading', score: 1 }] } },
    record: {
      ...attemptRead,
      status: 'graded',
      result: {
        score: 0.5,
        passed: null,
        bySkill: [{ skill: 'reading', score: 1, previous: null }],
        microSkillsChanged: [],
      },
    },
  },
]);
