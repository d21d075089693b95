import { getLocales } from 'expo-localization';

/** The learner's preferred languages as the device lists them, first choice first. */
export function deviceLanguages(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}
