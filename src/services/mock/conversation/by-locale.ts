/** A text that the gateway would write in the learner's language. */
export type ByLocale = Readonly<Record<string, string>>;

export const both = (en: string, vi: string): ByLocale => ({ en, vi });

export const inLocale = (texts: ByLocale, locale = 'en') => texts[locale] ?? texts.en ?? Object.values(texts)[0] ?? '';
