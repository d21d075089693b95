import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { showMessage } from '@/platform/dialogs';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { PlacementPath } from '@/services/http/placement/placement.records';
import { catchUpWithPath, watchRun } from '../placement-session';

/**
 * Sends an answer to an item of which the gateway keeps only the first. When its reply is lost, the gateway is asked
 * whether it has one, and the test goes on from there.
 */
export function useFirstAnswer<Answer>(
  submit: (answer: Answer) => Promise<void>,
  isAnswered: (path: PlacementPath) => boolean,
) {
  const { t } = useTranslation();
  const inDoubt = useRef<{ answer: Answer } | null>(null);

  async function hasArrived() {
    const path = await catchUpWithPath();
    return path !== null && isAnswered(path);
  }

  return async (answer: Answer) => {
    const isSameRun = watchRun();
    const isChanged = inDoubt.current !== null && inDoubt.current.answer !== answer;
    const wasTaken = isChanged && (await hasArrived());
    if (!isSameRun()) return;
    if (wasTaken) return showMessage(t('placementV2.firstCounts.title'), t('placementV2.firstCounts.body'));
    try {
      await submit(answer);
    } catch (error) {
      // "not_found": the gateway has moved on to another item.
      if (!isSameRun() || !(leavesDoubt(error) || hasCode(error, 'not_found'))) throw error;
      inDoubt.current = { answer };
      if (!(await hasArrived().catch(() => false))) throw error;
    }
  };
}
