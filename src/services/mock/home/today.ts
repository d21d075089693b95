/*
 * Supplies two fixed day plans, one for each track used here, and a service that returns the plan
 * picked when it was created. The foundation plan starts as a copy of the core plan, so a change
 * to a field that it does not override shows up in both. The exported objects themselves are
 * returned, so callers should not change them.
 */
import type { TodayService } from '../../http/home/today';
import type { TodayPlan } from '../../http/home/today.records';
import { PROFILE } from '../account/profile';
import { delay, type Latency } from '../delay';

const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;
/**
 * Minutes are given from Monday on; days without a figure get 0 and figures past the seventh are
 * ignored. weekOf(9, 14) gives Monday 9, Tuesday 14 and 0 for the rest.
 */
const weekOf = (...minutes: number[]) => DAYS.map((day, index) => ({ day, minutes: minutes[index] ?? 0 }));

/**
 * todayIndex counts from 0 in the week, so 4 means Friday with its 8 minutes, and the two zeros
 * after it are days still to come.
 */
export const TODAY: TodayPlan = {
  name: PROFILE.name,
  minutesLeft: 22,
  week: weekOf(9, 14, 0, 11, 8, 0, 0),
  todayIndex: 4,
  lessons: [
    { kind: 'lab', status: 'done', minutes: 3 },
    { kind: 'listening', status: 'current', minutes: 3 },
    { kind: 'conversation', status: 'upcoming', minutes: 6 },
    { kind: 'summary', status: 'locked', minutes: 2 },
  ],
  target: 'en',
  track: 'core',
  steps: [
    { kind: 'review', status: 'done', minutes: 1, count: 18 },
    { kind: 'lab', status: 'done', minutes: 2 },
    { kind: 'vocab', status: 'current', minutes: 4, setId: 'cafe', title: null, words: 10, tier: 2 },
    { kind: 'listening', status: 'upcoming', minutes: 2 },
    {
      kind: 'conversation',
      status: 'upcoming',
      minutes: 6,
      scenarioId: 'airport',
      scaffolded: false,
      vocabSet: null,
      words: 0,
    },
  ],
  vocabPaused: null,
  tierProgress: { tier: 2, id: 'V2', learned: 240, words: 2500, published: 478, unit: 'word' },
  placementSuggestion: null,
};

/**
 * The spread must stay first, or the core values would overwrite the ones below. It is shallow:
 * week, lessons, steps and tierProgress replace the core ones whole and have to be complete here.
 * todayIndex is inherited, so the fifth figure of the week, 3, is today's.
 */
export const TODAY_FOUNDATION: TodayPlan = {
  ...TODAY,
  minutesLeft: 5,
  week: weekOf(4, 6, 0, 5, 3, 0, 0),
  lessons: [
    { kind: 'lab', status: 'current', minutes: 3 },
    { kind: 'listening', status: 'upcoming', minutes: 3 },
    { kind: 'conversation', status: 'upcoming', minutes: 5 },
    { kind: 'summary', status: 'locked', minutes: 1 },
  ],
  track: 'foundation',
  steps: [
    { kind: 'review', status: 'done', minutes: 2, count: 14 },
    { kind: 'vocab', status: 'current', minutes: 7, setId: 'cafe', title: null, words: 8, tier: 0 },
    {
      kind: 'conversation',
      status: 'upcoming',
      minutes: 5,
      scenarioId: 'cafe_order',
      scaffolded: true,
      vocabSet: 'cafe',
      words: 8,
    },
    { kind: 'summary', status: 'locked', minutes: 1, setId: 'cafe' },
  ],
  tierProgress: { tier: 0, id: 'V0', learned: 46, words: 250, published: 327, unit: 'word' },
};

type TodayOptions = Latency & { track?: TodayPlan['track'] };

/**
 * The track is fixed at creation, with core as the default; showing the other plan takes a new
 * service.
 */
export const createMockToday = ({ latencyMs = 250, track = 'core' }: TodayOptions = {}): TodayService => ({
  async today() {
    await delay(latencyMs);
    return track === 'foundation' ? TODAY_FOUNDATION : TODAY;
  },
  // Waits and records nothing, so today() returns the same plan before and after it.
  placementSuggestionSeen: () => delay(latencyMs),
});
