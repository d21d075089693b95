/*
 * Checks which lesson rows appear for several states of the content store. The store hook is
 * replaced by a fixed state, the page is opened through a small route tree, and the button labels
 * are compared in order.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import * as content from '@/shell/content/content-store';
import { Empty, open } from '@/shell/testing/walk';
import { PracticeLessons } from './practice-lessons';

const ALWAYS = ['Sample sentences', 'Minimal pairs'];

it.each([
  [{ status: 'error' }, ALWAYS],
  [{ status: 'ready', data: { tones: { items: [] } } }, ALWAYS],
  [{ status: 'ready', data: { tones: { items: [{}] }, pack: { features: [] } } }, ['Tones', ...ALWAYS]],
  [
    { status: 'ready', data: { pack: { features: ['prosody'] } } },
    [...ALWAYS, 'Words and stress', 'Rhythm and intonation'],
  ],
])('offers what the language has with %j', async (state, titles) => {
  await i18n.changeLanguage('en');
  jest.spyOn(content, 'useContent').mockReturnValue(state as ReturnType<typeof content.useContent>);
  await open({ index: Empty, lessons: PracticeLessons }, '/lessons');
  // A row's label joins title and caption, so the part before the first full stop is the title.
  const labels = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel.split('.')[0]);
  expect(labels).toEqual([...titles, 'Practise your own sentence']);
});
