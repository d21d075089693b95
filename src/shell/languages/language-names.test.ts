/*
 * Checks the language names against the app's real texts, including languages and accents that
 * have none. The functions take the translator as an argument, so cases in different interface
 * languages need no switch of the app's own.
 */
import type { TFunction } from 'i18next';
import { i18n } from '@/core/i18n';
import { targetSub } from './language-grids';
import { subName, targetInSentence, titleName } from './language-names';

/**
 * `getFixedT` ties the translator to one language, whatever the app is set to.
 */
const textsOf = (locale: string): TFunction => i18n.getFixedT(locale);

// In the last row `xx` has no text: the empty name differs from "Xx", yet capitalizing it still
// gives an empty line.
it.each([
  ['en', 'en', 'English', ''],
  ['vi', 'en', 'English', 'Tiếng Anh'],
  ['vi', 'vi', 'Tiếng Việt', ''],
  ['en', 'xx', 'Xx', ''],
])('names, in %s, the language %s under "%s" only if that says more: "%s"', (locale, code, name, sub) => {
  expect(subName(textsOf(locale), locale, code, name)).toBe(sub);
});

it.each([
  ['es', 'latam', 'Spanish · Latin America'],
  ['es', 'moon', 'Spanish'],
  ['en', 'us', 'American accent'],
  ['xx', null, ''],
])('describes the target %s with the accent %s as "%s"', (target, accent, text) => {
  const name = target === 'en' ? 'English' : null;
  const option = { target, accent, name, status: 'open', flag: null } as const;
  expect(targetSub(textsOf('en'), 'en', option)).toBe(text);
});

it('names a language alone and inside a sentence, even one that it has no name for', () => {
  const t = textsOf('vi');
  const names = (code: string, own?: string) => [titleName(t, 'vi', code, own), targetInSentence(t, code, own)];
  // The order of fallbacks shows here: the translation, then the language's own name, then the
  // code in capitals.
  expect([names('en', 'English'), names('xx', 'Xx'), names('xx')]).toEqual([
    ['Tiếng Anh', 'tiếng Anh'],
    ['Xx', 'Xx'],
    ['XX', 'XX'],
  ]);
});
