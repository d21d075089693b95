/*
 * Tests the guide bar together with the real guide state, on a screen whose guide key the tests
 * set through `show`. The audio service is replaced by one whose playback lasts until `mockEnd` is
 * called, and the clock is fake, so a test decides when speech ends and how much time passes.
 * Several checks sit one millisecond to either side of a limit, such as 4999 and then 1 more.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { KEYS, storage } from '@/core/storage';
import { tellUnheard } from '@/sound/player/unheard';
import { GuideBar } from './guide-bar';
import type { GuideKey } from './guide-keys';
import { announceGuide, getGuideState, stopGuide } from './guide-voice';
import { useGuide } from './use-guide';

/**
 * Jest hoists the mock factories above the imports and lets them use outer variables whose names
 * begin with 'mock'.
 */
let mockEnd = () => {};
jest.mock('@/services', () => ({
  services: {
    guide: { audio: async () => null },
    audio: {
      playGuide: () =>
        new Promise<void>((resolve) => {
          mockEnd = resolve;
        }),
      stopGuide: () => mockEnd(),
    },
  },
}));
jest.mock('expo-router', () => ({
  // Runs the focus effect as a plain effect, as if the screen always had focus.
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
}));
jest.mock('react-native-safe-area-context', () => ({ useSafeAreaInsets: () => ({ top: 0 }) }));

let show: (guide: { key: GuideKey | null; when?: boolean }) => void = () => {};
function GuidedScreen() {
  const [{ key, when }, setGuide] = useState<{ key: GuideKey | null; when?: boolean }>({ key: null });
  show = setGuide;
  useGuide(key, { when });
  return null;
}

/**
 * With 0 ms it still lets waiting promises and due timers run.
 */
const later = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = (name: string) => act(async () => fireEvent.press(screen.getByRole('button', { name })));

beforeEach(async () => {
  jest.useFakeTimers();
  for (const key of storage.keys()) storage.remove(key);
  render(
    <View>
      <GuidedScreen />
      <GuideBar />
    </View>,
  );
  await later();
});
afterEach(() => {
  // The guide state lives outside the components, so it would otherwise reach the next test.
  stopGuide();
  jest.useRealTimers();
});

it('shows the skip button while a screen is explained, and offers to repeat it afterwards', async () => {
  expect(screen.queryByRole('button')).toBeNull();
  await act(async () => show({ key: 'labRecord' }));
  await later(449);
  expect(screen.queryByText('Skip')).toBeNull();
  // 449 + 351 = 800 ms, well past the 450 ms after which other tests here find the guide speaking.
  await later(351);
  await press('Reading the instructions. Tap to skip.');
  await press('Hear the instructions again');
  // The second half of a double tap.
  await press('Reading the instructions. Tap to skip.');
  expect(getGuideState().speaking).toBe('labRecord');
});

it('offers to turn the voice off for eight seconds, and says for five that it is off', async () => {
  // With two skips on record, the one below brings up the offer.
  storage.set(KEYS.guideSkips, 2);
  await act(async () => show({ key: 'labRecord' }));
  await later(800);
  await press('Reading the instructions. Tap to skip.');
  await later(7999);
  await press('Turn off');
  expect(storage.getBoolean(KEYS.guideVoice)).toBe(false);
  await later(4999);
  expect(screen.getByText(/Voice guidance is off/)).toBeTruthy();
  await later(1);
  expect(screen.queryByText(/Voice guidance is off/)).toBeNull();
});

it.each([
  [true, 'No English voice on this device.'],
  [false, /^The words could not be played\. Check your connection/],
])('says for five seconds why the latest text was silent (no voice: %s)', async (lacksVoice, text) => {
  // The second text comes at 4000 ms and is still there 4999 ms later, 8999 ms after the first; if
  // it didn't get its own five seconds, it would have gone at 5000.
  for (const wait of [4000, 4999]) {
    await act(async () => tellUnheard({ language: 'en', lacksVoice }));
    await later(wait);
    screen.getByText(text);
  }
  await later(1);
  expect(screen.queryByText(text)).toBeNull();
});

it('explains a screen only while it has something to show', async () => {
  await act(async () => show({ key: 'labRecord', when: false }));
  await later(1000);
  expect(getGuideState()).toMatchObject({ screen: null, pending: null, speaking: null });
  await act(async () => show({ key: 'labRecord' }));
  await later(450);
  expect(getGuideState()).toMatchObject({ screen: 'labRecord', speaking: 'labRecord' });
  await act(async () => show({ key: 'labRecord', when: false }));
  expect(getGuideState()).toMatchObject({ screen: null, pending: null, speaking: null });
});

it('announces a key once, however often its screen is drawn', async () => {
  await act(async () => show({ key: 'today' }));
  await later(450);
  mockEnd();
  await later();
  // A new object with the same key draws the screen again but announces nothing.
  await act(async () => show({ key: 'today' }));
  expect(getGuideState().pending).toBeNull();
  announceGuide('labRecord');
  expect(getGuideState().pending).toBe('labRecord');
});
