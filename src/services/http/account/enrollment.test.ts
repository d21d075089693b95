/*
 * Runs the enrollment client against a test gateway: each case names a call, the request it must
 * send, and either the record read from the answer or the error code it fails with. The wire form
 * and the read form of one enrollment are shared by the cases below.
 */
import { testCalls } from '../testing';
import { createHttpEnrollment } from './enrollment';

const french = {
  target: 'fr',
  self_report: 0,
  track: null,
  vocab_tier: 0,
  listening: 'Pre-A1',
  speaking: 'Pre-A1',
  placement_at: null,
  vocab_size_est: null,
};
const frenchRead = {
  target: 'fr',
  selfReport: 0,
  track: null,
  vocabTier: 0,
  listening: 'Pre-A1',
  speaking: 'Pre-A1',
  placementAt: null,
  vocabSizeEst: null,
};
const stripe = { kind: 'rect', x: 0, y: 0, w: 1, h: 2, fill: '#0000ff' };
/**
 * A valid flag, 3 wide and 2 high; the cases below spoil copies of it.
 */
const flag = { view_box: [3, 2], shapes: [stripe] };

testCalls('enrollment', createHttpEnrollment, [
  {
    name: 'lists the languages',
    // Korean's view box has no width and the fill 'blue' is not accepted, so both flags read as
    // null while their languages stay in the list. The missing name and accent of French become
    // null too.
    call: (enrollment) => enrollment.list(),
    request: { method: 'GET', path: '/v1/enrollments' },
    answer: {
      items: [french],
      available: [
        { target: 'fr', status: 'open', flag },
        { target: 'ko', status: 'soon', name: 'Korean', accent: 'Seoul', flag: { ...flag, view_box: [0, 2] } },
      ],
      l1_options: [{ l1: 'vi', name: null, status: 'open', flag: { ...flag, shapes: [{ ...stripe, fill: 'blue' }] } }],
    },
    record: {
      items: [frenchRead],
      available: [
        { target: 'fr', name: null, status: 'open', accent: null, flag: { viewBox: [3, 2], shapes: [stripe] } },
        { target: 'ko', name: 'Korean', status: 'soon', accent: 'Seoul', flag: null },
      ],
      l1Options: [{ l1: 'vi', name: null, status: 'open', flag: null }],
    },
  },
  {
    name: 'lists no first languages when none are sent',
    call: (enrollment) => enrollment.list(),
    request: { method: 'GET', path: '/v1/enrollments' },
    answer: { items: [], available: [] },
    record: { items: [], available: [], l1Options: [] },
  },
  {
    name: 'refuses a language that is no code',
    // Codes in capitals are refused, and `available` has no fallback, so one bad entry fails the
    // whole answer.
    call: (enrollment) => enrollment.list(),
    request: { method: 'GET', path: '/v1/enrollments' },
    answer: { items: [], available: [{ target: 'FR', status: 'open' }] },
    fails: 'bad_response',
  },
  {
    name: 'adds a language',
    call: (enrollment) => enrollment.upsert({ target: 'fr', selfReport: 0 }),
    request: { method: 'POST', path: '/v1/enrollments', body: { target: 'fr', self_report: 0 } },
    answer: french,
    record: frenchRead,
  },
  {
    name: 'says when the language is the learner’s own',
    // The code in the error body, not the status 422, becomes the code that the call rejects with.
    call: (enrollment) => enrollment.upsert({ target: 'vi', selfReport: 3 }),
    request: { method: 'POST', path: '/v1/enrollments', body: { target: 'vi', self_report: 3 } },
    status: 422,
    answer: { error: { code: 'l1_equals_target' } },
    fails: 'l1_equals_target',
  },
]);
