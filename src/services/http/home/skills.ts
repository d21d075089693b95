/*
 * Fetches the skills board with one GET and has skillsResponse check and rename it.
 */
import type { HttpContext } from '../transport/client.types';
import { type SkillsBoard, skillsResponse } from './skills.records';

export type SkillsService = { list: () => Promise<SkillsBoard> };

export function createHttpSkills({ api }: HttpContext): SkillsService {
  return { list: () => api.get('/v1/skills', skillsResponse) };
}
