import { isRecord } from '@/core/is-record';
import { ownMember } from '@/core/own-member';
import { INTERVIEW_STYLES, type InterviewStyle } from '@/services/constants';
import { ServiceError } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import type { CustomScenarioDraft, CustomScenarioKind } from '@/services/http/conversation/scenarios.records';

export const BRIEF_MIN = 10;
export const PRESSURES = [1, 2, 3] as const;
type Pressure = (typeof PRESSURES)[number];

export const PRESSURE_LABEL = {
  1: 'customScenario.pressureLevels.1',
  2: 'customScenario.pressureLevels.2',
  3: 'customScenario.pressureLevels.3',
} as const satisfies Record<Pressure, string>;

export type ScenarioForm = {
  title: string;
  brief: string;
  learnerRole: string;
  aiRole: string;
  pressure: Pressure;
  style: InterviewStyle;
};

/** The form as it was left, or an empty one. */
export function restoreForm(stored: unknown): ScenarioForm {
  const saved = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  const textOf = (name: keyof ScenarioForm) => (typeof saved[name] === 'string' ? saved[name] : '');
  return {
    title: textOf('title'),
    brief: textOf('brief'),
    learnerRole: textOf('learnerRole'),
    aiRole: textOf('aiRole'),
    pressure: PRESSURES.find((pressure) => pressure === saved.pressure) ?? 2,
    style: INTERVIEW_STYLES.find((style) => style === saved.style) ?? 'first_round',
  };
}

// A length is what the gateway and a text field take for it, where an emoji counts as two. It is never cut in half, so a
// text may be full although it is one short of its limit.
export const cutToFit = (text: string, max: number) => text.slice(0, max).replace(/[\uD800-\uDBFF]$/, '');
export const isFull = (text: string, max: number) => text.length >= (/[\uDC00-\uDFFF]$/.test(text) ? max - 1 : max);

/** What is sent to the gateway; null while the form holds too little. */
export function draftOf(kind: CustomScenarioKind, form: ScenarioForm): CustomScenarioDraft | null {
  const title = form.title.trim();
  const brief = form.brief.trim();
  if (title === '' || brief.length < BRIEF_MIN) return null;
  if (kind === 'interview') return { title, brief, kind, level: 2, interviewStyle: form.style };
  const aiRole = form.aiRole.trim();
  const learnerRole = form.learnerRole.trim();
  return { title, brief, kind, level: form.pressure, ...(aiRole && { aiRole }), ...(learnerRole && { learnerRole }) };
}

const REFUSALS = { content_rejected: 'customScenario.rejected', limit_reached: 'customScenario.limit' } as const;

/** Why a scenario wasn't saved. */
export function problemOf(error: unknown) {
  const reason = error instanceof ServiceError ? String(error.params.reason) : '';
  return failureText(error, 'sending', {
    network: 'customScenario.failed',
    not_implemented: 'customScenario.unavailable',
    validation_error: ownMember(REFUSALS, reason) ?? 'customScenario.tooShort',
  });
}
