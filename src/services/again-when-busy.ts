import { getConfig } from '@/core/remote-config';
import { wait } from '@/core/wait';
import { hasCode } from './errors';

/** The engine grades a few takes at a time and turns the rest away; a moment later there is usually room. */
export async function againWhenBusy<T>(grade: () => Promise<T>, waitMs?: number): Promise<T> {
  try {
    return await grade();
  } catch (error) {
    if (!hasCode(error, 'lane_busy')) throw error;
    await wait(waitMs ?? getConfig().laneBusyRetryMs);
    return grade();
  }
}
