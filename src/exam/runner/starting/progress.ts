import { gatewayNow } from '@/services';
import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import { secondsLeft } from '../clocks/deadline';
import { hasLocalDraft } from '../drafts/exam-drafts';

function isWorkedOn(section: ExamSection): boolean {
  if (section.draft || section.activeS > 0) return true;
  if (section.skill === 'writing') return section.tasks.some(({ text }) => text);
  if (section.skill !== 'speaking') return false;
  return section.parts.some(({ questions }) => questions.some(({ transcript }) => transcript));
}

export const sectionKeysOf = ({ sections }: ExamAttempt) => sections.map(({ key }) => key);

const hasWorkHere = (attempt: ExamAttempt) => hasLocalDraft(attempt.id, sectionKeysOf(attempt));

/** How far an attempt has come, on the gateway or on this device alone. */
export function progressOf(attempt: ExamAttempt) {
  const { sections } = attempt;
  const done = sections.filter(({ status }) => status === 'done').length;
  return { done, total: sections.length, started: done > 0 || sections.some(isWorkedOn) || hasWorkHere(attempt) };
}

/** A test whose clock has run for no longer is as good as new. */
const FRESH_SECONDS = 30;

function hasClockRun({ deadlineAt, minutes, late }: ExamSection): boolean {
  const left = secondsLeft(deadlineAt, gatewayNow());
  return late || (left !== null && left < minutes * 60 - FRESH_SECONDS);
}

/**
 * Whether the clock of a test has run without a sign of the learner: the answer to its start may have got lost. Only
 * they may give it up, since they could have begun it on another device.
 */
export function runsUnseen(attempt: ExamAttempt): boolean {
  const { status, sections } = attempt;
  const isHandedIn = sections.some((section) => section.status === 'done' && !section.late);
  if (status !== 'open' || isHandedIn || sections.some(isWorkedOn) || hasWorkHere(attempt)) return false;
  return sections.some(hasClockRun);
}
