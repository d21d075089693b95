import { CEFR_LEVELS } from '@/services/constants';
import type { SkillsBoard, SkillsBoardEntry } from '@/services/http/home/skills.records';
import { weeksBetween } from '../figures';

/** The skills that have a CEFR level, and those that they are made of. Both in the order in which they are shown. */
export const LEVEL_SKILLS = ['speaking', 'listening'] as const;
export const PART_SKILLS = ['pronunciation', 'fluency', 'vocabulary'] as const;

export const skillsOf = (board: SkillsBoard, ids: readonly SkillsBoardEntry['id'][]) =>
  ids.flatMap((id) => board.skills.find((skill) => skill.id === id) ?? []);

export const isMeasured = ({ score, value }: SkillsBoardEntry) => score !== null || value !== null;

export const hasAnyData = ({ skills }: SkillsBoard) => skills.some((skill) => skill.cefr !== null || isMeasured(skill));

/** From the first assessment of a skill to the last. */
export function gainOf(history: SkillsBoard['history'], key: 'speaking' | 'listening') {
  const assessed = history.flatMap(({ at, [key]: level }) =>
    at && level ? { at, rank: CEFR_LEVELS.indexOf(level) } : [],
  );
  const [first, last] = [assessed[0], assessed.at(-1)];
  if (!first || !last || first === last) return null;
  return { levels: last.rank - first.rank, weeks: Math.max(1, weeksBetween(first.at, last.at) || 0) };
}
