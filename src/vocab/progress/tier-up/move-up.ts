import { services } from '@/services';
import type { TierUpStatus } from '@/services/http/vocabulary/vocab.records';

/**
 * Moves the learner up from one tier, and never further: the request names no tier, so after a failure it goes out again
 * only once the gateway has said where the learner stands. `onStatus` hears what it said. Even a refusal can hide a move:
 * the network may have repeated a request whose first answer was lost.
 */
export function createMoveUp(onStatus: (status: TierUpStatus) => void) {
  let mayHaveMoved = false;

  async function isAbove(tier: number) {
    const status = await services.vocab.tierUpStatus();
    if (status.tier > tier) return true;
    onStatus(status);
    return false;
  }

  return async (from: number) => {
    if (mayHaveMoved && (await isAbove(from))) return;
    try {
      await services.vocab.tierUp();
    } catch (error) {
      mayHaveMoved = true;
      if (!(await isAbove(from).catch(() => false))) throw error;
    }
  };
}
