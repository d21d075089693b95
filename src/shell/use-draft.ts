import { useRef, useState } from 'react';
import { holdDraft } from './drafts';

/**
 * What the learner enters on a screen, kept on the device until `finish` says that it was handed in. `restore` makes
 * the first value of what is stored, which may be anything, or null.
 */
export function useDraft<Value extends object>(scope: string, key: string, restore: (stored: unknown) => Value) {
  const [draft] = useState(() => holdDraft(scope, key));
  const [value, setValue] = useState(() => restore(draft.stored));
  // A change may come before the last one has been drawn.
  const newest = useRef(value);

  function show(changes: Partial<Value>) {
    newest.current = { ...newest.current, ...changes };
    setValue(newest.current);
  }
  return {
    value,
    change(changes: Partial<Value>) {
      show(changes);
      draft.save(newest.current);
    },
    /** `changes` are shown from now on, and not kept. */
    finish(changes: Partial<Value> = {}) {
      draft.finish();
      show(changes);
    },
  };
}
