/*
 * Turns the coded reasons and changes of the week plan into sentences. A code is first checked
 * against the known ones, then paramsOf makes its parameters readable and the translation is
 * looked up. Unknown codes end as null, which callers leave out.
 */
import type { TFunction } from 'i18next';
import { lookUp } from '@/core/i18n/lookup';
import { ownMember } from '@/core/own-member';
import { SKILL_NAME } from '@/exam';
import type { WeekReason } from '@/services/http/exam/exam-planning.records';
import { scoreText } from '../parts/score-text';

const SCORES = ['band', 'floor', 'target', 'from', 'to'];
const REASONS = ['below_floor', 'focus_skill', 'weak_micro', 'skill_gap', 'redo', 'balance'];

/**
 * Works on a copy, so the loaded plan keeps its raw values. A skill without a known name stays as
 * the code it came with.
 */
function paramsOf({ params }: WeekReason, t: TFunction, language: string): WeekReason['params'] {
  const written = { ...params };
  const skill = ownMember(SKILL_NAME, String(params.skill));
  if (skill) written.skill = t(skill);
  for (const name of SCORES) {
    const value = params[name];
    // Scores that arrive as strings are left alone; a 5 becomes "5.0" in English and "5,0" in
    // Vietnamese.
    if (typeof value === 'number') written[name] = scoreText(value, language);
  }
  return written;
}

const sentence = (key: string, reason: WeekReason, t: TFunction, language: string) =>
  lookUp(t, `exam.week.${key}`, paramsOf(reason, t, language));

/** Why a lesson is in the plan; null for a reason that this version doesn't know. */
export const reasonText = (reason: WeekReason, t: TFunction, language: string) =>
  REASONS.includes(reason.code) ? sentence(`reason.${reason.code}`, reason, t, language) : null;

function changeKey({ code, params }: WeekReason): string | null {
  if (code === 'mock_result') return typeof params.band === 'number' ? code : 'mock_result_none';
  // The direction isn't in the code, so it is worked out here: from 5.5 to 6 gives band_up.
  // Number() also takes bands sent as strings.
  if (code === 'band_changed') return Number(params.to) > Number(params.from) ? 'band_up' : 'band_down';
  return code === 'new_weakness' || code === 'skill_improved' ? code : null;
}

/** What changed since last week; null likewise. */
export function changeText(change: WeekReason, t: TFunction, language: string): string | null {
  const key = changeKey(change);
  return key && sentence(`change.${key}`, change, t, language);
}

/**
 * A null text is filtered out, so that the minutes stand alone without a separator before them.
 */
export const withMinutes = (text: string | null, minutes: number, t: TFunction) =>
  [text, t('units.minutes', { count: minutes })].filter(Boolean).join(t('path.sep'));
