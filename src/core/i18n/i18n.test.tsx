/*
 * Checks the text catalogue from end to end: that both languages match, which language the app
 * starts in, and how texts are found, filled, counted and drawn. Most cases go through the shared
 * `i18n` instance. Texts added by one case stay in it for the later ones, since only the language
 * is set back, so a new case should add keys that no other relies on.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { contentText } from './content-text';
import * as en from './en';
import { addTexts, i18n, setLocale } from './index';
import { resolveInitialLocale, usesBrandFont } from './locales';
import { targetName, textOr } from './lookup';
import { installPluralRules } from './plural-rules';
import { RichText } from './rich-text';
import * as vi from './vi';

beforeEach(() => setLocale('en'));

type Tree = { [name: string]: string | Tree };
/**
 * Lists the leaves of a tree by dotted path: { a: { b: 'x' } } gives [['a.b', 'x']].
 */
function flatten(tree: Tree, path = ''): [string, string][] {
  return Object.entries(tree).flatMap(([name, node]) =>
    typeof node === 'string' ? [[path + name, node] as [string, string]] : flatten(node, `${path}${name}.`),
  );
}
/**
 * Sorted and without repeats, so that word order and repetition may differ between languages. A
 * missing text has no marks.
 */
const marks = (text: string | undefined) => [...new Set(text?.match(/{{\w+}}/g))].sort();

it('has every text in both languages, with the same placeholders', () => {
  const english = new Map(flatten(en));
  const vietnamese = new Map(flatten(vi));
  // Vietnamese has one plural form, so an English `_one` is not needed there when its `_other`
  // exists. A `_one` without that partner is still required.
  const needed = [...english.keys()].filter(
    (key) => !(key.endsWith('_one') && english.has(`${key.slice(0, -4)}_other`)),
  );
  expect([...vietnamese.keys()].sort()).toEqual(needed.sort());
  // Compared as text, because two arrays are never equal by `!==`.
  const unlike = needed.filter((key) => String(marks(english.get(key))) !== String(marks(vietnamese.get(key))));
  expect(unlike).toEqual([]);
});

// The stored code must match exactly, so "EN" is passed over and the phone decides. Among the
// phone's languages the first supported one wins.
it.each([
  ['vi', ['en-US'], 'vi'],
  [undefined, ['fr-FR', 'vi-VN'], 'vi'],
  [undefined, ['ja'], 'en'],
  ['EN', ['vi'], 'vi'],
])('starts with %s stored on a phone that speaks %j in %s', (stored, device, locale) => {
  expect(resolveInitialLocale(stored, device)).toBe(locale);
});

it('tells what the pack has in the language of the app, and nothing in another', async () => {
  // A function, so that the text is looked up anew after each change of language. In English it
  // must be null although Vietnamese is the catalogue's fallback.
  const tip = () => contentText(i18n.t, 'content.tips.vi.en.TH', { ipa: 'θ' });
  addTexts('vi', { 'content.tips.vi.en.TH': 'Đặt lưỡi giữa hai răng: /{{ipa}}/' });
  await i18n.changeLanguage('vi');
  expect(tip()).toBe('Đặt lưỡi giữa hai răng: /θ/');
  await i18n.changeLanguage('en');
  expect(tip()).toBeNull();
});

// The value for `minutes` holds a mark, a replacement pattern, a nesting call and a tag; all four
// must come out unchanged.
it('puts values in as they are and never reads them again', () => {
  const values = { minutes: '{{seconds}} $& $t(common.back) <b>', seconds: '2 & 3' };
  expect(i18n.t('units.duration', values)).toBe('{{seconds}} $& $t(common.back) <b> 2 & 3');
});

it.each([
  ['en', 1, '1 minute'],
  ['en', 0, '0 minutes'],
  ['en', 1.5, '1.5 minutes'],
  ['vi', 1, '1 phút'],
] as const)('counts in %s: %s', async (locale, count, text) => {
  await setLocale(locale);
  expect(i18n.t('units.minutes', { count })).toBe(text);
});

it('has plural rules of its own where the engine lacks them', () => {
  // An empty scope stands for an engine without `Intl`, and the real global object stays
  // untouched.
  const bare: { Intl?: { PluralRules?: new (locale: string) => Intl.PluralRules } } = {};
  installPluralRules(bare);
  const Rules = bare.Intl?.PluralRules;
  expect(Rules && [new Rules('en').select(1), new Rules('en').select(0), new Rules('vi').select(1)]).toEqual([
    'one',
    'other',
    'other',
  ]);
});

it('finds texts that packs bring under keys with dots and colons, and falls back without a dotted key', async () => {
  addTexts('en', {
    'content.gloss.en.a': 'one',
    'content.gloss.en.a.m.': 'before noon',
    'content.gloss.en.12:30': 'half',
  });
  addTexts('vi', {
    'content.gloss.en.a.m.': 'buổi sáng',
    'content.gloss.en.only': 'chỉ',
    'targetNames.fr': 'tiếng Pháp',
  });
  // "only" exists just in Vietnamese and arrives through the fallback. "constructor" has no text,
  // so the word itself must come back and not a member that objects inherit.
  const gloss = (word: string) => textOr(i18n.t, `content.gloss.en.${word}`, word);
  expect(['a', 'a.m.', '12:30', 'only', 'constructor'].map(gloss)).toEqual([
    'one',
    'before noon',
    'half',
    'chỉ',
    'constructor',
  ]);
  expect([targetName(i18n.t, 'fr'), targetName(i18n.t, 'xx')]).toEqual(['tiếng Pháp', 'xx']);
  // An added text is looked for before the shipped ones.
  addTexts('en', { 'targetNames.es': 'Castilian' });
  expect(targetName(i18n.t, 'es')).toBe('Castilian');
});

// The address brings tags of its own, and they must not end the bold run early.
it("draws marked runs apart and leaves a learner's own marks as text", () => {
  render(
    <Text testID="line">
      <RichText
        textKey="auth.sentTo"
        values={{ email: '<b>me</b>@a.org' }}
        bold={(text) => <Text testID="bold">{text}</Text>}
      />
    </Text>,
  );
  expect(screen.getByTestId('bold')).toHaveTextContent('<b>me</b>@a.org');
  expect(screen.getByTestId('line')).toHaveTextContent(/^We sent a 6-digit code to <b>me<\/b>@a.org\. It is valid/);
});

it('draws the languages that the brand font has letters for with it', () => {
  expect(['', 'vi', 'en-US', 'ja'].map(usesBrandFont)).toEqual([true, true, true, false]);
});
