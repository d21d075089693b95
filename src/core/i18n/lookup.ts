import type { TFunction } from 'i18next';
import { getTarget } from '../target';
import type { Values } from './fill';

/** The catalogue's own look-up without its types, which only know whole keys and the values of each. */
export const lookUp = (t: TFunction, key: string, options: Values) =>
  (t as unknown as (key: string, options: Values) => string)(key, options);

/**
 * The text of a key that is put together from a code of the gateway, which the compiler can't know.
 * Without such a text, `fallback` is shown, never the dotted key.
 */
export function textOr(t: TFunction, key: string, fallback: string, values: Values = {}): string {
  return lookUp(t, key, { ...values, defaultValue: fallback });
}

export function targetName(t: TFunction, code = getTarget()): string {
  return textOr(t, `targetNames.${code}`, code);
}
