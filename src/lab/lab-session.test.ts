/*
 * Tests the store that the lab's screens share: where it places the learner, how it moves on, and
 * what a change of language leaves behind.
 */
import { setTarget } from '@/core/target';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import { labPosition, labSession } from './lab-session';

// The store lives as long as its module, so one test's state would otherwise reach the next.
beforeEach(labSession.reset);

const at = (startIndex: number, index: number | null = null) =>
  labPosition({ ...labSession.get(), index }, { ...MOCK_CONTENT, lab: { ...MOCK_CONTENT.lab, startIndex } }).index;

it('starts where the content says, and never past the last sentence', () => {
  // The sample has six sentences, so 9 and 40 both end at 5. A chosen 0 counts as a choice and
  // isn't replaced by the start index.
  expect([at(1), at(9), at(1, 0), at(1, 40)]).toEqual([1, 5, 0, 5]);
});

it('moves on with nothing of the last sentence, and stays after the last one', () => {
  labSession.set({ index: 1, sentenceId: 'l2', problem: 'unclear' });
  expect(labSession.advance(1, 3)).toBe(true);
  const moved = labSession.get();
  expect(moved).toEqual({ index: 2, sentenceId: null, position: null, result: null, take: null, problem: null });
  const listener = jest.fn();
  const unsubscribe = labSession.subscribe(listener);
  expect(labSession.advance(2, 3)).toBe(false);
  // The same object, not just an equal one: a new one would make `useSyncExternalStore` render
  // again for nothing.
  expect(labSession.get()).toBe(moved);
  expect(listener).not.toHaveBeenCalled();
  unsubscribe();
});

it('keeps its place, but nothing of the last take, when the learner changes language', () => {
  const fresh = labSession.get();
  labSession.set({ index: 1, sentenceId: 'l2', problem: 'unclear' });
  setTarget('yue');
  expect(labSession.get()).toEqual({ ...fresh, index: 1 });
});
