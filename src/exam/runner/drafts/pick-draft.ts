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

/**
 * Whether the work here and the one at the gateway have both grown from `held`. Nobody can tell of a draft that an older
 * version kept, nor after a save that was late on its way and has put older work in the place of newer.
 */
const isOriginKnown = ({ held }: KeptDraft, server: SectionDraft) =>
  held !== undefined && savedTime(server) >= savedTime(held);

type Kind = 'answers' | 'texts';

/** Whether the gateway has another version than it confirmed, and than was sent last: nobody may have said that it arrived. */
function isChangedThere(kind: Kind, key: string, { held, sent }: KeptDraft, server: SectionDraft): boolean {
  const there = ownMember(server[kind], key) ?? '';
  return there !== (ownMember(held?.[kind], key) ?? '') && there !== ownMember(sent?.[kind], key);
}

const isChangedHere = (kind: Kind, key: string, { held, ...local }: KeptDraft) =>
  (ownMember(local[kind], key) ?? '') !== (ownMember(held?.[kind], key) ?? '');

/** The questions, or tasks, that were changed here and elsewhere to say different things. */
export function disputed(local: KeptDraft, server: SectionDraft): string[] {
  if (!isOriginKnown(local, server)) return [];
  return (['answers', 'texts'] as const).flatMap((kind) => {
    const [here = {}, there = {}] = [local[kind], server[kind]];
    return differences(here, there).filter(
      (key) => here[key] && there[key] && isChangedHere(kind, key, local) && isChangedThere(kind, key, local, server),
    );
  });
}

function isKept(kind: Kind, key: string, text: string, local: KeptDraft, server: SectionDraft): boolean {
  const there = ownMember(server[kind], key);
  // No device takes an answer away without a trace: where one is missing, it was written over unseen.
  if (there === undefined) return true;
  const changedAt = ownMember(local.changedAt, key) ?? local.savedAt;
  const isLaterHere = savedTime({ savedAt: changedAt }) >= savedTime(server);
  if (!isOriginKnown(local, server)) return isLaterHere;
  if (!isChangedThere(kind, key, local, server)) return true;
  // An answer holds against its removal elsewhere.
  return isChangedHere(kind, key, local) && (there === '' || (text !== '' && isLaterHere));
}

function pickTexts(kind: Kind, local: KeptDraft, server: SectionDraft): Texts | undefined {
  const here = local[kind] ?? {};
  const kept = Object.entries(here).filter(([key, text]) => isKept(kind, key, text, local, server));
  const picked = { ...server[kind], ...Object.fromEntries(kept) };
  return differences(picked, here).length > 0 ? picked : local[kind];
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
  const origin = isOriginKnown(local, server) ? [local.held, local.sent] : [];
  const isKnown = (kind: 'flagged' | 'cursor') => origin.some((work) => isSameAnswer(server[kind], work?.[kind]));
  const answers = pickTexts('answers', local, server);
  const texts = pickTexts('texts', local, server);
  const taken = [...differences(answers ?? {}, local.answers ?? {}), ...differences(texts ?? {}, local.texts ?? {})];
  return {
    ...local,
    answers,
    flagged: isKnown('flagged') ? local.flagged : pickFlags(local.flagged, server.flagged, origin[0]?.flagged),
    texts,
    cursor: isKnown('cursor') ? local.cursor : furthestCursor(local.cursor, server.cursor),
    savedAt: (savedTime(local) >= savedTime(server) ? local : server).savedAt,
    changedAt: { ...local.changedAt, ...Object.fromEntries(taken.map((key) => [key, server.savedAt ?? ''])) },
    held: server,
  };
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
