/*
 * Fetches the practice overview with one GET and has practiceResponse check it and rename map_good
 * to mapGood.
 */
import type { HttpContext } from '../transport/client.types';
import { type PracticeOverview, practiceResponse } from './practice.records';

export type PracticeService = { overview: () => Promise<PracticeOverview> };

export const createHttpPractice = ({ api }: HttpContext): PracticeService => ({
  overview: () => api.get('/v1/practice', practiceResponse),
});
