/*
 * Drives the dictation screen through a test router with mock audio. The tests cover marking, the
 * score handed to a lesson, the route at the end, the playback speeds, and taps that come too soon
 * after a new sentence. They share the audio service, the remote config and the stored feature
 * result, so what one test changes has to be put back or taken out before the next.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { createMockAudio } from '@/services/mock/devices/audio';
import { takeFeatureDone } from '@/shell/navigation/feature-done';
import { Empty, here, open, pass, press } from '@/shell/testing/walk';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { DictationScreen } from './dictation-screen';

// Set before any test opens the screen, so that playing a sentence needs no sound device.
services.audio = createMockAudio();

const type = (text: string) => fireEvent.changeText(screen.getByLabelText('What did you hear?'), text);
/**
 * The wait comes before each tap because a tap on a sentence that has just appeared has no effect.
 * Without it the loop would end with fewer sentences skipped than asked for.
 */
const skip = async (count: number) => {
  for (let done = 0; done < count; done += 1) {
    await pass(500);
    await press('Skip this sentence');
  }
};

const openDictation = (isForLesson: boolean) =>
  open(
    {
      index: Empty,
      conversation: Empty,
      'listening/dictation': () => <DictationScreen isForLesson={isForLesson} />,
    },
    '/listening/dictation',
  );

beforeEach(async () => {
  await i18n.changeLanguage('en');
  setGuideSetting(false);
});

afterEach(() => {
  // Takes back the speeds that one test sets, which would otherwise apply to those after it.
  applyRemoteConfig(null);
});

it('marks what was typed and takes the mean of it back to the lesson', async () => {
  await openDictation(true);
  screen.getByText('Sentence 3/8');
  await press('Check');
  screen.getByText('Type what you hear, then press Check.');
  // The sentence has to be played for its mark to count, as the unplayed one further down shows.
  await press('Play sentence');
  type('I’d like a coffee and a sandwich please');
  expect(screen.queryByText('Type what you hear, then press Check.')).toBeNull();
  await press('Check');
  screen.getByText('Correct');
  await press('Next sentence');

  await press('Play sentence');
  type('its been raining since this mórning');
  await press('Check');
  screen.getByText('Close, 2 word(s) do not match');
  screen.getByText('1 of these words only has a missing or wrong accent mark.');
  await press('Next sentence');
  // The second half of a double tap falls on what has taken the place of the button.
  await press('Skip this sentence');
  // Still the fifth sentence: the skip pressed right after "Next sentence" was ignored.
  screen.getByText('Sentence 5/8');
  await pass(500);
  // What was never heard doesn't count.
  type('anything');
  await press('Check');
  await press('Next sentence');
  // Sentences 3, 4 and 5 are done by now, so three skips cover 6 to 8 and end the walk.
  await skip(3);
  expect(here()).toBe('/');
  // Two marks enter the mean, 1 and 4/6. The sentence typed without being played adds nothing,
  // though "anything" would have pulled the score down.
  expect(takeFeatureDone('dictation', 0)?.score).toBeCloseTo((1 + 4 / 6) / 2);
});

it('reports no score to the lesson when every sentence was skipped', async () => {
  await openDictation(true);
  await skip(6);
  expect(takeFeatureDone('dictation', 0)).toMatchObject({ score: null });
});

it('plays at the chosen speed, and at the middle one in each new sentence when there is no 1×', async () => {
  // None of these is 1, so a sentence starts at the middle one, 0.9.
  applyRemoteConfig({ listening_speeds: [0.6, 0.9, 1.4] });
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('ended');
  await openDictation(false);
  await press('Play sentence');
  await press('Speed 1.4×', 'radio');
  await press('Play sentence');
  // Moving on drops the chosen 1.4: the next sentence is expected at 0.9 again.
  await skip(1);
  await press('Play sentence');
  // The first four characters are enough to tell the two sentences apart.
  expect(playSample.mock.calls.map(([text, options]) => [text.slice(0, 4), options?.rate])).toEqual([
    ["I'd ", 0.9],
    ["I'd ", 1.4],
    ["It's", 0.9],
  ]);
});

it('leads on to the conversations when the learner came by themselves', async () => {
  await openDictation(false);
  await skip(6);
  expect(here()).toBe('/conversation');
  expect(takeFeatureDone('dictation', 0)).toBeNull();
});
