import { services } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { CustomScenario, CustomScenarioDraft } from '@/services/http/conversation/scenarios.records';

const isSame = (saved: CustomScenario, draft: CustomScenarioDraft) =>
  saved.title === draft.title &&
  saved.brief === draft.brief &&
  saved.kind === draft.kind &&
  saved.level === draft.level &&
  saved.aiRole === (draft.aiRole ?? null) &&
  saved.learnerRole === (draft.learnerRole ?? null) &&
  saved.interviewStyle === (draft.interviewStyle ?? null);

const findSaved = async (draft: CustomScenarioDraft) =>
  (await services.scenarios.listCustom()).find((saved) => isSame(saved, draft));

/** Saves the scenario of one form. After a failure that leaves doubt, it looks into the list before it saves again. */
export function createScenarioSaver() {
  let isInDoubt = false;
  return async (draft: CustomScenarioDraft): Promise<CustomScenario> => {
    const earlier = isInDoubt ? await findSaved(draft) : undefined;
    if (earlier) return earlier;
    try {
      return await services.scenarios.createCustom(draft);
    } catch (error) {
      if (!leavesDoubt(error)) throw error;
      isInDoubt = true;
      const saved = await findSaved(draft).catch(() => undefined);
      if (!saved) throw error;
      return saved;
    }
  };
}
