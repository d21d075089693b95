import type { TFunction } from 'i18next';
import type { Values } from './fill';
import { textOr } from './lookup';

/** A text that only the target pack brings, such as a tip or a word's meaning. Null without one in the app's language. */
export const contentText = (t: TFunction, key: string, values: Values = {}): string | null =>
  textOr(t, key, '', { ...values, fallbackLng: false }) || null;
