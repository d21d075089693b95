/*
 * Decides how an item is answered, from the block's method and the item's level, and which answer
 * field that way fills.
 */
import type { TFunction } from 'i18next';
import { clamp } from '@/core/numbers';
import type { PathBlockOf, TypingItem } from '@/services/http/path/blocks.records';

export type TypingRecord = PathBlockOf<'typing'>;
type Method = TypingRecord['method'];
type Level = 1 | 2 | 3 | 4;

/** Each way to answer an item, with the field of the answer that it fills. */
export const ANSWER_FIELDS = {
  code: 'code',
  pick: 'picked',
  text: 'picked',
  tiles: 'final',
  mask: 'final',
  real: 'final',
} as const;
export type TypingMode = keyof typeof ANSWER_FIELDS;

/**
 * Levels outside the range are pulled in: 0 becomes 1 and 7 becomes 4.
 */
export const levelOf = (item: TypingItem) => clamp(item.level, 1, 4) as Level;

export const levelName = (t: TFunction, method: Method, level: Level) =>
  t(`typing.${method?.kind === 'direct' ? 'levelDirect' : 'level'}.${level}`);

/**
 * The order of the tests matters: no method, or level 4, means `real` before the kind is looked
 * at. A direct method falls back to `real` when the letters or the mask are lacking, and at level
 * 3. For other kinds, levels 2 and 3 share a mode.
 */
export function modeOf(method: Method, item: TypingItem): TypingMode {
  const level = levelOf(item);
  if (!method || level === 4) return 'real';
  if (method.kind === 'direct') {
    if (level === 1 && item.letters?.length) return 'tiles';
    return level === 2 && item.mask ? 'mask' : 'real';
  }
  if (level === 1) return 'code';
  return method.kind === 'phonetic_pick' ? 'pick' : 'text';
}
