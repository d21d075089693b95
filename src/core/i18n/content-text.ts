import type { TFunction } from 'i18next';
import type { Values } from './fill';
import { textOr } from './lookup';

/**
 * A text that only the target pack brings, such as a tip or a word's meaning: in the language of the app, else in
 * Vietnamese, like every text. Null when the pack has none.
 */
export const contentText = (t: TFunction, key: string, values: Values = {}): string | null =>
  textOr(t, key, '', values) || null;
