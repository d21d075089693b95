import { services } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { CustomScenario, CustomScenarioDraft } from '@/services/http/conversation/scenarios.records';
import { createUnderWay } from '@/shell/under-way';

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

const saving = createUnderWay<CustomScenario>();

/**
 * Saves the scenario of one form once, however often the learner leaves the form and starts it again. One that may have
 * been saved already, by an earlier visit or in spite of a failure, is looked for in the list first.
 */
export function createScenarioSaver(mayBeSaved: boolean) {
  let isInDoubt = mayBeSaved;

  async function save(draft: CustomScenarioDraft): Promise<CustomScenario> {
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
  }
  return (draft: CustomScenarioDraft) => saving.join(JSON.stringify(draft), () => save(draft));
}
