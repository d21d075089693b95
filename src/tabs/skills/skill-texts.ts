/*
 * Puts board entries into words, both for a single value and for the whole message that a learner
 * shares. The message takes its part skills through the same valueText as the rows, so both word a
 * value alike.
 */
import type { TFunction } from 'i18next';
import { formatAmount, formatInteger } from '@/core/formatters';
import { targetName } from '@/core/i18n/lookup';
import type { SkillsBoard, SkillsBoardEntry } from '@/services/http/home/skills.records';
import { isMeasured, LEVEL_SKILLS, PART_SKILLS, skillsOf } from './skill-gains';

export function valueText(t: TFunction, { unit, value, score }: SkillsBoardEntry, language: string): string {
  // A value needs its unit to be shown, and then goes before the score. The rounded count picks
  // the plural form, while n carries the digits as the language writes them.
  if (unit && value !== null)
    return t(`skills.${unit}`, { count: Math.round(value), n: formatInteger(value, language) });
  return score === null ? t('skills.notYet') : t('skills.score', { n: formatAmount(score, language) });
}

export function shareText(t: TFunction, board: SkillsBoard, language: string): string {
  const line = ({ id }: SkillsBoardEntry, level: string) =>
    t('skills.shareLevel', { name: t(`skills.names.${id}`), level });
  // Skills without a level or a measurement leave no line, so an empty board would give just the
  // title and the disclaimer.
  return [
    t('skills.shareTitle', { target: targetName(t, board.target) }),
    ...skillsOf(board, LEVEL_SKILLS).flatMap((skill) => (skill.cefr ? line(skill, skill.cefr) : [])),
    ...skillsOf(board, PART_SKILLS)
      .filter(isMeasured)
      .map((skill) => line(skill, valueText(t, skill, language))),
    t('skills.disclaimerShort'),
  ].join('\n');
}
