import { gatewayNow } from '@/services';
import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import { secondsLeft } from '../../runner/clocks/deadline';
import { hasLocalDraft } from '../../runner/drafts/exam-drafts';

function isBegun(section: ExamSection): boolean {
  if (section.status === 'done' || section.draft || section.activeS > 0) return true;
  if (section.skill === 'writing') return section.tasks.some(({ text }) => text);
  if (section.skill !== 'speaking') return false;
  return section.parts.some(({ questions }) => questions.some(({ transcript }) => transcript));
}

export const sectionKeysOf = ({ sections }: ExamAttempt) => sections.map(({ key }) => key);

/** How far an attempt has come, on the gateway or on this device alone. */
export function progressOf(attempt: ExamAttempt) {
  const { id, sections } = attempt;
  return {
    done: sections.filter(({ status }) => status === 'done').length,
    total: sections.length,
    started: sections.some(isBegun) || hasLocalDraft(id, sectionKeysOf(attempt)),
  };
}

/** A test whose clock has run for no longer is as good as new. */
const FRESH_SECONDS = 10;

export const hasClockRun = ({ sections }: ExamAttempt) =>
  sections.some(({ deadlineAt, minutes }) => {
    const left = secondsLeft(deadlineAt, gatewayNow());
    return left !== null && left < minutes * 60 - FRESH_SECONDS;
  });
