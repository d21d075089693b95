/*
 * Loads the skills board with one request, checked by `skillsResponse`, and passes its types on to
 * importers.
 */
import type { HttpContext } from './client.types';
import { type SkillsBoard, type SkillsBoardEntry, skillsResponse } from './skills.records';

export type { SkillsBoard, SkillsBoardEntry };

export type SkillsService = { list: () => Promise<SkillsBoard> };

export function createHttpSkills({ api }: HttpContext): SkillsService {
  return { list: () => api.get('/v1/skills', skillsResponse) };
}
