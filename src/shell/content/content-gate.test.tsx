/*
 * Walks one drill screen through failure, an empty bundle, a good one, a newer one and a change of
 * language. The steps share the real contentStore and build on each other, so their order matters.
 */
import { act, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { i18n } from '@/core/i18n';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import { Empty, here, open, pass, press } from '../testing/walk';
import { ContentGate } from './content-gate';
import { contentStore } from './content-store';

const load = jest.spyOn(services.content, 'load');
const answerWith = (version: string) => load.mockResolvedValue({ ...MOCK_CONTENT, version });

/**
 * Prints the version it was given, which shows which bundle the gate handed down.
 */
const Drill = () => (
  <ContentGate when={({ version }) => version !== 'empty'}>
    {({ version }) => <Text>drills {version}</Text>}
  </ContentGate>
);

it('keeps the drills that it opened with until the language changes, and can always be left', async () => {
  await i18n.changeLanguage('en');
  load.mockRejectedValue(new ServiceError('network'));
  await open({ index: Empty, drill: Drill }, '/drill');
  screen.getByText(/^Could not load/);
  answerWith('empty');
  await press('Try again');
  screen.getByText(/^There is nothing here yet/);

  answerWith('one');
  await act(contentStore.reload);
  answerWith('two');
  await act(contentStore.reload);
  screen.getByText('drills one');

  // The rejection must be in place before setTarget, because the change of language starts a load
  // at once. Nothing is opened for 'es', so the gate shows its own page with the way back.
  load.mockRejectedValue(new Error('offline'));
  act(() => setTarget('es'));
  await pass(0);
  await press('Back');
  expect(here()).toBe('/');
});
