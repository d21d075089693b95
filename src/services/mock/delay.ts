import { wait } from '@/core/wait';

/** What a sample service is made with, unless it needs more. */
export type Latency = { latencyMs?: number };

/** What a sample service waits before it answers, as a gateway would make it wait. */
export async function delay(ms: number): Promise<void> {
  if (ms > 0) await wait(ms);
}
