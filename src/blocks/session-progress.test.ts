/*
 * Checks the results kept since the app opened: how attempts add up, how they are laid over the
 * gateway's list, when they are forgotten, and which block comes next. They lie in one variable of
 * the module that outlives a test, so a test that records something also empties it, by ending the
 * session or changing the target.
 */
import { setTarget } from '@/core/target';
import { endLocalSession } from '@/shell/session-end';
import { getSessionProgress, type ListedBlock, mergeProgress, nextBlock, recordBlockResult } from './session-progress';

const block = (id: string, fields: Partial<ListedBlock> = {}): ListedBlock => ({
  id,
  state: 'todo',
  score: null,
  optional: false,
  ...fields,
});

it('keeps the best of a block, calls only a passed one done, never lowers the gateway’s score, and forgets all with the session', () => {
  recordBlockResult('u', 'a', { score: 0.8, passed: true });
  recordBlockResult('u', 'a', { score: 0.5, passed: false });
  recordBlockResult('u', 'b', { score: 0.4, passed: false });
  expect(getSessionProgress('u').a).toEqual({ score: 0.8, passed: true });
  // `b` failed with 0.4 against a listed 0.9, so it stays to do at 0.9. `constructor` has no
  // result and must not pick up the member that plain objects inherit.
  expect(
    mergeProgress([block('a'), block('b', { score: 0.9 }), block('constructor')], getSessionProgress('u')),
  ).toEqual([
    block('a', { state: 'done', score: 0.8 }),
    block('b', { state: 'todo', score: 0.9 }),
    block('constructor'),
  ]);
  endLocalSession('left');
  // `toBe`, because units without results share one empty object; a new one for each call would
  // look like a change to `useSyncExternalStore`.
  expect(getSessionProgress('u')).toBe(getSessionProgress('other'));
});

it('takes nothing along to the path of another language', () => {
  recordBlockResult('u', 'a', { score: 1, passed: true });
  setTarget('yue');
  expect(getSessionProgress('u')).toEqual({});
});

it.each([
  [null, 'a'],
  ['unknown', 'a'],
  ['a', 'd'],
  ['d', undefined],
])('after %s goes on with %s', (after, next) => {
  // After `a`, the optional `b` and the finished `c` are passed over, which leaves `d`. An unknown
  // id is found at -1, so the search starts at -1 + 1 = 0, the top of the list.
  const blocks = [block('a'), block('b', { optional: true }), block('c', { state: 'done' }), block('d')];
  expect(nextBlock(blocks, after)?.id).toBe(next);
});
