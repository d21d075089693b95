/*
 * Walks through the dictation screen in a test router and checks the marks shown, the route it
 * ends on and the score left for a lesson. `openDictation` puts empty routes beside the screen, so
 * that `here()` can tell where it led. Buttons and labels are found by their English text, which
 * is why the language is set before each test.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { takeFeatureDone } from '@/shell/feature-done';
import { setGuideSetting } from '@/voice/guide-voice';
import { DictationScreen } from './dictation-screen';
import { Empty, here, open, press } from './testing/walk';

const type = (text: string) => fireEvent.changeText(screen.getByLabelText('What did you hear?'), text);
const skip = async (count: number) => {
  for (let done = 0; done < count; done += 1) await press('Skip this sentence');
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

it('marks what was typed and takes the mean of it back to the lesson', async () => {
  await openDictation(true);
  screen.getByText('Sentence 3/8');
  await press('Check');
  screen.getByText('Type what you hear, then press Check.');
  type('I’d like a coffee and a sandwich please');
  expect(screen.queryByText('Type what you hear, then press Check.')).toBeNull();
  await press('Check');
  screen.getByText('Correct');
  await press('Next sentence');

  // Two slips: the apostrophe is missing, and an accent is wrong. Only the second is one of accent
  // marks.
  type('its been raining since this mórning');
  await press('Check');
  screen.getByText('Close, 2 word(s) do not match');
  screen.getByText('1 of these words only has a missing or wrong accent mark.');
  await press('Next sentence');
  await skip(4);
  expect(here()).toBe('/');
  // The first sentence scores 1 and the second, with 2 of 6 words wrong, 4/6. The four skipped
  // ones are left out, so the mean is about 0.83.
  expect(takeFeatureDone('dictation', 0)?.score).toBeCloseTo((1 + 4 / 6) / 2);
});

it('reports no score to the lesson when every sentence was skipped', async () => {
  await openDictation(true);
  await skip(6);
  // `null` rather than 0, so that a lesson can tell skipping from getting it all wrong.
  expect(takeFeatureDone('dictation', 0)).toMatchObject({ score: null });
});

it('leads on to the conversations when the learner came by themselves', async () => {
  await openDictation(false);
  await skip(6);
  expect(here()).toBe('/conversation');
  expect(takeFeatureDone('dictation', 0)).toBeNull();
});
