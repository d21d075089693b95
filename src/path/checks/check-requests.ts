import { sentAnswers } from '@/blocks';
import { services } from '@/services';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { CheckAttempt, CheckKind } from '@/services/http/path/checks.records';
import { clearDraft, scopeInTarget } from '@/shell/drafts';
import { sendAfter } from '@/shell/request-queue';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';

export const draftScope = (attemptId: string) => `check:${attemptId}`;

/** Nothing opens the drafts of an attempt that is over, so they would never grow stale and go by themselves. */
export function dropDrafts({ id, sections }: CheckAttempt) {
  for (const { key } of sections) clearDraft(scopeInTarget(draftScope(id)), key);
}

/** A screen that is closed and opened again waits for the request that it sent before: two would make two attempts. */
const requests = createUnderWay<CheckAttempt>();

export const startCheck = (kind: CheckKind, ref: string | null, restart = false) =>
  requests.join(`${kind} ${ref}`, () => services.checks.start(kind, ref, restart));

/** The answers that are on their way, by section. An earlier visit may have left one: an essay takes a while to grade. */
export const answersOnTheirWay = (attemptId: string) => sentAnswers(draftScope(attemptId));

/** The attempt as the gateway has it, after a failure that may hide work done. Null after any other, or if it can't be read. */
export async function attemptAfter(error: unknown, attemptId: string): Promise<CheckAttempt | null> {
  if (!leavesDoubt(error) && !hasCode(error, 'section_closed')) return null;
  return services.checks.get(attemptId).catch(() => null);
}

async function finish(attemptId: string): Promise<CheckAttempt> {
  const session = currentSession();
  const finished = await services.checks.finish(attemptId).catch(async (error: unknown) => {
    const attempt = await attemptAfter(error, attemptId);
    if (!attempt || attempt.status === 'open') throw error;
    return attempt;
  });
  if (session === currentSession()) dropDrafts(finished);
  return finished;
}

/** After the answers that are on their way: what comes later doesn't count. */
export const finishCheck = (attemptId: string) =>
  requests.join(attemptId, () =>
    sendAfter(Promise.allSettled(answersOnTheirWay(attemptId).values()), () => finish(attemptId)),
  );
