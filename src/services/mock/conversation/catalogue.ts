/*
 * Lists the sample scenarios and free topics, and works out which floors of a scenario are open.
 * `Learned` is the state that conversations and the scenario list share: a completed floor stored
 * there decides what `floorsOf` unlocks next.
 */
import type { CustomScenario, Scenario, ScenarioFloors } from '../../http/conversation/scenarios.records';
import { type ByLocale, both } from './by-locale';
import { SCRIPTS } from './scripts';

type Listed = Pick<Scenario, 'id' | 'minutes' | 'level'> & {
  vocabSet?: { id: string; words: number; title: ByLocale };
};

const TOP_FLOOR = 4;

export const RECOMMENDED_ID = 'airport';

export const SCENARIOS: readonly Listed[] = [
  {
    id: 'airport',
    minutes: 5,
    level: 2,
    vocabSet: { id: 'at_airport', words: 10, title: both('At the airport', 'Ở sân bay') },
  },
  { id: 'restaurant', minutes: 5, level: 2 },
  { id: 'hotel', minutes: 6, level: 2 },
  { id: 'directions', minutes: 4, level: 2 },
  {
    id: 'cafe_order',
    minutes: 3,
    level: 0,
    vocabSet: { id: 'cafe', words: 8, title: both('At the café', 'Ở quán cà phê') },
  },
];

export const TOPICS: Scenario[] = ['free_hobbies', 'free_work', 'free_weekend', 'free_food'].map((id) => ({
  id,
  minutes: 6,
  level: 1,
}));

/** What the scenario list and the conversations both know of the learner. */
export type Learned = {
  /** Newest first. */
  customScenarios: CustomScenario[];
  /** The highest completed floor of each scenario. */
  bestFloors: Map<string, number>;
};

/**
 * Without a completed floor only the base is open, otherwise the one after the best, up to `max`.
 * With base 2 and max 4, a best of 2 opens 3, and a best of 4 stays at 4. Scenarios of level 0 or
 * outside the list have their base as `max`, so nothing further opens.
 */
export function floorsOf({ bestFloors }: Learned, id: string): ScenarioFloors {
  const base = SCRIPTS.get(id)?.floor ?? 1;
  const max = SCENARIOS.some((listed) => listed.id === id && listed.level > 0) ? TOP_FLOOR : base;
  const best = bestFloors.get(id);
  return { base, max, unlocked: best === undefined ? base : Math.min(max, Math.max(best, base) + 1) };
}
