/*
 * Holds a fixed skills board and returns it after the delay. The list call hands out the exported
 * object itself, not a copy, so a caller that changes it changes it for later calls too.
 */
import type { SkillsService } from '../../http/home/skills';
import type { SkillsBoard, SkillsBoardEntry } from '../../http/home/skills.records';
import { delay, type Latency } from '../delay';

/**
 * Takes month and day and sets the year and hour: 10-20 becomes 2026-10-20T03:00:00.000Z.
 */
const on = (day: string) => `2026-${day}T03:00:00.000Z`;

const UNMEASURED = { cefr: null, score: null, trend: null, range: null, near: null, value: null, unit: null };
/**
 * The measures are spread last so that they replace the nulls of UNMEASURED; the other way round
 * they would be wiped out. Pronunciation gives no cefr, for example, and so keeps null there.
 */
const skill = (id: SkillsBoardEntry['id'], samples: number, day: string, measures: Partial<SkillsBoardEntry>) => ({
  id,
  samples,
  measuredAt: on(day),
  ...UNMEASURED,
  ...measures,
});

export const SKILLS_BOARD: SkillsBoard = {
  target: 'en',
  skills: [
    skill('speaking', 6, '10-20', { cefr: 'A2', score: 52, trend: 'up', range: [47, 57] }),
    skill('listening', 8, '10-20', { cefr: 'B1', score: 62, trend: 'up', range: [58, 66] }),
    skill('pronunciation', 14, '10-24', { score: 72, trend: 'up', range: [68, 76] }),
    skill('vocabulary', 1, '10-22', { cefr: 'A2', value: 1900, unit: 'words' }),
    skill('fluency', 4, '10-23', { trend: 'flat', value: 74, unit: 'wpm' }),
  ],
  history: [
    { at: on('09-08'), listening: 'A2', speaking: 'A1' },
    { at: on('10-20'), listening: 'B1', speaking: 'A2' },
  ],
  updatedAt: on('10-24'),
};

export const createMockSkills = ({ latencyMs = 250 }: Latency = {}): SkillsService => ({
  async list() {
    await delay(latencyMs);
    return SKILLS_BOARD;
  },
});
