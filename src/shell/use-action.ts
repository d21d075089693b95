import { useRef, useState } from 'react';
import { logFailure } from '@/services/diagnostics-log';

/** One request at a time behind a button. */
export function useAction() {
  const [busy, setBusy] = useState(false);
  const [failure, setFailure] = useState<{ error: unknown } | null>(null);
  // The second half of a double tap may come before the button is drawn disabled.
  const isUnderWay = useRef(false);

  /** Answers whether the action worked, and never fails: an error is logged under `tag` and kept until the next run. */
  async function run(tag: string, action: () => Promise<unknown>): Promise<boolean> {
    if (isUnderWay.current) return false;
    isUnderWay.current = true;
    setBusy(true);
    setFailure(null);
    let worked = false;
    try {
      await action();
      worked = true;
    } catch (error) {
      logFailure(tag, error);
      setFailure({ error });
    }
    isUnderWay.current = false;
    setBusy(false);
    return worked;
  }

  return { busy, failed: failure !== null, failure, run, clearFailure: () => setFailure(null) };
}
