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

async function saveOnce(draft: CustomScenarioDraft): Promise<CustomScenario> {
  // The form is kept until it is known to be saved, so an earlier visit may have sent it already. However slow the
  // list, it is waited for; where it can't be reached, nothing could be saved either.
  const earlier = await findSaved(draft).catch((error: unknown) => {
    if (hasCode(error, 'network')) throw error;
  });
  if (earlier) return earlier;
  try {
    return await services.scenarios.createCustom(draft);
  } catch (error) {
    const saved = leavesDoubt(error) ? await findSaved(draft).catch(() => undefined) : undefined;
    if (!saved) throw error;
    return saved;
  }
}

const saving = createUnderWay<CustomScenario>();

/** Saves a scenario once, however often the learner leaves the form and starts it again. */
export const saveScenario = (draft: CustomScenarioDraft) => saving.join(JSON.stringify(draft), () => saveOnce(draft));
