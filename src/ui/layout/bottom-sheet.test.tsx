/*
 * Renders the sheet with fake timers and follows it through opening, closing and a notice laid
 * over it. Time matters throughout: presses soon after the sheet opens or closes are swallowed, so
 * each test moves the clock by hand before it expects a press to count.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { useState } from 'react';
import { Modal, Text, TextInput } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { i18n } from '@/core/i18n';
import { Button } from '../button';
import { TapShield } from '../tap-shield';
import { BottomSheet } from './bottom-sheet';
import { NoticeContext } from './notice-cover';

/**
 * Given up front, since no native side measures the screen in a test.
 */
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, bottom: 34, left: 0, right: 0 } };

it('closes from the dimmed area and the back action, and keeps its content apart from both', async () => {
  // The buttons are found by their English names, and the one that closes takes its name from the
  // translations.
  await i18n.changeLanguage('en');
  jest.useFakeTimers();
  const onClose = jest.fn();
  const onPick = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <BottomSheet visible onClose={onClose} title="Goal" description="Change it whenever you like">
        <Button label="Travel" onPress={onPick} />
      </BottomSheet>
    </SafeAreaProvider>,
  );
  // The second half of the double tap that has opened it.
  for (const name of ['Travel', 'Close']) fireEvent.press(screen.getByRole('button', { name }));
  // Had the presses above come through, `onPick` would count two calls below, and `onClose` would
  // have been called too early.
  act(() => jest.advanceTimersByTime(400));

  fireEvent.press(screen.getByRole('button', { name: 'Travel' }));
  fireEvent.press(screen.getByRole('header'));
  expect(onPick).toHaveBeenCalledTimes(1);
  expect(onClose).not.toHaveBeenCalled();

  const scrim = screen.getByRole('button', { name: 'Close' });
  // The content must not sit inside the closing button, or a screen reader would take both for one
  // control.
  expect(within(scrim).queryByText('Travel')).toBeNull();
  fireEvent.press(scrim);
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(2);
});

it('keeps the second half of a double tap from what lay below it', () => {
  jest.useFakeTimers();
  const onRow = jest.fn();
  const app = (isOpen: boolean) => (
    <SafeAreaProvider initialMetrics={metrics}>
      <TapShield>
        <Button label="Row" onPress={onRow} />
        <BottomSheet visible={isOpen} onClose={() => {}} title="Goal" />
      </TapShield>
    </SafeAreaProvider>
  );
  // Returns the total so far, not the presses of this call. The two taps come 200 and 400 ms after
  // the sheet has closed, so the totals 0 and 1 mean that only the second got through.
  const tapAfter = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    fireEvent.press(screen.getByRole('button', { name: 'Row' }));
    return onRow.mock.calls.length;
  };
  render(app(true));
  act(() => jest.advanceTimersByTime(400));
  screen.rerender(app(false));
  expect([tapAfter(200), tapAfter(200)]).toEqual([0, 1]);
});

/**
 * Keeps its text in its own state, which unmounting would lose; finding the text again at the end
 * proves that the field stayed mounted under the notice.
 */
function Field() {
  const [text, setText] = useState('');
  return <TextInput accessibilityLabel="Goal" value={text} onChangeText={setText} />;
}

it('keeps what was typed into it under a notice, and opens only once that has gone', () => {
  jest.useFakeTimers();
  const onClose = jest.fn();
  const app = (hasNotice: boolean) => (
    <SafeAreaProvider initialMetrics={metrics}>
      <NoticeContext value={hasNotice ? <Text>Closed</Text> : null}>
        <BottomSheet visible onClose={onClose} title="Your goal">
          <Field />
        </BottomSheet>
      </NoticeContext>
    </SafeAreaProvider>
  );
  render(app(true));
  // Under a notice from the start, the sheet doesn't open, so it has no window to show the notice
  // in either.
  expect(screen.queryByText('Closed')).toBeNull();
  screen.rerender(app(false));
  act(() => jest.advanceTimersByTime(400));
  fireEvent.changeText(screen.getByLabelText('Goal'), 'Travel');

  screen.rerender(app(true));
  screen.getByText('Closed');
  expect(screen.queryByLabelText('Goal')).toBeNull();
  // While the notice is up, the back action must not close the sheet beneath it.
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(onClose).not.toHaveBeenCalled();

  screen.rerender(app(false));
  screen.getByDisplayValue('Travel');
});
