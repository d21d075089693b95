import { useRef, useState } from 'react';
import { logFailure } from '@/services/diagnostics';

/** One request at a time behind a button. `run` never fails: it logs under `tag` and sets `failed`. */
export function useAction() {
  const [status, setStatus] = useState<'idle' | 'busy' | 'failed'>('idle');
  // The second half of a double tap may come before the button is drawn disabled.
  const isUnderWay = useRef(false);

  async function run(tag: string, action: () => Promise<void>) {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setStatus('busy');
    try {
      await action();
      setStatus('idle');
    } catch (error) {
      logFailure(tag, error);
      setStatus('failed');
    }
    isUnderWay.current = false;
  }

  return { busy: status === 'busy', failed: status === 'failed', run };
}
