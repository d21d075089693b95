import * as v from 'valibot';
import { storage } from '@/core/storage';
import type { DraftUpdate } from '@/services/http/exam/exam-attempt.records';
import type { ListenCursor } from '@/services/http/exam/exam-section.records';

/** `cursor` names the next line to play, null when all were played. `index` is the speaking section's question. */
export type SectionDraft = DraftUpdate & { index?: number };
export type ServerDraft = Omit<SectionDraft, 'savedAt'> & { savedAt: string | null };

type Cursor = ListenCursor | null | undefined;

const draftKey = (attemptId: string, sectionKey: string) => `exam.draft.${attemptId}.${sectionKey}`;
const activeKey = (attemptId: string, sectionKey: string) => `${draftKey(attemptId, sectionKey)}.active`;
/** A take that the gateway hasn't got yet. It is large, and so lies beside the draft. */
export const takeKey = (attemptId: string, sectionKey: string) => `${draftKey(attemptId, sectionKey)}.take`;
/** Until when that take may still arrive. */
export const takeDueKey = (attemptId: string, sectionKey: string) => `${takeKey(attemptId, sectionKey)}.dueBy`;
const submittedKey = (attemptId: string, sectionKey: string) => `${draftKey(attemptId, sectionKey)}.submitted`;

const place = v.pipe(v.number(), v.integer(), v.minValue(0));
const field = <Schema extends v.GenericSchema>(schema: Schema) => v.fallback(v.optional(schema), undefined);
const textByKey = v.record(v.string(), v.fallback(v.string(), ''));
const storedDraft = v.object({
  answers: field(textByKey),
  flagged: field(v.array(v.number())),
  texts: field(textByKey),
  cursor: field(v.nullable(v.object({ part: place, line: place }))),
  index: field(place),
  savedAt: field(v.pipe(v.string(), v.isoTimestamp())),
});

export function loadDraft(attemptId: string, sectionKey: string): SectionDraft {
  try {
    return v.parse(storedDraft, JSON.parse(storage.getText(draftKey(attemptId, sectionKey)) ?? ''));
  } catch {
    return {};
  }
}

/** Answers whether the device took it. */
export const saveDraft = (attemptId: string, sectionKey: string, draft: SectionDraft) =>
  storage.set(draftKey(attemptId, sectionKey), JSON.stringify(draft));

export function loadActive(attemptId: string, sectionKey: string): number {
  const seconds = Number(storage.getText(activeKey(attemptId, sectionKey)));
  return Number.isFinite(seconds) && seconds > 0 ? seconds : 0;
}

export const saveActive = (attemptId: string, sectionKey: string, seconds: number) =>
  storage.set(activeKey(attemptId, sectionKey), String(seconds));

/** The answers or texts of a submission that the gateway may have taken, although no answer has said so. */
export function loadSubmitted(attemptId: string, sectionKey: string): Readonly<Record<string, string>> | null {
  try {
    return v.parse(textByKey, JSON.parse(storage.getText(submittedKey(attemptId, sectionKey)) ?? ''));
  } catch {
    return null;
  }
}

export function saveSubmitted(attemptId: string, sectionKey: string, work: Readonly<Record<string, string>> | null) {
  if (work) storage.set(submittedKey(attemptId, sectionKey), JSON.stringify(work));
  else storage.remove(submittedKey(attemptId, sectionKey));
}

export function clearDrafts(attemptId: string, sectionKeys: readonly string[]) {
  for (const sectionKey of sectionKeys) {
    for (const keyOf of [draftKey, activeKey, takeKey, takeDueKey, submittedKey]) {
      storage.remove(keyOf(attemptId, sectionKey));
    }
  }
}

export const hasLocalDraft = (attemptId: string, sectionKeys: readonly string[]) =>
  sectionKeys.some((key) => storage.getText(draftKey(attemptId, key)) || loadActive(attemptId, key) > 0);

/** When a draft was saved, in milliseconds; 0 for one that never was. */
export const savedTime = (draft: { savedAt?: string | null } | null) => Date.parse(draft?.savedAt ?? '') || 0;

export function furthestCursor(first: Cursor, second: Cursor): Cursor {
  if (first === null || second === null) return null;
  if (!first || !second) return first ?? second;
  return (second.part - first.part || second.line - first.line) > 0 ? second : first;
}

/** The later of the two drafts. What was heard on either device stays heard. */
export function pickDraft(local: SectionDraft, server: ServerDraft | null): SectionDraft {
  if (!server?.savedAt) return local;
  const winner = savedTime(server) > savedTime(local) ? { ...server, savedAt: server.savedAt } : local;
  const cursor = furthestCursor(local.cursor, server.cursor);
  return cursor === undefined ? winner : { ...winner, cursor };
}
