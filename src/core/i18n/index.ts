import i18next, { type Module } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { setPageLanguage } from '@/platform/accessibility/page-language';
import { deviceLanguages } from '@/platform/device-languages';
import { formatAmount } from '../decimals';
import { ownMember } from '../own-member';
import { KEYS, storage } from '../storage';
import * as en from './en';
import { fill, type Values } from './fill';
import { type Locale, resolveInitialLocale } from './locales';
import { installPluralRules } from './plural-rules';
import * as vi from './vi';

export const i18n = i18next.createInstance();

const NAMESPACE = 'translation';
// A section is made when one of its texts is first asked for (babel.config.js). A copy of these would make them all.
const SHIPPED = { vi, en };

/** A key's text: one that was added under exactly this key, else the shipped one that its dotted path leads to. */
function findText(language: string, key: string): string | undefined {
  const added = ownMember(i18n.store.data[language]?.[NAMESPACE] as Record<string, string> | undefined, key);
  if (added !== undefined) return added;
  let node: unknown = ownMember(SHIPPED, language);
  for (const name of key.split('.')) {
    if (typeof node !== 'object' || node === null || !Object.hasOwn(node, name)) return undefined;
    node = (node as Record<string, unknown>)[name];
  }
  return typeof node === 'string' ? node : undefined;
}

/** A count has to be a number, to choose the plural. One with a fraction is written here, as the language writes it. */
function withWrittenCount(values: Values, language: string): Values {
  const { count } = values;
  if (typeof count !== 'number' || Number.isInteger(count)) return values;
  return { ...values, count: formatAmount(count, language) };
}

// Both hooks replace the catalogue's own: its path search cuts "content.gloss.en.a.m." at every dot, and it would
// look for further marks in a text that a gateway or a learner wrote.
const plainTexts = {
  type: 'i18nFormat',
  getResource: (language: string, _namespace: string, key: string) => findText(language, key),
  parse: (text: string, options: Values, language: string) =>
    options.keepMarks === true ? text : fill(text, withWrittenCount(options, language)),
} as Module;

installPluralRules();
i18n.on('languageChanged', setPageLanguage);
// Everything is at hand, so this settles before it returns; the promise only repeats that.
void i18n
  .use(plainTexts)
  .use(initReactI18next)
  .init({
    // The store holds only what a target pack adds.
    resources: { vi: { [NAMESPACE]: {} }, en: { [NAMESPACE]: {} } },
    lng: resolveInitialLocale(storage.getText(KEYS.locale), deviceLanguages()),
    fallbackLng: 'vi',
    initAsync: false,
    keySeparator: false,
    nsSeparator: false,
    returnNull: false,
    interpolation: { escapeValue: false },
    react: { bindI18nStore: 'added', useSuspense: false },
  });

export async function setLocale(locale: Locale): Promise<void> {
  storage.set(KEYS.locale, locale);
  await i18n.changeLanguage(locale);
}

/** Adds texts of a target pack, by full key. A key may hold dots and colons of its own ("a.m.", "12:30"). */
export function addTexts(language: string, texts: Readonly<Record<string, string>>) {
  i18n.addResources(language, NAMESPACE, texts);
}
