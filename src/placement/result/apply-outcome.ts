import { services } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { PlacementOutcome } from '@/services/http/placement/placement.records';

export const mayApply = ({ change, applied }: PlacementOutcome) => change === 'higher' && !applied;

/** Moves the learner up to a higher result. Fails only if the gateway isn't known to have done so. */
export async function applyOutcome(outcome: PlacementOutcome): Promise<PlacementOutcome> {
  try {
    return await services.placement.apply(outcome.runId);
  } catch (error) {
    const runs = leavesDoubt(error) ? await services.placement.runs().catch(() => []) : [];
    if (runs.some(({ id, applied }) => id === outcome.runId && applied)) return { ...outcome, applied: true };
    throw error;
  }
}
