/*
 * Derives what the progress page shows from the loaded SkillMap, without React or state. Scores
 * pass through isReady before they are drawn or compared, so absent and unready ones can't affect
 * a range or trend. scoreDomain sets the common range, and fraction places values in it for the
 * charts. The other helpers group micro-skills, judge the stage and total the minutes.
 */
import { clamp, sum } from '@/core/numbers';
import { needToPass } from '@/core/pass-rule';
import { PATH_SKILLS } from '@/services/constants';
import type { MicroSkill, SkillMap, SkillMinutes } from '@/services/http/home/micro-skills.records';
import type { PathStage } from '@/services/http/path/path.records';
import type { PathCefr, ScaleScore } from '@/services/http/path/path-shared.records';
import { weeksBetween } from '../figures';

/**
 * Order of the groups on screen. A row whose domain isn't listed here lands in no group and is not
 * shown.
 */
const DOMAIN_ORDER = [...PATH_SKILLS, 'grammar', 'vocabulary', 'pronunciation'] as const;
/**
 * Must run from lowest to highest, because lowestCefr takes the first match.
 */
const CEFR_ORDER: readonly PathCefr[] = ['Pre-A1', 'A1', 'A2', 'B1', 'B2', 'C1', 'C2'];

export type MapSkill = SkillMap['skills'][number];
export type ValueRange = { lo: number; hi: number };
export type TrendPoint = { week: string; value: number };
type StageProgress = SkillMap['stageProgress'];

/**
 * A score that isn't ready counts here too: it is enough that one exists.
 */
export const hasScale = ({ overall, skills }: SkillMap) =>
  overall !== null || skills.some(({ score }) => score !== null);

function scoreKind(score: ScaleScore | null | undefined) {
  if (!score) return 'none';
  return score.notReady ? 'notReady' : 'value';
}

const isReady = (score: ScaleScore | null | undefined): score is ScaleScore => scoreKind(score) === 'value';

/**
 * Without a stage the rows of all stages are kept. Rows hold their incoming order within a domain,
 * and empty domains are dropped.
 */
export function groupByDomain(microSkills: readonly MicroSkill[], stage?: string) {
  const kept = stage ? microSkills.filter((row) => row.stage === stage) : microSkills;
  const groups = DOMAIN_ORDER.map((domain) => ({ domain, rows: kept.filter((row) => row.domain === domain) }));
  return groups.filter(({ rows }) => rows.length > 0);
}

export const otherStageCount = (map: SkillMap) => map.microSkills.filter(({ stage }) => stage !== map.stage).length;

export const solidNeeded = (progress: StageProgress) => needToPass(progress).left;

/**
 * A stage with no skills never counts as passed, although nothing is left to do in it. A missing
 * final check doesn't block the pass; one that isn't passed does.
 */
export const stagePassed = (progress: StageProgress) =>
  progress.total > 0 && solidNeeded(progress) === 0 && (progress.finalCheck?.passed ?? true);

/**
 * Follows the order of the weakest ids, and skips an id that has no micro-skill.
 */
export const weakestRows = ({ weakest, microSkills }: SkillMap) =>
  weakest.flatMap((id) => microSkills.find((row) => row.id === id) ?? []);

export const currentStage = (stages: readonly PathStage[] | undefined, id: string) =>
  stages?.find((stage) => stage.id === id) ?? null;

export const overallPoints = ({ history }: SkillMap): TrendPoint[] =>
  history.flatMap(({ week, overall }) => (isReady(overall) ? { week, value: overall.value } : []));

/**
 * Compares the first and last ready points, so the history must be in date order. Null means no
 * ready point, or no whole span to speak of. Rounding to three decimals removes float noise: 4.1
 * to 4.4 gives 0.3.
 */
export function overallDelta(map: SkillMap) {
  const points = overallPoints(map);
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return null;
  const weeks = weeksBetween(first.week, last.week);
  return weeks > 0 ? { diff: Math.round((last.value - first.value) * 1000) / 1000, weeks } : null;
}

/** One range for every score that is drawn, so that bars and trend can be compared. */
export function scoreDomain(map: SkillMap): ValueRange | null {
  const scores = [
    map.overall,
    ...map.skills.map(({ score }) => score),
    ...map.history.flatMap(({ overall, skills }) => [overall, ...PATH_SKILLS.map((id) => skills[id]?.score)]),
  ];
  const values = scores.filter(isReady).flatMap(({ lo, hi, value }) => [lo, hi, value]);
  if (values.length === 0) return null;
  const [min, max] = [Math.min(...values), Math.max(...values)];
  // Values from 4 to 8 are padded by 1, to 3 and 9. A single value of 5 gets 4.5 to 5.5, so the
  // range has a width even then.
  const pad = Math.max(0.5, (max - min) * 0.25);
  return { lo: min - pad, hi: max + pad };
}

/** Where a value lies in a range, from 0 to 1; in the middle when the range has no width. */
export const fraction = (value: number, { lo, hi }: ValueRange) =>
  hi > lo ? clamp((value - lo) / (hi - lo), 0, 1) : 0.5;

/**
 * The type guard lets users of scored read the score without a null check.
 */
export const splitScored = ({ skills }: SkillMap) => ({
  scored: skills.filter((skill): skill is MapSkill & { score: ScaleScore } => isReady(skill.score)),
  pending: skills.filter(({ score }) => !isReady(score)),
});

const weekTotal = (week: SkillMinutes) => sum(PATH_SKILLS.map((skill) => week[skill]));

/**
 * The leading 0 makes an empty list give 0; Math.max without arguments would be -Infinity.
 */
export const maxWeekTotal = (weeks: readonly SkillMinutes[]) => Math.max(0, ...weeks.map(weekTotal));

export const hasMinutes = (map: SkillMap) => maxWeekTotal(map.minutesWeeks) > 0;

/** Empty until every skill has a level. */
export function lowestCefr({ skills }: SkillMap): PathCefr | '' {
  if (skills.some(({ cefr }) => cefr === null)) return '';
  // B1, A2 and B2 give A2.
  return CEFR_ORDER.find((level) => skills.some(({ cefr }) => cefr === level)) ?? '';
}
