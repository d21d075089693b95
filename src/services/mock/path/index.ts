/*
 * Answers the path service's calls from the sample, each after the set latency. Pages are parsed
 * from the sample on each call, while the goal lives in one store created with the service. That
 * store also feeds the overview and the day's plan, so a saved number of minutes shows in all
 * three.
 */
import * as v from 'valibot';
import { appConfig } from '@/core/app-config';
import type { PathService } from '../../http/path/path';
import { overviewResponse, todayResponse, unitResponse } from '../../http/path/path.records';
import { delay, type Latency } from '../delay';
import { entryOf } from './entry-of';
import { createMockGoal } from './goal';
import { pathSample } from './sample';
import { mockStage } from './stage';

export function createMockPath({
  latencyMs = 250,
  enabled = appConfig.pathPreview,
}: Latency & { enabled?: boolean } = {}): PathService {
  const goal = createMockGoal();
  return {
    async access() {
      await delay(latencyMs);
      return { enabled };
    },
    async overview() {
      await delay(latencyMs);
      const overview = v.parse(overviewResponse, pathSample().overview);
      // The sample's minutes hold until a goal is saved.
      return { ...overview, sessionMinutes: goal.minutes() ?? overview.sessionMinutes };
    },
    async today() {
      await delay(latencyMs);
      const plan = v.parse(todayResponse, pathSample().today);
      return { ...plan, minutes: goal.minutes() ?? plan.minutes };
    },
    async unit(unitId) {
      await delay(latencyMs);
      // A unit may be listed in the overview without an entry here, as locked ones are; it is
      // refused as not_found.
      return v.parse(unitResponse, entryOf(pathSample().units, unitId));
    },
    async goal() {
      await delay(latencyMs);
      return goal.view();
    },
    async saveGoal(input) {
      await delay(latencyMs);
      return goal.save(input);
    },
    async stage(stageId) {
      await delay(latencyMs);
      return mockStage(stageId);
    },
  };
}
