/*
 * Opens the same draft through several mounted hooks to see whose changes are stored. A finished
 * draft must vanish, but not take newer text along, and a hook from an ended session must store
 * nothing.
 */
import { act, renderHook } from '@testing-library/react-native';
import { readDraft } from './drafts';
import { endLocalSession } from './session-end';
import { useDraft } from './use-draft';

/**
 * Spreading null adds nothing, so without a stored draft the defaults remain.
 */
const restore = (stored: unknown) => ({ text: '', topic: 'a', ...(stored as object | null) });
const open = () => renderHook(() => useDraft('form', 'f', restore)).result;

beforeEach(() => endLocalSession('left'));

it('is there again until it was handed in', () => {
  const first = open();
  act(() => {
    first.current.change({ text: 'mine' });
    // Comes before a redraw, so it must build on the newest value or lose 'mine'.
    first.current.change({ topic: 'b' });
  });
  const second = open();
  expect(second.current.value).toEqual({ text: 'mine', topic: 'b' });
  act(() => second.current.finish({ text: '' }));
  expect([second.current.value, readDraft('form', 'f')]).toEqual([{ text: '', topic: 'b' }, null]);
});

it('leaves alone what was written since, by this learner or the next', () => {
  const first = open();
  act(() => first.current.change({ text: 'sent' }));
  const second = open();
  act(() => second.current.change({ text: 'newer' }));
  // The second hook has saved since, so finishing the first must not delete its text.
  act(() => first.current.finish());
  expect(readDraft('form', 'f')).toMatchObject({ text: 'newer' });

  const third = open();
  act(() => second.current.finish());
  act(() => third.current.change({ text: 'newer' }));
  expect(readDraft('form', 'f')).toBeNull();

  endLocalSession('left');
  const next = open();
  expect(next.current.value.text).toBe('');
  act(() => second.current.change({ text: 'late' }));
  expect(readDraft('form', 'f')).toBeNull();
});
