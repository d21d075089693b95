/*
 * Walks through one tone set as a learner would, with fixed content and a fixed draw, and checks
 * what was played after each tap. A table of contours then checks the drawn points.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import { createMockAudio } from '@/services/mock/devices/audio';
import { Empty, here, open, pass, press } from '@/shell/testing/walk';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { contourPoints } from './tone-contour';
import { ToneDrillScreen } from './tone-drill-screen';

services.audio = createMockAudio();
const playSample = jest.spyOn(services.audio, 'playSample');
/**
 * The words played so far, in order, as one string.
 */
const heard = () => playSample.mock.calls.map(([word]) => word).join('');

const options = [
  { word: '妈', tone: '1' },
  { word: '麻', tone: '2' },
  { word: '马', tone: 'x' },
];
/**
 * The start index lies beyond the two items, so the walk has to begin at the last. Tone "x" has no
 * entry in `tones` and must be shown by its id.
 */
const tones = {
  startIndex: 9,
  tones: [
    { id: '1', name: 'high', contour: [5] },
    { id: '2', name: 'rising', contour: [3, 5] },
  ],
  items: [
    { id: 's1', options },
    { id: 's2', options },
  ],
};

it('plays the same word until the answer, then whichever is tapped', async () => {
  await i18n.changeLanguage('en');
  setGuideSetting(false);
  jest.spyOn(services.content, 'load').mockResolvedValue({ ...MOCK_CONTENT, tones });
  // Draws floor(0.99 · 3) = 2, the third word. It has to be set before the screen opens, and the 0
  // set afterwards would betray a second draw by playing the first word.
  jest.spyOn(Math, 'random').mockReturnValue(0.99);
  await open({ index: Empty, 'lab/tones': ToneDrillScreen }, '/lab/tones');
  jest.spyOn(Math, 'random').mockReturnValue(0);

  screen.getByText('Set 2/2');
  // An answer to nothing plays the word.
  fireEvent.press(screen.getByRole('button', { name: '麻, tone rising' }));
  expect(screen.queryByText(/The word played was/)).toBeNull();
  await pass(1000);
  await press('Play word');
  expect(heard()).toBe('马马');
  fireEvent.press(screen.getByRole('button', { name: '麻, tone rising' }));
  screen.getByText('Not quite. The word played was “马” (x).');
  fireEvent.press(screen.getByRole('button', { name: '妈, tone high' }));
  // After the answer a tap plays the tapped word and leaves the verdict alone.
  expect(heard()).toBe('马马妈');
  screen.getByText('Not quite. The word played was “马” (x).');
  await press('Done');
  expect(here()).toBe('/');
});

// For three values the step is 28 / 2 = 14, hence x = 3, 17, 31.
it.each([
  [[2, 1, 4], '3,15 17,19 31,7'],
  [[5], '3,3 31,3'],
])('draws the tone %j through %s', (contour, points) => {
  expect(contourPoints(contour)).toBe(points);
});
