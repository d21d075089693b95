/*
 * Opens the licences screen with different addresses for the legal page and checks which address,
 * if any, its link opens.
 */
import { screen } from 'expo-router/testing-library';
import { Linking } from 'react-native';
import { addTexts, i18n } from '@/core/i18n';
import { Empty, open, press } from '@/shell/testing/walk';
import { DataLicensesScreen } from './data-licenses-screen';

// A fragment that is already there goes from its first # on, even if a second one follows; plain
// http gives no link.
it.each([
  ['https://a.example/legal', ['https://a.example/legal#data-licenses']],
  ['https://a.example/legal#terms#old', ['https://a.example/legal#data-licenses']],
  ['http://a.example/legal', []],
])('leads from the legal page %s to %j', async (address, opened) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(true);
  await i18n.changeLanguage('en');
  addTexts('en', { 'legal.url': address });
  await open({ index: Empty, licenses: DataLicensesScreen }, '/licenses');
  screen.getByText('Licence: CC BY 4.0');
  const link = i18n.t('handwrite.licenses.link');
  // Without a usable address there is no button to press.
  if (screen.queryByText(link)) await press(link);
  expect(openURL.mock.calls.flat()).toEqual(opened);
});
