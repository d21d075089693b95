/*
 * Runs the sound block through its screen texts and buttons, with `assessFree` replaced by a spy,
 * so each test decides what a reading scores and when the score arrives. `hostKind` mounts the
 * block and hands back the `submit` and `save` mocks. The first tests cover sorting, drafts and
 * retries. The later ones cover the timing between recording, grading and the check button, where
 * a late answer must reach the sentence that was read.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { later, pass } from '@/shell/testing/walk';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { holdMicrophone, hostKind, resultOf, tap } from '../../testing/host-kind';
import { SoundBlock } from './sound-block';

const assess = jest.spyOn(services.lab, 'assessFree');
/**
 * Builds a grading from the gateway's own field names through the real converter. `graded(73)` is
 * what later leaves the block as `score: 73`.
 */
const graded = (accuracy: number) => ({
  ...toPronunciationResult({ engine_version: '1', sentence: { accuracy }, words: [] }),
  assessmentId: 'a',
});
const groups = [
  { ipa: 'ʃ', example: 'she' },
  { ipa: 's', example: 'see' },
];
/**
 * The common part of the blocks below. Each test adds `words`, `say` or both, and so chooses
 * whether the sorting step, the reading step or both exist.
 */
const sound = { kind: 'sound' as const, rule: null, groups };
const say = [{ text: 'One' }, { text: 'Two' }];

// The spy is shared by the whole file, so queued answers and call counts must go before each test.
beforeEach(() => assess.mockReset());
// Takes back the hands-free setting that one test turns on.
afterEach(() => applyRemoteConfig({}));

// "constructor" is among the words because each plain object inherits a member of that name.
// Counting it as unsorted proves that only own entries are read.
it('sends what is sorted, keeps it when that fails, and begins empty at the second try', async () => {
  const { submit, save } = await hostKind(SoundBlock, { ...sound, words: ['ship', 'constructor'] });
  screen.getByText('2 words left to sort');
  // With nothing sorted there is nothing to check.
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  await tap('ship: /s/', 'radio');
  expect(save.mock.calls).toEqual([[{ sorting: { ship: 's' }, scores: {} }]]);
  submit.mockRejectedValueOnce(new ServiceError('server_error'));
  await tap('Check');
  screen.getByText('Could not submit. Try again later.');
  submit.mockResolvedValue(resultOf({ items: [{ key: 'sort:ship', correct: false, answer: 'ʃ' }] }));
  await tap('Check');
  // One sorted word of two is enough to send, and the unsorted one is left out instead of being
  // sent as empty.
  expect(submit).toHaveBeenLastCalledWith({ sort: { ship: 's' }, say: [] });
  screen.getByText('“ship”: it is /ʃ/');
  await tap('Try again');
  screen.getByText('2 words left to sort');
  // The new try starts empty, and an empty draft is not saved, so the count is still 1 from the
  // first pick.
  expect(save).toHaveBeenCalledTimes(1);
  await tap('ship: /ʃ/', 'radio');
  expect(save).toHaveBeenLastCalledWith({ sorting: { ship: 'ʃ' }, scores: {} });
});

it('goes on from a draft, without what the block no longer has', async () => {
  const score = { score: 73, notes: [], checked: false };
  // Only two entries fit the block. "sea" has a sound that is no group here, "gone" is no word of
  // it, score 0 has the wrong type, and place 2 lies beyond the two sentences. That leaves "ship"
  // and the 73 of the second sentence.
  const initial = { sorting: { ship: 'ʃ', sea: 'θ', gone: 's' }, scores: { 0: { score: 'x' }, 1: score, 2: score } };
  const { submit } = await hostKind(SoundBlock, { ...sound, words: ['ship', 'sea'], say }, { initial });
  screen.getByText('1 word left to sort');
  for (const button of ['Next: read aloud', 'Skip this sentence', 'Check']) await tap(button);
  expect(submit).toHaveBeenCalledWith({
    sort: { ship: 'ʃ' },
    say: [
      { index: 0, score: null },
      { index: 1, score: 73 },
    ],
  });
});

// Sentence 0 is read, then the learner leaves for the sorting, comes back and skips ahead, all
// before its score is in.
it('gives a late score to the sentence that was read, and waits for it also after a look at the sorting', async () => {
  const { submit } = await hostKind(SoundBlock, { ...sound, words: ['ship'], say }, { isSingleTry: true });
  await tap('Next: read aloud');
  // A promise that settles only when the test says so, which fixes the order of the score and the
  // taps.
  const answer = later<ReturnType<typeof graded>>();
  assess.mockReturnValue(answer.promise);
  await holdMicrophone();
  for (const button of ['Back', 'Next: read aloud', 'Skip this sentence']) await tap(button);
  // Leaving the reading step must not forget the pending score, or the check would send null for
  // sentence 0.
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  await answer.arrive(graded(73));
  // The score has arrived, but the sentence now on screen is the other one.
  expect(screen.queryByText('Clarity score')).toBeNull();
  submit.mockResolvedValue(
    resultOf({
      items: [0, 1].map((index) => ({ key: `say:${index}`, correct: index === 0, given: index === 0 ? '73' : null })),
    }),
  );
  await tap('Check');
  screen.getByText('Skipped');
  expect(screen.queryByText(/: 0 points/)).toBeNull();
  // The 73 stays with place 0, although place 1 was on screen when it came.
  expect(submit.mock.calls[0][0].say).toEqual([
    { index: 0, score: 73 },
    { index: 1, score: null },
  ]);
  // A single try offers no second one.
  expect(screen.queryByText('Try again')).toBeNull();
});

it('stays with a sentence while it is being read, and until the recorder has handed it over', async () => {
  await hostKind(SoundBlock, { ...sound, say });
  const microphone = screen.getByRole('button', { name: 'Hold to speak' });
  fireEvent(microphone, 'pressIn');
  await pass(2000);
  expect(screen.getByRole('button', { name: 'Skip this sentence' })).toBeDisabled();
  fireEvent(microphone, 'pressOut');
  // Letting go does not free the button at once, because the recording still has to be handed
  // over.
  expect(screen.getByRole('button', { name: 'Skip this sentence' })).toBeDisabled();
  await pass(100);
});

// Nobody presses anything here: with `auto_listen` on, listening starts by itself and the check
// must wait for it too.
it('waits with the check for a sentence that is being heard hands-free', async () => {
  applyRemoteConfig({ voice: { auto_listen: true } });
  await hostKind(SoundBlock, { ...sound, say: [{ text: 'One' }] });
  assess.mockResolvedValue(graded(80));
  await screen.findByText('Listening…', {}, { timeout: 5000 });
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  await screen.findByText('Clarity score', {}, { timeout: 10_000 });
  expect(screen.getByRole('button', { name: 'Check' })).toBeEnabled();
});

it('tells of a grading that fails late under the sentence that was read', async () => {
  await hostKind(SoundBlock, { ...sound, say });
  const answer = later();
  // Rejects only after `arrive`, so the failure falls after the skip.
  assess.mockReturnValue(answer.promise.then(() => Promise.reject(new ServiceError('server_error'))));
  await holdMicrophone();
  await tap('Skip this sentence');
  await answer.arrive(null);
  // Sentence 1 is on screen and must not show the failure of sentence 0, which appears after going
  // back.
  expect(screen.queryByText(/could not score/)).toBeNull();
  await tap('Back');
  screen.getByText(/could not score/);
});

// The skipped sentence was never scored, yet the check opens: a refused microphone must not block
// the way on.
it('leads to the settings when the microphone is refused, and lets the learner go on without it', async () => {
  await hostKind(SoundBlock, { ...sound, say });
  jest.spyOn(services.recorder, 'start').mockRejectedValue(new RecorderError('permission'));
  await holdMicrophone();
  screen.getByRole('button', { name: 'Open Settings' });
  await tap('Skip this sentence');
  expect(screen.getByRole('button', { name: 'Check' })).toBeEnabled();
});

// A busy lane is asked once more, and two busy answers in a row end it. The other two codes are
// shown after a single call.
it.each([
  [['lane_busy'], 2, /Clarity score/],
  [['lane_busy', 'lane_busy'], 2, /Scoring is busy/],
  [['audio_quality'], 1, /too quiet or too noisy/],
  [['server_error'], 1, /could not score/],
] as const)('after %j has asked %i times and shows %s', async (codes, times, shown) => {
  await hostKind(SoundBlock, { ...sound, say });
  assess.mockResolvedValue(graded(80));
  // One-time rejections are used up before the standing answer of 80, so a single "lane_busy" is
  // followed by a score.
  for (const code of codes) assess.mockRejectedValueOnce(new ServiceError(code));
  await holdMicrophone();
  await pass(1000);
  expect(assess).toHaveBeenCalledTimes(times);
  screen.getByText(shown);
  // Fewer failures than calls means that the last call gave a score. This holds only for the first
  // row, with 1 failure and 2 calls, and there the button reads "Next sentence".
  await tap(codes.length < times ? 'Next sentence' : 'Skip this sentence');
  expect(screen.queryByText(shown)).toBeNull();
});
