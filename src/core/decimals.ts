import { baseLanguage } from './language-tag';

const DECIMAL_COMMA = ['vi', 'de', 'fr', 'es', 'it', 'pt', 'ru', 'id', 'tr', 'pl', 'nl', 'uk', 'cs'];

/** The value with the locale's decimal mark. A caller that needs a fixed count of decimals passes text. */
export function formatDecimal(value: number | string, locale: string): string {
  const text = String(value);
  return DECIMAL_COMMA.includes(baseLanguage(locale)) ? text.replace('.', ',') : text;
}

export const toTenths = (value: number) => Math.round(value * 10) / 10;

/** Minutes, a score or any other measure, with one decimal at most. */
export const formatAmount = (value: number, locale: string) => formatDecimal(toTenths(value), locale);
