/*
 * Checks which ends of a paragraph let the reading go on. A small component puts the hook behind
 * one button, and the spied `playSample` gives the same end for each paragraph.
 */
import { screen } from 'expo-router/testing-library';
import { services } from '@/services';
import { Empty, open, press } from '@/shell/testing/walk';
import { Button } from '@/ui';
import { useReadAloud } from './use-read-aloud';

const PARAGRAPHS = ['One.', 'Two.'].map((text) => ({ text, label: null, words: [], audioUrl: null, wordTimes: null }));

function Reader() {
  const { active, toggle } = useReadAloud(PARAGRAPHS);
  return <Button label={active ? 'Stop' : 'Play'} onPress={toggle} />;
}

afterEach(() => jest.restoreAllMocks());

// A failed paragraph is skipped and the next one plays; a stopped one ends the whole run.
it.each([
  ['ended', ['One.', 'Two.']],
  ['failed', ['One.', 'Two.']],
  ['stopped', ['One.']],
] as const)('after a paragraph that has %s, has played %j', async (end, played) => {
  const play = jest.spyOn(services.audio, 'playSample').mockResolvedValue(end);
  await open({ index: Empty, reader: Reader }, '/reader');
  await press('Play');
  expect(play.mock.calls.map(([text]) => text)).toEqual(played);
  // The label is back to "Play", so no run has left its mark behind.
  screen.getByRole('button', { name: 'Play' });
});
