import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import {
  accessResponse,
  goalResponse,
  overviewResponse,
  type PathAccess,
  type PathGoal,
  type PathGoalInput,
  type PathOverview,
  type PathTodayPlan,
  type PathUnit,
  type StageDetail,
  stageResponse,
  todayResponse,
  unitResponse,
} from './path.records';

export type PathService = {
  access: () => Promise<PathAccess>;
  overview: () => Promise<PathOverview>;
  today: () => Promise<PathTodayPlan>;
  unit: (unitId: string) => Promise<PathUnit>;
  goal: () => Promise<PathGoal>;
  /** The goal is saved at once; a `stageChange` in the answer waits for another save with `confirmStage`. */
  saveGoal: (goal: PathGoalInput) => Promise<PathGoal>;
  stage: (stageId: string) => Promise<StageDetail>;
};

/** Members without a value drop out when the body is written as JSON; null goes out. */
const goalBody = ({ exam, minutes, goal, targetScore, declaredScore, confirmStage, variant }: PathGoalInput) => ({
  exam,
  minutes,
  goal,
  target_score: targetScore,
  declared_score: declaredScore && { value: declaredScore.value, taken_at: declaredScore.takenAt || undefined },
  confirm_stage: confirmStage || undefined,
  variant,
});

export const createHttpPath = ({ api }: HttpContext): PathService => ({
  access: () => api.get('/v1/path/access', accessResponse),
  overview: () => api.get('/v1/path', overviewResponse),
  today: () => api.get('/v1/path/today', todayResponse),
  unit: async (unitId) => api.get(apiPath`/v1/path/units/${unitId}`, unitResponse),
  goal: () => api.get('/v1/path/goal', goalResponse),
  saveGoal: (goal) => api.put('/v1/path/goal', goalBody(goal), goalResponse),
  stage: async (stageId) => api.get(apiPath`/v1/path/stages/${stageId}`, stageResponse),
});
