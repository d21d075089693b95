import { clearDraft } from '@/blocks/kit';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { CheckAttempt, CheckKind } from '@/services/http/path/checks.records';
import { currentSession } from '@/shell/session-end';

export const draftScope = (attemptId: string) => `check:${attemptId}`;

/** Nothing opens the drafts of an attempt that is over, so they would never grow stale and go by themselves. */
export function dropDrafts({ id, sections }: CheckAttempt) {
  for (const { key } of sections) clearDraft(draftScope(id), key);
}

const underWay = new Map<string, Promise<CheckAttempt>>();

/** A screen that is closed and opened again waits for the request that it sent before: two would make two attempts. */
function onlyOne(what: string, request: () => Promise<CheckAttempt>) {
  const name = `${currentSession()} ${getTarget()} ${what}`;
  const answer = underWay.get(name) ?? request().finally(() => underWay.delete(name));
  underWay.set(name, answer);
  return answer;
}

export const startCheck = (kind: CheckKind, ref: string | null, restart = false) =>
  onlyOne(`start ${kind} ${ref}`, () => services.checks.start(kind, ref, restart));

/** The attempt as the gateway has it, after a failure that may hide work done. Null after any other, or if it can't be read. */
export async function attemptAfter(error: unknown, attemptId: string): Promise<CheckAttempt | null> {
  if (!leavesDoubt(error) && !hasCode(error, 'section_closed')) return null;
  return services.checks.get(attemptId).catch(() => null);
}

export const finishCheck = (attemptId: string) =>
  onlyOne(`finish ${attemptId}`, async () => {
    const session = currentSession();
    const finished = await services.checks.finish(attemptId).catch(async (error: unknown) => {
      const attempt = await attemptAfter(error, attemptId);
      if (!attempt || attempt.status === 'open') throw error;
      return attempt;
    });
    if (session === currentSession()) dropDrafts(finished);
    return finished;
  });
