import { act, fireEvent, screen } from 'expo-router/testing-library';
import WordRoute from '@/app/lab/word/[word]';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import { toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { pronounceMixed } from '@/services/mock/lab/pronounce-mixed';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, later, open, pass, press, speak } from '@/shell/testing/walk';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { OwnSentenceScreen } from './own-sentence-screen';
import { recentSentences } from './own-sentences';

/**
 * Shared by the whole suite, so a test that sets `device.failure` has to clear it again.
 */
const { device, recorder } = standInRecorder();
services.recorder = recorder;
services.audio = createMockAudio();
const assessFree = jest.spyOn(services.lab, 'assessFree');
/**
 * The same grade serves whatever was typed, so the words on a result come from the mock and not
 * from the sentence.
 */
const graded: LabAssessment = { ...toPronunciationResult(pronounceMixed), assessmentId: 'free' };

/**
 * Expects the form to be open. It returns after the sample has had 500 ms to play, when the
 * learner can speak.
 */
async function start(sentence: string) {
  fireEvent.changeText(screen.getByLabelText('Sentence to practise'), sentence);
  await press('Hear the sample, then speak');
  await pass(500);
}

// The language is fixed because the tests find things by their English labels. Recent sentences
// are removed because storage outlives a test and some tests compare the full list. The reset also
// drops answers queued by an earlier test.
beforeEach(async () => {
  await i18n.changeLanguage('en');
  storage.remove('ownSentence.recent.en');
  storage.set(KEYS.guideVoice, false);
  assessFree.mockReset();
  const routes = { index: Empty, 'lab/own-sentence': OwnSentenceScreen, 'lab/word/[word]': WordRoute };
  await open(routes, '/lab/own-sentence');
});

// Undoes the automatic listening that one test switches on, which would change how the others
// record.
afterEach(() => void applyRemoteConfig({}));

it('grades the tidied sentence, waits once for a busy engine, and remembers what was said', async () => {
  // The first call is turned away as busy and the next succeeds, so the 800 ms below must cover
  // the wait and the second try.
  assessFree.mockRejectedValueOnce(new ServiceError('lane_busy')).mockResolvedValue(graded);
  await start('  Where is\n the   gate? ');
  await speak();
  screen.getByText('Scoring…');
  await pass(800);
  screen.getByText('Result for this sentence');
  // Two entries prove exactly one repeat, and that both calls carried the tidied text.
  expect(assessFree.mock.calls.map(([text]) => text)).toEqual(['Where is the gate?', 'Where is the gate?']);
  await press('Another sentence');
  screen.getByRole('button', { name: 'Where is the gate?' });
});

it('comes back from the details of a word to the result, or to read the sentence again', async () => {
  assessFree.mockResolvedValue(graded);
  await start('Where is the third gate?');
  await speak();
  // The label holds the word's verdict as well, so it depends on the level in the mock grade.
  const openWord = () => press('Word third, A listener could misunderstand. Tap to see each sound');
  await openWord();
  expect(here()).toBe('/lab/word/third');
  await press('Back to the result');
  await openWord();
  await press('Read the whole sentence again');
  expect(here()).toBe('/lab/own-sentence');
  screen.getByText('Where is the third gate?');
  screen.getByRole('button', { name: 'Hold to speak' });
});

it('leads back from a result to the sentence, and listens by itself only to who begins anew', async () => {
  assessFree.mockResolvedValue(graded);
  await start('Where is the gate?');
  await speak();
  await pass(400);
  // Switched on only after the take, so that coming back from the result is the first chance to
  // listen unasked. That must still wait for a tap, while starting again from the form must not.
  act(() => void applyRemoteConfig({ voice: { auto_listen: true } }));
  await press('Back');
  await pass(1000);
  screen.getByText('Where is the gate?');
  screen.getByRole('button', { name: 'Tap to speak' });
  await press('Edit sentence');
  await start('Where is the gate?');
  await pass(1000);
  await pass(1000);
  screen.getByRole('button', { name: 'Speak now' });
});

it('never shows a late grade as the result of another sentence', async () => {
  // The test decides when this promise settles, which lets the second sentence open while the
  // first is still being graded.
  const answer = later<LabAssessment>();
  assessFree.mockReturnValue(answer.promise);
  await start('First one');
  await speak();
  await press('Edit sentence');
  await start('Second one');
  await answer.arrive(graded);
  screen.getByText('Second one');
  expect(screen.queryByText('Result for this sentence')).toBeNull();
  // The late grade isn't shown, yet the sentence it belongs to is still remembered.
  expect(recentSentences('en')).toEqual(['First one']);
});

it('offers to send a take again only for the sentence that it belongs to', async () => {
  assessFree.mockRejectedValue(new ServiceError('network'));
  await start('First one');
  await speak();
  screen.getByRole('button', { name: 'Try again' });
  await press('Edit sentence');
  await start('Second one');
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();

  await press('Edit sentence');
  await start('First one');
  // The first sentence already had a take that failed to send. Now the microphone fails, so there
  // is no new take, and the old one must not be offered in its place.
  device.failure = new Error('no microphone');
  await speak();
  device.failure = null;
  screen.getByText("Couldn't open the microphone");
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
});

it('falls silent when the learner turns to another sentence', async () => {
  assessFree.mockResolvedValue(graded);
  await start('First one');
  await speak();
  const stop = jest.spyOn(services.audio, 'stop');
  await press('Hear yourself');
  // Forgets calls made while playback began, so that only a stop caused by leaving the result can
  // satisfy the check.
  stop.mockClear();
  await press('Another sentence');
  expect(stop).toHaveBeenCalled();
});

it('keeps nothing of a learner who has signed out before the grade came', async () => {
  const answer = later<LabAssessment>();
  assessFree.mockReturnValue(answer.promise);
  await start('Private');
  await speak();
  // Signing out comes between the take and its grade; an answer that arrives afterwards must not
  // write to the recent sentences.
  act(() => endLocalSession('left'));
  await answer.arrive(graded);
  expect(recentSentences('en')).toEqual([]);
});
