import { sum } from '@/core/numbers';
import type { PathSkill } from '../../../constants';
import type { BlockResult } from '../../../http/path/blocks.records';
import { pathSample } from '../sample';

/** What the learner has done on the samples. They live only as long as the app runs, so it is all today's. */
export type Work = {
  /** The best of each block, by "unit/block". */
  blocks: Map<string, Pick<BlockResult, 'score' | 'passed'>>;
  /** Every score that a micro-skill was given. */
  scores: Map<string, number[]>;
  /** The conversations in which the learner spoke, by their session. */
  talks: Map<string, { scenarioId: string; seconds: number }>;
  /** The exam's finished lessons and tests, by their item, with the last band. */
  examBands: Map<string, number | null>;
  words: Set<string>;
  /** What a speaking result has added to the review, by what was said. */
  corrections: Map<string, { said: string; better: string }>;
  /** Every text that was to be played. */
  heard: Set<string>;
};

export const noWork = (): Work => ({
  blocks: new Map(),
  scores: new Map(),
  talks: new Map(),
  examBands: new Map(),
  words: new Set(),
  corrections: new Map(),
  heard: new Set(),
});

export function noteBlock({ blocks }: Work, ref: string, { score, passed }: BlockResult) {
  const before = blocks.get(ref);
  blocks.set(ref, { score: Math.max(before?.score ?? 0, score), passed: before?.passed || passed });
}

export function noteScores({ scores }: Work, { microSkills }: BlockResult) {
  for (const { id, correct, total } of microSkills) {
    if (total > 0) scores.set(id, [...(scores.get(id) ?? []), correct / total]);
  }
}

export const hasPassed = (work: Work, unitId: string, blockId: string) =>
  work.blocks.get(`${unitId}/${blockId}`)?.passed ?? false;

export const passedBlocks = (work: Work) =>
  Object.values(pathSample().blocks).filter(({ unit, id }) => hasPassed(work, unit, id));

export const minutesSpoken = ({ talks }: Work) =>
  Math.ceil(sum([...talks.values()].map(({ seconds }) => seconds)) / 60);

export const hasTalked = ({ talks }: Work, wanted: string | null) =>
  [...talks.values()].some(({ scenarioId }) => scenarioId === wanted);

export function minutesBySkill(work: Work): Record<PathSkill, number> {
  const blocks = passedBlocks(work);
  const of = (skill: PathSkill) => sum(blocks.filter((block) => block.skill === skill).map(({ minutes }) => minutes));
  return {
    listening: of('listening'),
    speaking: of('speaking') + minutesSpoken(work),
    reading: of('reading'),
    writing: of('writing'),
  };
}
