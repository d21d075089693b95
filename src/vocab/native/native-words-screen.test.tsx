/*
 * Opens the screen through the router for one group of expressions and checks the tab it selects.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { NativeWordsScreen } from './native-words-screen';

// Nothing is chosen at first, so the selected tab comes from the loaded counts; a chosen tab
// stays, even when empty.
it('opens on the first list that has something, and on any that is chosen', async () => {
  await i18n.changeLanguage('en');
  await open({ index: Empty, 'native/words': () => <NativeWordsScreen group="phrasal" /> }, '/native/words');
  await pass(1000);
  expect(screen.getByRole('tab', { name: 'Learning' })).toBeSelected();
  screen.getAllByRole('button', { name: /^Study / });
  await press('Not started', 'tab');
  await pass(1000);
  screen.getByText('Nothing here yet.');
});
