import { ownMember } from '@/core/own-member';
import { isSameAnswer } from '@/core/same-answer';
import type { DraftUpdate, ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { ListenCursor } from '@/services/http/exam/exam-section.records';
import { differences, type Texts } from '../../kit/question/attempt-answers';
import { type KeptDraft, type SectionDraft, savedTime } from './exam-drafts';

type Cursor = ListenCursor | null | undefined;

/** The work on a section as the gateway has it. A text that was only submitted counts like one in its draft. */
export function heldIn(section: ExamSection): SectionDraft {
  const { activeS, draft } = section;
  const held = { ...draft, savedAt: draft?.savedAt ?? undefined, activeS };
  if (section.skill !== 'writing') return held;
  const submitted = section.tasks.flatMap(({ id, text }) => (text === null ? [] : [[id, text]]));
  return { ...held, texts: { ...Object.fromEntries(submitted), ...draft?.texts } };
}

function furthestCursor(first: Cursor, second: Cursor): Cursor {
  if (first === null || second === null) return null;
  if (!first || !second) return first ?? second;
  return (second.part - first.part || second.line - first.line) > 0 ? second : first;
}

/** A save was late on its way, and has put older work in the place of what the gateway had confirmed. */
const isWrittenOver = (local: KeptDraft, server: SectionDraft) => savedTime(server) < savedTime(local.held ?? null);

/** What the work here and the one at the gateway have both grown from. */
function originOf(local: KeptDraft, server: SectionDraft): SectionDraft {
  // Nobody has been there since this device sent it, whether or not it was told that it arrived.
  if (server.savedAt && savedTime(server) === savedTime({ savedAt: local.sentAt })) return server;
  return isWrittenOver(local, server) ? {} : (local.held ?? {});
}

/** The questions, or tasks, that were changed here and elsewhere to say different things. */
export function disputed(local: KeptDraft, server: SectionDraft): string[] {
  if (isWrittenOver(local, server)) return [];
  const origin = originOf(local, server);
  return (['answers', 'texts'] as const).flatMap((kind) => {
    const [here = {}, there = {}, before = {}] = [local[kind], server[kind], origin[kind]];
    const changedHere = differences(here, before);
    return differences(there, before).filter(
      (key) => changedHere.includes(key) && here[key] && there[key] && here[key] !== there[key],
    );
  });
}

type IsLaterHere = (key: string) => boolean;

function pickTexts(here: Texts | undefined, there: Texts = {}, before: Texts = {}, isLaterHere: IsLaterHere) {
  const picked: Record<string, string> = { ...there };
  for (const [key, text] of Object.entries(here ?? {})) {
    const [other, old] = [ownMember(there, key), ownMember(before, key) ?? ''];
    const isChangedThere = other !== undefined && other !== old;
    // No device takes an answer away without a trace: where one is missing, it was written over unseen.
    if (other === undefined || (text !== old && (!isChangedThere || isLaterHere(key)))) picked[key] = text;
  }
  return differences(picked, here ?? {}).length > 0 ? picked : here;
}

type Flags = readonly number[] | undefined;

function pickFlags(here: Flags, there: Flags = [], before: Flags = []): Flags {
  const flags = here ?? [];
  const isToggled = (n: number) => flags.includes(n) !== before.includes(n);
  const picked = [...new Set([...flags, ...there])].filter((n) => (isToggled(n) ? flags : there).includes(n));
  return isSameAnswer(picked, flags) ? here : picked;
}

/**
 * The work that a section goes on from. What was changed here since the gateway last confirmed it is the learner's, and
 * everything else is the gateway's; where both changed the same, the later holds. What was heard on either device stays
 * heard.
 */
export function pickDraft(local: KeptDraft, server: SectionDraft): KeptDraft {
  // Kept before this device noted what was confirmed: by its time, it is the one that the gateway has.
  const isHeld = !local.held && local.savedAt !== undefined && savedTime(local) === savedTime(server);
  if (isHeld) return { ...local, held: { ...server, ...local } };
  const origin = originOf(local, server);
  const isAfterServer = (savedAt?: string) => savedTime({ savedAt }) >= savedTime(server);
  const isLaterHere = (key: string) =>
    isWrittenOver(local, server) || isAfterServer(ownMember(local.changedAt, key) ?? local.savedAt);
  const picked = {
    ...local,
    answers: pickTexts(local.answers, server.answers, origin.answers, isLaterHere),
    flagged: pickFlags(local.flagged, server.flagged, origin.flagged),
    texts: pickTexts(local.texts, server.texts, origin.texts, isLaterHere),
    cursor: isSameAnswer(server.cursor, origin.cursor) ? local.cursor : furthestCursor(local.cursor, server.cursor),
    savedAt: (isAfterServer(local.savedAt) ? local : server).savedAt,
  };
  return { ...picked, held: server };
}

/** What was changed here and never confirmed, unless the whole work was replaced by another device's. */
export function unconfirmed(local: KeptDraft, server: SectionDraft, kind: 'answers' | 'texts'): Texts {
  const work = local[kind] ?? {};
  if (!local.held) return savedTime(local) >= savedTime(server) ? work : {};
  const changed = differences(work, local.held[kind] ?? {});
  return Object.fromEntries(Object.entries(work).filter(([key]) => changed.includes(key)));
}

/** What the gateway doesn't have yet, or null. */
export function unsentOf(draft: KeptDraft, activeS: number): DraftUpdate | null {
  const { answers = {}, flagged = [], texts = {}, cursor, held = {} } = draft;
  const work = {
    ...(differences(answers, held.answers ?? {}).length > 0 && { answers }),
    ...(!isSameAnswer(flagged, held.flagged ?? []) && { flagged }),
    ...(differences(texts, held.texts ?? {}).length > 0 && { texts }),
    ...(!isSameAnswer(cursor, held.cursor) && { cursor }),
  };
  // Later than what it replaces, even if that came from a phone whose clock ran ahead.
  const savedAt = new Date(Math.max(savedTime(draft), savedTime(held) + 1)).toISOString();
  const time = activeS > (held.activeS ?? 0) ? { activeS } : {};
  if (Object.keys(work).length > 0) return { ...work, ...time, savedAt };
  return activeS > (held.activeS ?? 0) ? time : null;
}
