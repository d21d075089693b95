import { needToPass } from '@/core/pass-rule';
import type { MicroSkill, SkillMap } from '@/services/http/home/micro-skills.records';
import type { PathChecks, PathStage } from '@/services/http/path/path.records';

const firstToPractise = (a: MicroSkill, b: MicroSkill) =>
  Number(a.status === 'new') - Number(b.status === 'new') || a.mastery - b.mastery || a.title.localeCompare(b.title);

/** Where a stage stands against the pass rule. Without a `ratio` of its own, that of the learner's stage holds. */
export function stagePassModel(
  map: Pick<SkillMap, 'microSkills' | 'stageProgress'>,
  stageId: string,
  ratio: number | null = null,
  limit = 6,
) {
  const skills = map.microSkills.filter(({ stage, exam }) => stage === stageId && !exam);
  const notSolid = skills.filter(({ status }) => status !== 'solid').sort(firstToPractise);
  const tally = {
    solid: skills.length - notSolid.length,
    total: skills.length,
    passRatio: ratio ?? map.stageProgress.passRatio,
  };
  const needed = needToPass(tally).left;
  const missing = notSolid.slice(0, limit);
  return { ...tally, needed, enough: tally.total > 0 && needed === 0, missing, more: notSolid.length - missing.length };
}

export type StagePassModel = ReturnType<typeof stagePassModel>;

/** Whether a real exam score that the learner has told led past this stage, to one that they have come to. */
function isPassedByScore({ order }: PathStage, stages: readonly PathStage[], realScore: number | null) {
  const reached = stages.findLast(({ scale }) => scale && realScore !== null && realScore >= scale.from);
  return reached !== undefined && reached.order > order && reached.state !== 'ahead';
}

/** The gateway tells only of the current stage's check. What lies behind was passed by its check, or else by a score. */
export function passStanding(
  stageId: string,
  stages: readonly PathStage[],
  checks: PathChecks,
  enough: boolean,
  realScore: number | null,
) {
  const behind = stages.find(({ id, state }) => id === stageId && state === 'done');
  const isCheckPassed =
    checks.stage?.stage === stageId
      ? checks.stage.state === 'passed'
      : behind !== undefined && !isPassedByScore(behind, stages, realScore);
  return { isCheckPassed, isPassed: behind !== undefined || (isCheckPassed && enough) };
}
