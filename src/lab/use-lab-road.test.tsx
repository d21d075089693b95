import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import RecordRoute from '@/app/lab/record';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import { toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import { pronounceMixed } from '@/services/mock/lab/pronounce-mixed';
import { contentStore } from '@/shell/content/content-store';
import { Empty, fullAddress, here, later, open, pass, press, speak } from '@/shell/testing/walk';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { ProsodyScreen } from './drills/prosody/prosody-screen';
import { labSession } from './lab-session';
import { BadAudioScreen } from './read-aloud/bad-audio-screen';
import { LabResultScreen } from './read-aloud/result-screen';

/**
 * Tests steer the recorder through the device: its verdict judges the next take, and its failure
 * keeps the microphone from opening.
 */
const { device, recorder } = standInRecorder();
services.recorder = recorder;
const assess = jest.spyOn(services.lab, 'assess');
const graded: LabAssessment = { ...toPronunciationResult(pronounceMixed), assessmentId: 'a1' };

/**
 * The names matter, since the road finds the screen that opened the lab by the last name that
 * doesn't start with "lab/". Of the two outside it, "index" counts as a home and "block" does not,
 * which decides whether dictation is told to lead back.
 */
const openLab = (first = '/lab/record') =>
  open(
    {
      index: Empty,
      block: Empty,
      'lab/record': RecordRoute,
      'lab/result': LabResultScreen,
      'lab/bad-audio': BadAudioScreen,
      'lab/prosody': ProsodyScreen,
      'lab/word/[word]': Empty,
      'listening/dictation': Empty,
    },
    first,
  );

// The session lives in its module and would carry an index or a result over from the test before.
// Resetting the spy also drops its recorded calls, which some tests compare by position.
beforeEach(async () => {
  await i18n.changeLanguage('en');
  labSession.reset();
  device.verdict = 'ok';
  assess.mockReset();
});

// Undoes what the hands-free test switches on, even if that test fails halfway.
afterEach(() => {
  applyRemoteConfig({});
  storage.remove(KEYS.guideVoice);
});

// Index 4 is the fifth of six sentences, so one step leads to 6/6 and the next finds no sentence
// left. Then the lab's screens close before dictation opens, which is why one step back from there
// ends at "/" and not at a result.
it('walks from sentence to sentence to the last one, and on to dictation', async () => {
  assess.mockResolvedValue(graded);
  labSession.set({ index: 4 });
  await openLab();
  await speak();
  expect(here()).toBe('/lab/result');
  screen.getByText('Result for this sentence');
  await press('Next sentence');
  expect(here()).toBe('/lab/record');
  screen.getByText('Sentence 6/6');
  await speak();
  await press('Next sentence');
  expect(here()).toBe('/listening/dictation');
  expect(assess.mock.calls.map(([id]) => id)).toEqual(['l5', 'l6']);
  act(() => router.back());
  expect(here()).toBe('/');
  expect(labSession.get().index).toBeNull();
});

// Index 5 is the last sentence, so skipping it goes on to dictation. The stack ends in block,
// record, bad-audio: two screens are dismissed, and as the block is no home, the address gets
// "?back=1".
it.each([
  ['Skip this sentence', '/listening/dictation?back=1'],
  ['Leave the Lab', '/block'],
])('leaves open the block that it was opened from, after "%s"', async (button, address) => {
  device.verdict = 'tooQuiet';
  labSession.set({ index: 5 });
  await openLab('/block');
  act(() => router.push('/lab/record'));
  await pass(1000);
  await speak();
  await press(button);
  expect(fullAddress()).toBe(address);
  // From dictation a single step back must reach the block, with no lab screen left between them.
  if (here() !== '/block') act(() => router.back());
  expect(here()).toBe('/block');
});

it('leaves the lab from a result, too, and not for the microphone', async () => {
  assess.mockResolvedValue(graded);
  await openLab('/block');
  act(() => router.push('/lab/record'));
  await pass(1000);
  await speak();
  expect(here()).toBe('/lab/result');
  await press('Leave the Lab');
  expect(here()).toBe('/block');
});

// The result belongs to "l2", the sentence at which the lab opens, so the microphone must not open
// by itself although automatic listening is on.
it('hands-free, waits for a tap over a sentence whose result the learner has seen', async () => {
  applyRemoteConfig({ voice: { auto_listen: true } });
  storage.set(KEYS.guideVoice, false);
  labSession.set({ result: graded, sentenceId: 'l2' });
  await openLab();
  screen.getByRole('button', { name: 'Tap to speak' });
  await press('Tap to speak');
  await pass(1000);
  screen.getByRole('button', { name: 'Speak now' });
});

// The new content holds only the last three sentences and starts at 0. A screen that followed it
// would count to 3 and play another sample, but the round goes on with 2/6, the sample at index 1,
// and then 3/6.
it('stays with its own sentences when new content arrives before the result', async () => {
  assess.mockResolvedValue(graded);
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('ended');
  const { sentences } = MOCK_CONTENT.lab;
  await openLab();
  screen.getByText('Sentence 2/6');
  const lab = { startIndex: 0, sentences: sentences.slice(3) };
  jest.spyOn(services.content, 'load').mockResolvedValueOnce({ ...MOCK_CONTENT, lab });
  await act(contentStore.reload);
  await speak();
  screen.getByText('Sentence 2/6');
  await press('Hear sample');
  expect(playSample.mock.lastCall?.[0]).toBe(sentences[1]?.text);
  await press('Next sentence');
  screen.getByText('Sentence 3/6');

  // The content store outlives the test, so the full content is loaded again for those that
  // follow.
  jest.spyOn(services.content, 'load').mockResolvedValueOnce(MOCK_CONTENT);
  await act(contentStore.reload);
});

// Both presses come before any time passes. Had the second one opened another word screen, the
// step back would end on a word and not on the result.
it('opens a word once, however often it is tapped', async () => {
  assess.mockResolvedValue(graded);
  await openLab();
  await speak();
  const third = screen.getByRole('button', { name: /^Word third/ });
  fireEvent.press(third);
  fireEvent.press(third);
  await pass(100);
  expect(here()).toBe('/lab/word/third');
  act(() => router.back());
  expect(here()).toBe('/lab/result');
});

// The test holds the grade back until the learner has left. Arriving then, it must not be written
// into the session that leaving has reset.
it('forgets a grade for which the learner has not waited', async () => {
  const answer = later<LabAssessment>();
  assess.mockReturnValue(answer.promise);
  await openLab();
  await speak();
  screen.getByText('Scoring…');
  await press('Leave the Lab');
  await answer.arrive(graded);
  expect(here()).toBe('/');
  expect(labSession.get().result).toBeNull();
});

// Only the first grading fails. A microphone that doesn't open yields no take, so nothing can be
// sent again; the take after it fails on the network and can be.
it('sends the same take again when the learner asks for it, and offers that only while there is one', async () => {
  assess.mockRejectedValueOnce(new ServiceError('network')).mockResolvedValue(graded);
  await openLab();
  device.failure = new Error('no microphone');
  await speak();
  device.failure = null;
  screen.getByText("Couldn't open the microphone");
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();

  await speak();
  await press('Try again');
  expect(here()).toBe('/lab/result');
  expect(assess.mock.calls[1]).toEqual(assess.mock.calls[0]);

  // On the result the same label stands for a new reading. When the microphone then fails, the
  // earlier take must not be offered again.
  await press('Try again');
  device.failure = new Error('no microphone');
  await speak();
  device.failure = null;
  screen.getByText("Couldn't open the microphone");
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
});

// In the first row the verdict on the device gives the advice, in the second the flags that come
// with the service's error. Both end on the same screen, and skipping leads from 2/6 to 3/6.
it.each([
  ['the device', 'tooQuiet', undefined, 'Your voice was too quiet'],
  ['the engine', 'ok', ['clipping'], 'Your voice was distorted'],
] as const)('advises after a take that %s refuses, and skips the sentence on request', async (...row) => {
  const [, verdict, flags, advice] = row;
  device.verdict = verdict;
  assess.mockRejectedValue(new ServiceError('audio_quality', 'refused', { flags }));
  await openLab();
  await speak();
  expect(here()).toBe('/lab/bad-audio');
  screen.getByText(new RegExp(advice));
  await press('Skip this sentence');
  expect(here()).toBe('/lab/record');
  screen.getByText('Sentence 3/6');
});

it('leads from a result without a take to the record screen', async () => {
  await openLab('/lab/result');
  expect(here()).toBe('/lab/record');
});

it('has a sentence read before it shows a melody, and comes back to that', async () => {
  assess.mockResolvedValue(graded);
  await openLab('/block');
  act(() => router.push('/lab/prosody'));
  await pass(1000);
  screen.getByText(/^Read one sentence aloud first/);
  device.verdict = 'tooQuiet';
  await speak();
  await press('Record again');
  device.verdict = 'ok';
  // Each round reads the sentence and sees its melody. The first goes back to the microphone for
  // another reading, the second closes the lab down to the block.
  for (const leave of ['Say it again', 'Done']) {
    await speak();
    await pass(1000);
    expect(here()).toBe('/lab/prosody');
    await press(leave);
    await pass(1000);
  }
  expect(here()).toBe('/block');
});
