/*
 * Checks the requests of the scenarios service and the records made from the answers, one row for
 * each call tried. Rows about learner-made scenarios share one answer and its record.
 */
import { testCalls } from '../testing';
import { createHttpScenarios } from './scenarios';

/**
 * These fields are the same on the wire and in the record, so both sides below spread them.
 */
const own = { id: 'c1', title: 'Boss', brief: 'Ask for a day off', level: null };
/**
 * The answer names neither a kind nor an interview style; the record must show "custom" and null
 * for them.
 */
const custom = {
  answer: { ...own, ai_role: null, learner_role: null, created_at: '2026-01-01' },
  record: {
    ...own,
    aiRole: null,
    learnerRole: null,
    kind: 'custom',
    interviewStyle: null,
    createdAt: '2026-01-01',
  },
};

testCalls('scenarios', createHttpScenarios, [
  {
    name: 'lists the scenarios',
    call: (scenarios) => scenarios.list(),
    request: { method: 'GET', path: '/v1/scenarios' },
    answer: { recommended_id: 'cafe', scenarios: [{ id: 'cafe', minutes: 5, level: 0 }] },
    record: { recommendedId: 'cafe', scenarios: [{ id: 'cafe', minutes: 5, level: 0 }] },
  },
  {
    name: "lists the learner's own scenarios",
    // The record is a bare array, as the items wrapper is taken off.
    call: (scenarios) => scenarios.listCustom(),
    request: { method: 'GET', path: '/v1/scenarios/custom' },
    answer: { items: [custom.answer] },
    record: [custom.record],
  },
  {
    name: 'creates a scenario from what was filled in',
    // The empty role is left out and the null level is sent. The spaces around the title stay, as
    // the service does not trim.
    call: (scenarios) => scenarios.createCustom({ title: ' Boss ', brief: 'Ask', aiRole: '', level: null }),
    request: { method: 'POST', path: '/v1/scenarios/custom', body: { title: ' Boss ', brief: 'Ask', level: null } },
    ...custom,
  },
  {
    name: 'deletes a scenario',
    // A slash in the id must be escaped to remain within one path segment.
    call: (scenarios) => scenarios.deleteCustom('a/b'),
    request: { method: 'DELETE', path: '/v1/scenarios/custom/a%2Fb' },
    answer: {},
    record: undefined,
  },
]);
