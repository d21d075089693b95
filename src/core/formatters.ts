import { i18n } from './i18n';
import { baseLanguage } from './language-tag';

export { formatAmount, formatDecimal, toTenths } from './decimals';

const languageOf = (locale: string) => baseLanguage(locale) || 'en';

/** Minutes and two-digit seconds, as on a clock: 75 gives "1:15". */
export function formatClock(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}

/** Minutes and seconds in words, in the interface language. */
export function formatDuration(seconds: number): string {
  const whole = Math.max(0, Math.round(seconds));
  const minutes = Math.floor(whole / 60);
  const rest = whole % 60;
  if (minutes === 0) return i18n.t('units.seconds', { count: rest });
  if (rest === 0) return i18n.t('units.minutes', { count: minutes });
  return i18n.t('units.duration', {
    minutes: i18n.t('units.minutes', { count: minutes }),
    seconds: i18n.t('units.seconds', { count: rest }),
  });
}

export function formatInteger(value: number, locale: string): string {
  try {
    return new Intl.NumberFormat(languageOf(locale), { maximumFractionDigits: 0 }).format(value);
  } catch {
    return String(Math.round(value));
  }
}

const DATE_ONLY = /^(\d{4})-(\d{2})-(\d{2})$/;

/** Null when there is no such date. A text without a time means that calendar day, wherever the learner is. */
function readDate(value: string | number | Date): Date | null {
  const day = typeof value === 'string' ? DATE_ONLY.exec(value) : null;
  if (!day) {
    const date = new Date(value);
    return Number.isNaN(date.getTime()) ? null : date;
  }
  const [year, month, dayOfMonth] = [Number(day[1]), Number(day[2]), Number(day[3])];
  const date = new Date(year, month - 1, dayOfMonth);
  return date.getMonth() === month - 1 && date.getDate() === dayOfMonth ? date : null;
}

const dateFormats = new Map<string, Intl.DateTimeFormat>();

/** Making one costs more than drawing a row of a list. It keeps its time zone, which a traveller's phone doesn't. */
function dateFormat(language: string, style: Intl.DateTimeFormatOptions) {
  const key = JSON.stringify([language, style, new Date().getTimezoneOffset()]);
  const made = dateFormats.get(key) ?? new Intl.DateTimeFormat(language, style);
  dateFormats.set(key, made);
  return made;
}

function format(
  value: string | number | Date,
  locale: string,
  style: Intl.DateTimeFormatOptions,
  plain: [number, number],
) {
  const date = readDate(value);
  if (date === null) return '';
  try {
    return dateFormat(languageOf(locale), style).format(date);
  } catch {
    const day = new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()));
    return day.toISOString().slice(...plain);
  }
}

export function formatDate(value: string | number | Date, locale: string): string {
  return format(value, locale, { dateStyle: 'long' }, [0, 10]);
}

export function formatShortDate(value: string | number | Date, locale: string): string {
  return format(value, locale, { day: '2-digit', month: '2-digit' }, [5, 10]);
}
