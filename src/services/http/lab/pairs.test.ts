/*
 * Checks that a judgement gives the bare word that was heard, which may differ from the one asked
 * for.
 */
import { TAKE, testCalls } from '../testing';
import { createHttpPairs } from './pairs';

const request = { method: 'POST', path: '/v1/pairs/judgements', form: { pair_id: 'p1', word: 'a' } } as const;

testCalls('minimal pairs', createHttpPairs, [
  {
    name: 'tells which word was heard',
    call: (pairs) => pairs.judge('p1', 'a', TAKE),
    request,
    answer: { heard: 'b' },
    record: 'b',
  },
  {
    name: 'refuses a third word',
    // The answer is limited to the two words of the pair, "a" and "b".
    call: (pairs) => pairs.judge('p1', 'a', TAKE),
    request,
    answer: { heard: 'c' },
    fails: 'bad_response',
  },
]);
