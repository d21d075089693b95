import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { ownMember } from '@/core/own-member';
import { onTargetChange } from '@/core/target';
import { onSessionEnd } from '@/shell/session-end';

/** The best score of a block so far, and whether any attempt passed. */
type BlockProgress = { score: number; passed: boolean };
type UnitProgress = Readonly<Record<string, BlockProgress>>;
/** What was submitted since the app opened, by unit and block: screens know it before the gateway is asked again. */
type SessionProgress = Readonly<Record<string, UnitProgress>>;

export type ListedBlock = { id: string; state: 'todo' | 'done'; score: number | null; optional: boolean };

const NOTHING: UnitProgress = {};

let progress: SessionProgress = {};
const { subscribe, notify } = createListeners();

export const getSessionProgress = (unitId: string) => ownMember(progress, unitId) ?? NOTHING;

export const useSessionProgress = (unitId: string) => useSyncExternalStore(subscribe, () => getSessionProgress(unitId));

export function recordBlockResult(unitId: string, blockId: string, result: BlockProgress) {
  const unit = getSessionProgress(unitId);
  const before = ownMember(unit, blockId);
  const best = { score: Math.max(before?.score ?? 0, result.score), passed: before?.passed || result.passed };
  progress = { ...progress, [unitId]: { ...unit, [blockId]: best } };
  notify();
}

function resetSessionProgress() {
  progress = {};
  notify();
}

onSessionEnd(resetSessionProgress);
// The path of another language may name its units alike.
onTargetChange(resetSessionProgress);

/** A block that was passed is done. One that wasn't only gets its score, as the gateway lists it after a restart. */
export function mergeProgress<Block extends ListedBlock>(blocks: readonly Block[], unit: UnitProgress): Block[] {
  return blocks.map((block) => {
    const entry = ownMember(unit, block.id);
    if (!entry) return block;
    return { ...block, state: entry.passed ? 'done' : block.state, score: Math.max(block.score ?? 0, entry.score) };
  });
}

/** The first required block after `after` that isn't done. What was skipped before it stays skipped. */
export function nextBlock<Block extends ListedBlock>(blocks: readonly Block[], after: string | null = null) {
  const start = blocks.findIndex(({ id }) => id === after) + 1;
  return blocks.slice(start).find(({ state, optional }) => state !== 'done' && !optional) ?? null;
}
