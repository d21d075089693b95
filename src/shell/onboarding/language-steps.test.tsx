/*
 * Checks how the first language is chosen at first, then walks through the language and level
 * screens while the gateway calls are made to fail. Both screens must treat failures alike: a
 * refusal keeps the learner on the step with nothing stored, while a failure of another kind lets
 * them go on with the answer stored.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { getSelfReport, KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { LanguageCatalog } from '../languages/language-catalog';
import { Empty, here, open, pass, press } from '../testing/walk';
import { initialL1, L1Screen } from './l1-screen';
import { SelfLevelScreen } from './self-level-screen';

const option = (l1: string, status: 'open' | 'soon') => ({ l1, status, name: null, flag: null });
const catalog = (l1Options: LanguageCatalog['l1Options']): LanguageCatalog => ({ items: [], available: [], l1Options });
/**
 * "th" comes first but isn't open, so a fallback that ignored the status would give "th" where
 * "ko" is expected.
 */
const CATALOG = catalog([option('th', 'soon'), option('ko', 'open'), option('vi', 'open')]);

it.each([
  ['the stored one', 'ko', 'vi', 'ko'],
  ['the interface language, as the stored one isn’t open', 'th', 'vi-VN', 'vi'],
  ['the first that is open', undefined, 'en', 'ko'],
])('chooses at first %s', (_case, stored, locale, l1) => {
  // An undefined `stored` triggers the default parameter, so the third row really reads the
  // storage, which must not hold "vi" at this point.
  expect(initialL1(CATALOG, locale, stored)).toBe(l1);
  expect(initialL1(catalog([option('th', 'soon')]), locale, stored)).toBeUndefined();
});

it('stays with an answer that the gateway refuses, and goes on when it can’t be reached', async () => {
  await i18n.changeLanguage('en');
  const updateSettings = jest.spyOn(services.profile, 'updateSettings');
  const upsert = jest.spyOn(services.enrollment, 'upsert');
  // The level screen stands at the address that follows the first language, so that going on from
  // one screen under test leads straight to the other.
  await open({ index: Empty, l1: L1Screen, target: SelfLevelScreen, goal: Empty }, '/l1');

  updateSettings.mockRejectedValueOnce(new ServiceError('l1_equals_target'));
  await press('Continue');
  screen.getByText(/^You can't pick this mother tongue/);
  expect([here(), storage.getText(KEYS.l1)]).toEqual(['/l1', undefined]);
  // A network failure is no refusal: the answer waits to be sent again, and the step counts as
  // done. "en" is what gets stored, as it is the interface language set above and nothing else was
  // tapped.
  updateSettings.mockRejectedValueOnce(new ServiceError('network'));
  await press('Continue');
  await pass(1000);
  expect([here(), storage.getText(KEYS.l1)]).toEqual(['/target', 'en']);

  await press('Just starting. I can say hello and understand simple sentences spoken slowly', 'radio');
  upsert.mockRejectedValueOnce(new ServiceError('validation_error'));
  await press('Continue');
  screen.getByText(/^This language is the same as your mother tongue/);
  expect([here(), getSelfReport()]).toEqual(['/target', null]);
  // A plain `Error` carries no refusal code, so it is handled like a lost connection, and level 1
  // is stored.
  upsert.mockRejectedValueOnce(new Error('broken'));
  await press('Continue');
  await pass(1000);
  expect([here(), getSelfReport()]).toEqual(['/goal', 1]);
});
