/*
 * Checks the button of FocusCard in its two forms: with two sounds the label carries their count,
 * and with none it offers the sound map wording. The card is opened as a route because it uses the
 * router.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import type { PracticeOverview } from '@/services/http/home/practice.records';
import { Empty, open } from '@/shell/testing/walk';
import { FocusCard } from './sound-cards';

const S = { ipa: 's', level: 'bad', word: 'see', note: 'oftenWrong' } as const;
const Z = { ...S, ipa: 'z' };

it.each<[PracticeOverview['focus'], string]>([
  [[S, Z], 'Practise these 2 sounds'],
  [[], 'Practise the sound map'],
])('says what there is to practise: %j', async (focus, label) => {
  await i18n.changeLanguage('en');
  await open({ index: Empty, focus: () => <FocusCard focus={focus} /> }, '/focus');
  expect(screen.getByRole('button', { name: label })).toBeOnTheScreen();
});
