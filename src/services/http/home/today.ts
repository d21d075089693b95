import type { HttpContext } from '../transport/client.types';
import { type TodayPlan, todayResponse } from './today.records';

export type TodayService = {
  today: () => Promise<TodayPlan>;
  /** The learner has seen the suggestion to take the placement test again. */
  placementSuggestionSeen: () => Promise<void>;
};

export function createHttpToday({ api }: HttpContext): TodayService {
  return {
    today: () => api.get('/v1/today', todayResponse),
    placementSuggestionSeen: () => api.post('/v1/today/placement-suggestion/seen', {}, null),
  };
}
