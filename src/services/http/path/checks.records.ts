import * as v from 'valibot';
import { absentAs, amount, filledText, orNull, ratio, textOrNull, wireRecord } from '../transport/wire';
import { blockResponse, blockResultResponse } from './blocks.records';
import { microSkillChange, pathSkill } from './path-shared.records';

const section = v.object({
  key: filledText,
  skill: orNull(pathSkill),
  state: v.picklist(['todo', 'done']),
  block: blockResponse,
  result: orNull(blockResultResponse),
});
export type CheckSection = v.InferOutput<typeof section>;

const checkResult = wireRecord({
  score: ratio,
  /** Null when the check has no pass mark. */
  passed: orNull(v.boolean()),
  /** `previous` is the skill's score at the check before this one. */
  by_skill: absentAs(v.array(v.object({ skill: pathSkill, score: ratio, previous: orNull(ratio) })), []),
  micro_skills_changed: absentAs(v.array(microSkillChange), []),
});
export type CheckResult = v.InferOutput<typeof checkResult>;

export const checkAttemptResponse = wireRecord({
  id: filledText,
  kind: v.picklist(['topic', 'stage', 'periodic']),
  /** The topic or the stage that is checked. */
  ref: textOrNull,
  /** Only an open attempt takes answers. */
  status: v.picklist(['open', 'graded', 'failed']),
  minutes: absentAs(amount, 0),
  sections: v.array(section),
  /** Left out of this check for want of content. */
  skipped_skills: absentAs(v.array(pathSkill), []),
  result: orNull(checkResult),
});
export type CheckAttempt = v.InferOutput<typeof checkAttemptResponse>;
export type CheckKind = CheckAttempt['kind'];
