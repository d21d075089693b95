import { isSameAnswer } from '@/core/same-answer';
import { services } from '@/services';
import { hasCode, leavesDoubt } from '@/services/errors';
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
 * been saved already is looked for in the list first: the form as an earlier visit has left it, or what failed in doubt.
 */
export function createScenarioSaver(left: CustomScenarioDraft | null) {
  let inDoubt = left;

  async function findEarlier(draft: CustomScenarioDraft) {
    if (!isSameAnswer(draft, inDoubt)) return;
    return findSaved(draft).catch((error: unknown) => {
      // What was left was perhaps never sent. Where nothing can be reached, nothing could be saved either.
      if (inDoubt !== left || hasCode(error, 'network')) throw error;
    });
  }

  async function save(draft: CustomScenarioDraft): Promise<CustomScenario> {
    const earlier = await findEarlier(draft);
    if (earlier) return earlier;
    try {
      return await services.scenarios.createCustom(draft);
    } catch (error) {
      if (!leavesDoubt(error)) throw error;
      inDoubt = draft;
      const saved = await findSaved(draft).catch(() => undefined);
      if (!saved) throw error;
      return saved;
    }
  }
  return (draft: CustomScenarioDraft) => saving.join(JSON.stringify(draft), () => save(draft));
}
