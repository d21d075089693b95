/*
 * Follows the practice set calls from arguments to request and from answer to record or failure.
 * The sets sent are kept small, so the records also show which defaults the schema fills in.
 */
import { testCalls } from '../testing';
import { createHttpPracticeGen } from './practice-gen';

const set = {
  set_id: 'g1',
  micro_skill: { id: 'm1', title: 'Plurals' },
  kind: 'questions',
  reason: { code: 'chosen' },
};
/**
 * `set` as it is read: no passage is null, absent lists are empty, and the reason gains empty
 * `params`.
 */
const setRead = {
  setId: 'g1',
  microSkill: { id: 'm1', title: 'Plurals' },
  kind: 'questions',
  passage: null,
  questions: [],
  exercises: [],
  reason: { code: 'chosen', params: {} },
};

testCalls('practice sets', createHttpPracticeGen, [
  {
    name: 'asks for a set of the gateway’s choice',
    call: (practiceGen) => practiceGen.next(''),
    request: { method: 'POST', path: '/v1/practice-gen/next', body: {} },
    answer: set,
    record: setRead,
  },
  {
    name: 'asks for a set on one micro-skill',
    // A passage needs only its paragraphs; heading, label and audio address read as null.
    call: (practiceGen) => practiceGen.next('m1'),
    request: { method: 'POST', path: '/v1/practice-gen/next', body: { micro_skill: 'm1' } },
    answer: { ...set, passage: { paragraphs: [{ text: 'Tea' }] } },
    record: { ...setRead, passage: { heading: null, paragraphs: [{ label: null, text: 'Tea' }], audioUrl: null } },
  },
  {
    name: 'submits a set',
    // The -1 seconds are raised to 0 by `activeSeconds`, while the space before "two cats" is sent
    // untouched.
    call: (practiceGen) => practiceGen.submit('g/1', { e1: ' two cats' }, -1),
    request: {
      method: 'POST',
      path: '/v1/practice-gen/sets/g%2F1/attempts',
      body: { answers: { e1: ' two cats' }, active_s: 0 },
    },
    answer: { attempt_id: '', score: 1, passed: true, grading: 'machine' },
    fails: 'bad_response',
  },
  {
    name: 'reports an item, whatever comes back',
    // `report` passes null in place of a schema, so the list sent back is ignored and the call
    // gives undefined.
    call: (practiceGen) => practiceGen.report('e1', 'unclear', ''),
    request: { method: 'POST', path: '/v1/practice-gen/items/e1/report', body: { reason: 'unclear' } },
    answer: ['thanks'],
    record: undefined,
  },
]);
