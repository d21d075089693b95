/*
 * Checks which texts `legalUrl` accepts, and that the English and Vietnamese tables both hold one.
 */
import type { TFunction } from 'i18next';
import { i18n } from '@/core/i18n';
import { legalUrl } from './legal-url';

it('opens only a whole, secure address', () => {
  // A function that returns the text for any key is enough of a `t` here.
  const read = (text: string) => legalUrl((() => text) as unknown as TFunction);
  expect([' https://example.org/a ', 'http://example.org', 'https://example.org/a b', ''].map(read)).toEqual([
    'https://example.org/a',
    null,
    null,
    null,
  ]);
  for (const locale of ['en', 'vi']) expect(legalUrl(i18n.getFixedT(locale))).toMatch(/^https/);
});
