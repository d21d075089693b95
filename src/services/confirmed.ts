import { leavesDoubt } from './errors';

/**
 * Waits for a request that changes something. After a failure that leaves doubt it asks whether the gateway has the
 * change all the same, and fails only if it hasn't, or can't be asked.
 */
export async function confirmed(request: Promise<unknown>, hasIt: () => Promise<boolean>): Promise<void> {
  try {
    await request;
  } catch (error) {
    if (!leavesDoubt(error) || !(await hasIt().catch(() => false))) throw error;
  }
}
