/*
 * Renders the voice panel with `playSample` replaced, to check that the end of a sound decides how
 * many lines are spoken and what is reported.
 */
import { screen } from 'expo-router/testing-library';
import { services } from '@/services';
import { Empty, open } from '@/shell/testing/walk';
import type { PlayEnd } from '@/sound/device.types';
import { lineOf } from '../lines/line-of';
import { SceneVoice } from './scene-voice';

it.each<[PlayEnd, number]>([
  ['ended', 2],
  ['failed', 1],
])('calls lines whose sound has %s no more than that', async (end, played) => {
  // Clearing keeps the calls of one case out of the count of the next.
  const playSample = jest.spyOn(services.audio, 'playSample').mockClear().mockResolvedValue(end);
  const onEnd = jest.fn();
  const lines = ['One.', 'Two.'].map((line) => lineOf('Ann', line, null));
  await open({ index: Empty, voice: () => <SceneVoice lines={lines} autoPlay onEnd={onEnd} /> }, '/voice');
  // Two lines that end still make one report.
  expect(onEnd.mock.calls).toEqual([[end]]);
  expect(playSample).toHaveBeenCalledTimes(played);
  screen.getByText('Tap listen to start');
});
