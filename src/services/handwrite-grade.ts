/*
 * Picks the handwriting entry that counts for each character, and decides by an entry's level
 * whether it meets the rule for its character.
 */
import type { HandwriteTolerance } from './http/path/blocks.records';
import type { HandwriteEntry } from './http/path/blocks-attempt.records';

/** By character, the entry that counts: the last one of its highest level. */
export function bestEntries<Entry extends HandwriteEntry>(entries: readonly Entry[]): ReadonlyMap<string, Entry> {
  const best = new Map<string, Entry>();
  for (const entry of entries) {
    if (entry.level >= (best.get(entry.c)?.level ?? 0)) best.set(entry.c, entry);
  }
  return best;
}

type CharRule = { strokes: number; order: HandwriteTolerance['order'] };

/**
 * The checks build up: level 1 asks just that it wasn't skipped, level 2 adds enough strokes,
 * level 3 at most one hint. Other levels allow no hint and, unless the order is `lenient`, no
 * order errors.
 */
export function charPassed({ skipped, level, strokes, hints, orderErrors }: HandwriteEntry, rule: CharRule): boolean {
  if (skipped) return false;
  if (level === 1) return true;
  if (strokes < rule.strokes) return false;
  if (level === 2) return true;
  if (level === 3) return hints <= 1;
  return hints === 0 && (rule.order === 'lenient' || orderErrors === 0);
}
