import { useRef, useState } from 'react';
import { logFailure } from '@/services/diagnostics-log';
import type { BlockResult } from '@/services/http/blocks.records';

/**
 * Sends a block's answer, one at a time. `send` never fails: it answers null for the second half of a double tap,
 * and for a failure, which then stands in `failure` until the next answer is sent.
 */
export function useSubmit<Answer>(submit: (answer: Answer) => Promise<BlockResult>) {
  const isUnderWay = useRef(false);
  const [isSending, setSending] = useState(false);
  const [failure, setFailure] = useState<{ error: unknown } | null>(null);

  async function send(answer: Answer): Promise<BlockResult | null> {
    if (isUnderWay.current) return null;
    isUnderWay.current = true;
    setSending(true);
    setFailure(null);
    let result: BlockResult | null = null;
    try {
      result = await submit(answer);
    } catch (error) {
      logFailure('block.submit', error);
      setFailure({ error });
    }
    isUnderWay.current = false;
    setSending(false);
    return result;
  }

  return { send, isSending, failure };
}
