import * as v from 'valibot';
import { isRecord } from '@/core/is-record';
import type { BlockResult } from '@/services/http/path/blocks.records';

const score = v.number();
const firstTry = v.object({
  attemptId: v.string(),
  score,
  fixes: v.array(v.object({ wrong: v.string(), right: v.string() })),
  criteria: v.array(v.object({ id: v.string(), score })),
});

/** What a rewrite needs to know of the try that it improves on. */
export type FirstTry = v.InferOutput<typeof firstTry>;

export const firstTryOf = ({ attemptId, score, feedback }: BlockResult): FirstTry => ({
  attemptId,
  score,
  fixes: (feedback?.fixes ?? []).map(({ wrong, right }) => ({ wrong, right })),
  criteria: feedback?.criteria ?? [],
});

/** The text that was typed last, and the try that it rewrites, if it is a rewrite. */
export type WriteDraft = { text: string; before: FirstTry | null };

export function restoreText(stored: unknown): WriteDraft {
  const { text, before } = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  const read = v.safeParse(firstTry, before);
  return { text: typeof text === 'string' ? text : '', before: read.success ? read.output : null };
}

export const draftOf = ({ text, before }: WriteDraft) => (text.trim() ? { text, ...(before && { before }) } : null);
