/*
 * Fetches the skill map with one GET and has skillMapResponse check the answer and rename its
 * members.
 */
import type { HttpContext } from '../transport/client.types';
import { type SkillMap, skillMapResponse } from './micro-skills.records';

export type MicroSkillsService = { map: () => Promise<SkillMap> };

export const createHttpMicroSkills = ({ api }: HttpContext): MicroSkillsService => ({
  map: () => api.get('/v1/skills/map', skillMapResponse),
});
