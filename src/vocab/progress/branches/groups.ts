import type { VocabBranch } from '@/services/http/vocabulary/vocab-branches.records';

export type StageGroup = { stage: string | null; tiers: VocabBranch[]; learned: number; total: number };

/** In the order in which the stages first occur. */
export function groupByStage(rows: readonly VocabBranch[]): StageGroup[] {
  return [...new Set(rows.map(({ stage }) => stage))].map((stage) => {
    const tiers = rows.filter((row) => row.stage === stage);
    const sum = (field: 'learned' | 'total') => tiers.reduce((before, row) => before + row[field], 0);
    return { stage, tiers, learned: sum('learned'), total: sum('total') };
  });
}

// Multiplied first: 29 / 100 * 100 is a little less than 29.
export const percentOf = (part: number, whole: number) =>
  whole > 0 ? Math.floor((Math.min(part, whole) * 100) / whole) : 0;
