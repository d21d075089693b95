import { storage } from '@/core/storage';
import { DEFAULT_TARGET, getTarget } from '@/core/target';
import type { PathSkill } from '@/services/constants';
import type { CheckAttempt, CheckKind, CheckSection } from '@/services/http/path/checks.records';
import type { PathChecks } from '@/services/http/path/path.records';

const SNOOZE_DAYS = 3;
const SNOOZE_MS = SNOOZE_DAYS * 86_400_000;

/** `ref` is the stage or the topic; the periodic check has none. */
type CheckDue = { kind: CheckKind; ref: string | null; resume: boolean };

/** The check to offer: the periodic one first, then the stage's, then the topics'. One that is put off lets the next through. */
export function dueCheck(
  { periodic, stage, topics }: PathChecks,
  isPutOff: (kind: CheckKind, ref: string | null) => boolean = () => false,
): CheckDue | null {
  const due: CheckDue[] = [];
  if (periodic?.due) due.push({ kind: 'periodic', ref: null, resume: Boolean(periodic.attemptId) });
  if (stage?.state === 'due') due.push({ kind: 'stage', ref: stage.stage, resume: false });
  for (const { topic, state } of topics) if (state === 'due') due.push({ kind: 'topic', ref: topic, resume: false });
  return due.find(({ kind, ref }) => !isPutOff(kind, ref)) ?? null;
}

/** The paths of two languages name their checks alike. */
function snoozeKey(kind: CheckKind, ref: string | null) {
  const key = `checks.snooze.${kind}.${ref ?? '-'}`;
  return getTarget() === DEFAULT_TARGET ? key : `${key}@${getTarget()}`;
}

export function snooze(kind: CheckKind, ref: string | null, now = Date.now()) {
  storage.set(snoozeKey(kind, ref), String(now));
}

export function isSnoozed(kind: CheckKind, ref: string | null, now = Date.now()): boolean {
  const since = Number(storage.getText(snoozeKey(kind, ref)) ?? 0);
  return since > 0 && now - since < SNOOZE_MS;
}

type Sections = Pick<CheckAttempt, 'sections'>;

export const nextSection = ({ sections }: Sections, passedOver: ReadonlySet<string> = new Set()) =>
  sections.find(({ key, state }) => state === 'todo' && !passedOver.has(key)) ?? null;

export const doneKeys = ({ sections }: Sections) => sections.flatMap(({ key, state }) => (state === 'done' ? key : []));

export const doneCount = (check: Sections) => doneKeys(check).length;

type CheckPart = { skill: PathSkill | null; questions: number; tasks: number; minutes: number };

/** None where a block is one task. Names every kind, so that the types ask for a new one. */
function questionCount({ block }: CheckSection): number {
  switch (block.kind) {
    case 'listen':
    case 'read':
    case 'quiz':
      return block.questions.length;
    case 'vocab':
    case 'grammar':
    case 'write':
    case 'speak':
    case 'sound':
    case 'spell':
    case 'link':
    case 'handwrite':
    case 'typing':
      return 0;
  }
}

/** What a check asks for, skill by skill. The sections without a skill make one part. */
export function partsOf({ sections }: Sections): CheckPart[] {
  const parts = new Map<PathSkill | null, CheckPart>();
  for (const section of sections) {
    const part = parts.get(section.skill) ?? { skill: section.skill, questions: 0, tasks: 0, minutes: 0 };
    const questions = questionCount(section);
    part.questions += questions;
    if (questions === 0) part.tasks += 1;
    part.minutes += section.block.minutes;
    parts.set(section.skill, part);
  }
  return [...parts.values()];
}
