/*
 * Holds the interface languages with their names and flags, and decides which one the app starts
 * in. The list of supported codes is also the source of the `Locale` type, so the compiler asks
 * for a name and a flag as soon as a code is added. Regional tags are cut to their base language
 * before they are compared, but a stored choice has to match exactly.
 */
import { baseLanguage } from '../language-tag';
import type { FlagShapes } from '../target';

export const SUPPORTED_LOCALES = ['vi', 'en'] as const;
export type Locale = (typeof SUPPORTED_LOCALES)[number];

export const LOCALE_NAMES: Record<Locale, string> = { vi: 'Tiếng Việt', en: 'English' };

/**
 * Top edges of the seven red stripes. They lie about 3.08 apart and are 1.54 high, which leaves
 * white gaps of the same height.
 */
const STRIPES = [0, 3.08, 6.15, 9.23, 12.31, 15.38, 18.46];
export const LOCALE_FLAGS: Record<Locale, FlagShapes> = {
  vi: {
    viewBox: [30, 20],
    shapes: [
      { kind: 'rect', x: 0, y: 0, w: 30, h: 20, fill: '#DA251D' },
      {
        kind: 'polygon',
        points: [
          15, 4, 16.35, 8.15, 20.71, 8.15, 17.18, 10.71, 18.53, 14.85, 15, 12.29, 11.47, 14.85, 12.82, 10.71, 9.29,
          8.15, 13.65, 8.15,
        ],
        fill: '#FFCD00',
      },
    ],
  },
  en: {
    viewBox: [30, 20],
    shapes: [
      { kind: 'rect', x: 0, y: 0, w: 30, h: 20, fill: '#FFFFFF' },
      ...STRIPES.map((y) => ({ kind: 'rect' as const, x: 0, y, w: 30, h: 1.54, fill: '#B22234' })),
      { kind: 'rect', x: 0, y: 0, w: 12, h: 10.77, fill: '#3C3B6E' },
    ],
  },
};

const BRAND_FONT_LANGUAGES = ['vi', 'en'];

export function isSupportedLocale(code: string | null | undefined): code is Locale {
  return SUPPORTED_LOCALES.some((locale) => locale === code);
}

/** Whether the brand font has the letters of this language. */
export function usesBrandFont(locale: string | null | undefined): boolean {
  // No locale at all counts as covered.
  return !locale || BRAND_FONT_LANGUAGES.includes(baseLanguage(locale));
}

export function resolveInitialLocale(stored: string | undefined, deviceLanguages: readonly string[]): Locale {
  if (isSupportedLocale(stored)) return stored;
  // The phone's order is kept: "fr-FR", "vi-VN" gives "vi", and "ja" alone gives "en".
  return deviceLanguages.map(baseLanguage).find(isSupportedLocale) ?? 'en';
}
