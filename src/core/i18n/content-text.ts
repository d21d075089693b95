import type { TFunction } from 'i18next';

/**
 * A text that only the target pack brings, such as a tip or a word's meaning. Null when the pack has none in the
 * language of the app: one in another language would help nobody.
 */
export function contentText(t: TFunction, key: string, values: Readonly<Record<string, unknown>> = {}): string | null {
  const lookUp = t as unknown as (key: string, options: object) => string;
  return lookUp(key, { ...values, fallbackLng: [], defaultValue: '' }) || null;
}
