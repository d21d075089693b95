import type { TFunction } from 'i18next';
import { getTarget } from '../target';
import type { Values } from './fill';

/**
 * The text of a key that is put together from a code of the gateway, which the compiler can't know.
 * Without such a text, `fallback` is shown, never the dotted key.
 */
export function textOr(t: TFunction, key: string, fallback: string, values: Values = {}): string {
  const lookUp = t as unknown as (key: string, options: Values) => string;
  return lookUp(key, { ...values, defaultValue: fallback });
}

export function targetName(t: TFunction, code = getTarget()): string {
  return textOr(t, `targetNames.${code}`, code);
}
