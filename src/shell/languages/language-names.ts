import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { isSupportedLocale, type Locale, SUPPORTED_LOCALES } from '@/core/i18n/locales';
import { textOr } from '@/core/i18n/lookup';
import { baseLanguage } from '@/core/language-tag';
import { getTarget } from '@/core/target';

export function useCurrentLocale(): Locale {
  const language = baseLanguage(useTranslation().i18n.language);
  return isSupportedLocale(language) ? language : SUPPORTED_LOCALES[0];
}

/** A language's name in the interface language, as it stands inside a sentence; empty when there is none. */
const uiNameOf = (t: TFunction, code: string) => textOr(t, `targetPick.names.${code}`, '');

export function capitalize(text: string, locale: string): string {
  const [first = ''] = text;
  return first.toLocaleUpperCase(locale) + text.slice(first.length);
}

/** A language's name where it stands alone; `catalogName` is the language's own name for itself. */
export function titleName(t: TFunction, locale: string, code: string, catalogName: string | null = null): string {
  return capitalize(uiNameOf(t, code), locale) || catalogName || code.toUpperCase();
}

/** The second line under a language's own name; empty when it would only repeat the first. */
export function subName(t: TFunction, locale: string, code: string, nativeName: string | null): string {
  const name = uiNameOf(t, code);
  const isRepeated = name.toLocaleLowerCase(locale) === (nativeName ?? '').toLocaleLowerCase(locale);
  return isRepeated ? '' : capitalize(name, locale);
}

export function targetInSentence(t: TFunction, code = getTarget(), fallbackName = ''): string {
  return uiNameOf(t, code) || fallbackName || code.toUpperCase();
}
