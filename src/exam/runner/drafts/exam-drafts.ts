import * as v from 'valibot';
import { readStored } from '@/core/read-stored';
import { storage } from '@/core/storage';
import type { DraftUpdate } from '@/services/http/exam/exam-attempt.records';

/** `cursor` names the next line to play, null when all were played. `index` is the speaking section's question. */
export type SectionDraft = DraftUpdate & { index?: number };

/** What the device keeps of a section: the work, and beside it what it knows of the gateway. */
export type KeptDraft = SectionDraft & {
  /** The work as the gateway last confirmed it. */
  held?: SectionDraft;
  /** When an answer or a text was changed here, or was taken from the gateway's draft of that time. */
  changedAt?: Readonly<Record<string, string>>;
  /** What was sent last from here; once the gateway has confirmed it, only when. */
  sent?: SectionDraft;
  /** The answers or texts that were handed in without an answer. */
  handedIn?: Readonly<Record<string, string>>;
};

const draftKey = (attemptId: string, sectionKey: string) => `exam.draft.${attemptId}.${sectionKey}`;
const activeKey = (attemptId: string, sectionKey: string) => `${draftKey(attemptId, sectionKey)}.active`;
/** A take that the gateway hasn't got yet. It is large, and so lies beside the draft. */
export const takeKey = (attemptId: string, sectionKey: string) => `${draftKey(attemptId, sectionKey)}.take`;

const place = v.pipe(v.number(), v.integer(), v.minValue(0));
const field = <Schema extends v.GenericSchema>(schema: Schema) => v.fallback(v.optional(schema), undefined);
const textByKey = v.record(v.string(), v.fallback(v.string(), ''));
const time = v.pipe(v.string(), v.isoTimestamp());
const work = {
  answers: field(textByKey),
  flagged: field(v.array(v.number())),
  texts: field(textByKey),
  cursor: field(v.nullable(v.object({ part: place, line: place }))),
  index: field(place),
  savedAt: field(time),
};
const keptDraft = v.object({
  ...work,
  held: field(v.object({ ...work, activeS: field(v.number()) })),
  changedAt: field(textByKey),
  sent: field(v.object(work)),
  handedIn: field(textByKey),
});

export const loadDraft = (attemptId: string, sectionKey: string): KeptDraft =>
  readStored(draftKey(attemptId, sectionKey), keptDraft) ?? {};

/** Answers whether the device took it. */
export const saveDraft = (attemptId: string, sectionKey: string, draft: KeptDraft) =>
  storage.set(draftKey(attemptId, sectionKey), JSON.stringify(draft));

export function loadActive(attemptId: string, sectionKey: string): number {
  const seconds = Number(storage.getText(activeKey(attemptId, sectionKey)));
  return Number.isFinite(seconds) && seconds > 0 ? seconds : 0;
}

export const saveActive = (attemptId: string, sectionKey: string, seconds: number) =>
  storage.set(activeKey(attemptId, sectionKey), String(seconds));

export function clearDrafts(attemptId: string, sectionKeys: readonly string[]) {
  for (const sectionKey of sectionKeys) {
    for (const keyOf of [draftKey, activeKey, takeKey]) storage.remove(keyOf(attemptId, sectionKey));
  }
}

export const hasLocalDraft = (attemptId: string, sectionKeys: readonly string[]) =>
  sectionKeys.some((key) => storage.getText(draftKey(attemptId, key)) || loadActive(attemptId, key) > 0);

/** When a draft was saved, in milliseconds; 0 for one that never was. */
export const savedTime = (draft: { savedAt?: string | null } | null) => Date.parse(draft?.savedAt ?? '') || 0;
