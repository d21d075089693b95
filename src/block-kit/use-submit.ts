import type { BlockResult } from '@/services/http/path/blocks.records';
import { useAction } from '@/shell/use-action';

/**
 * Sends a block's answer, one at a time. `send` never fails: it answers null for the second half of a double tap,
 * and for a failure, which then stands in `failure` until the next answer is sent.
 */
export function useSubmit<Answer>(submit: (answer: Answer) => Promise<BlockResult>) {
  const { busy, failure, run } = useAction();

  async function send(answer: Answer): Promise<BlockResult | null> {
    let result: BlockResult | null = null;
    await run('block.submit', async () => {
      result = await submit(answer);
    });
    return result;
  }

  return { send, isSending: busy, failure };
}
