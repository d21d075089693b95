/*
 * Serves the sample skill map, completed with whatever it lacks: an update time, the way to the
 * next stage, weekly minutes and a history. Values that the sample already has win. Made-up weeks
 * are dated from the current time at each call, so they end on this week whenever the mock runs.
 */
import * as v from 'valibot';
import { needToPass } from '@/core/pass-rule';
import type { MicroSkillsService } from '../../http/home/micro-skills';
import { type SkillMap, type SkillSnapshot, skillMapResponse } from '../../http/home/micro-skills.records';
import { delay, type Latency } from '../delay';
import { pathSample } from '../path/sample';

const DAY_MS = 86_400_000;

/** Of listening, speaking, reading and writing; the last week is this one. */
const MINUTES = [
  [0, 0, 0, 0],
  [4, 2, 6, 0],
  [8, 5, 4, 3],
  [6, 7, 9, 4],
  [12, 9, 10, 6],
  [15, 14, 12, 8],
  [20, 18, 16, 9],
  [26, 22, 18, 11],
] as const;

/**
 * Goes back whole weeks first and then to the Monday of that week, in UTC. On Sunday 25 October
 * 2026, weeksAgo 0 gives 6 days back, 2026-10-19.
 */
function mondayOf(weeksAgo: number): string {
  const day = new Date(Date.now() - weeksAgo * 7 * DAY_MS);
  return new Date(day.getTime() - ((day.getUTCDay() + 6) % 7) * DAY_MS).toISOString().slice(0, 10);
}

/** Gives a map the past that it lacks, counted back from today. */
function withHistory(map: SkillMap): SkillMap {
  const { solid, total } = map.stageProgress;
  // The past snapshot borrows today's levels and total; only its week and the number of solid
  // skills differ.
  const snapshot = (weeksAgo: number, solidThen: number): SkillSnapshot => ({
    week: mondayOf(weeksAgo),
    overall: map.overall,
    skills: Object.fromEntries(map.skills.map(({ id, cefr, score }) => [id, { cefr, score }])),
    solid: solidThen,
    total,
    source: 'weekly',
  });
  // The first of the eight rows is seven weeks ago and the last, index 7, is week 0, so another
  // row needs no change here.
  const weeks = MINUTES.map(([listening, speaking, reading, writing], index) => ({
    week: mondayOf(MINUTES.length - 1 - index),
    listening,
    speaking,
    reading,
    writing,
  }));
  // The lists are tested by length because an empty array would get past the ?? used for the other
  // fields. Math.max keeps the earlier count from going below zero when nothing is solid yet.
  return {
    ...map,
    updatedAt: map.updatedAt ?? new Date().toISOString(),
    toNextStage: map.toNextStage ?? { solidNeeded: needToPass(map.stageProgress).left, stage: 'core' },
    minutesWeeks: map.minutesWeeks.length > 0 ? map.minutesWeeks : weeks,
    history: map.history.length > 0 ? map.history : [snapshot(4, Math.max(0, solid - 1)), snapshot(0, solid)],
  };
}

export const createMockMicroSkills = ({ latencyMs = 250 }: Latency = {}): MicroSkillsService => ({
  async map() {
    await delay(latencyMs);
    return withHistory(v.parse(skillMapResponse, pathSample().skill_map));
  },
});
