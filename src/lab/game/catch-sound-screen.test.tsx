/*
 * Plays the game through its screen with sample audio and moves the time forward by hand. The
 * tests cover the pace of the rounds, which time counts towards the sixty seconds, what is
 * reported at the end, and the way on to practice. Each starts from a freshly opened game whose
 * first word has already been asked for.
 */
import { act, fireEvent, screen } from 'expo-router/testing-library';
import MinimalPairsRoute from '@/app/lab/minimal-pairs';
import { i18n } from '@/core/i18n';
import { setUnderNotice } from '@/core/notice';
import { services } from '@/services';
import { createMockAudio } from '@/services/mock/devices/audio';
import { MINIMAL_PAIRS } from '@/services/mock/lab/pronunciation-data';
import { resetFeatureDone, takeFeatureDone } from '@/shell/navigation/feature-done';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { CatchSoundScreen } from './catch-sound-screen';

services.audio = createMockAudio();
/** How long the sample audio takes for one word. */
const WORD_MS = 320;
const playSample = jest.spyOn(services.audio, 'playSample');
const record = jest.spyOn(services.games, 'recordCatchSound');

/**
 * The word asked for last, which is the right answer of the current round. It is known even if
 * playing it failed, since the call itself is recorded.
 */
const heard = () => playSample.mock.calls.at(-1)?.[0] ?? '';
/**
 * Finds the other word of the pair. In the flat list partners sit at 0 and 1, 2 and 3, and so on,
 * and `place ^ 1` flips between the two: 4 becomes 5, and 5 becomes 4.
 */
const other = (word: string) =>
  MINIMAL_PAIRS.flatMap(({ a, b }) => [a.word, b.word]).find((_, place, words) => words[place ^ 1] === word) ?? '';
/**
 * The label starts with the word and a comma; matching both keeps "tree" from also finding a
 * longer word that begins the same way.
 */
const pick = (word: string) => fireEvent.press(screen.getByRole('button', { name: new RegExp(`^${word}, `) }));

beforeEach(async () => {
  await i18n.changeLanguage('en');
  setGuideSetting(false);
  // Forgets the recorded calls but not the mocked results, so a result set with
  // `mockResolvedValue` would carry over into a later test.
  jest.clearAllMocks();
  resetFeatureDone();
  const routes = { index: Empty, 'games/catch-sound': CatchSoundScreen, 'lab/minimal-pairs': MinimalPairsRoute };
  await open(routes, '/games/catch-sound');
  await press('Start');
});

it('plays twelve rounds, each as soon as the word and the pause after the answer are over', async () => {
  for (let streak = 1; streak <= 12; streak += 1) {
    expect(playSample).toHaveBeenCalledTimes(streak);
    // Before the word has ended.
    pick(heard());
    await pass(WORD_MS);
    // The pause shrinks with the streak: 820 ms after the first right answer, 420 after the sixth,
    // and 350 from the seventh on, where 900 − 560 = 340 falls below the floor. Stopping 1 ms
    // short proves that the next word doesn't come early.
    await pass(Math.max(350, 900 - 80 * streak) - 1);
    expect(playSample).toHaveBeenCalledTimes(streak);
    await pass(1);
  }
  screen.getByText('12/12 correct · best streak 12');
  screen.getByLabelText('250 points');
  screen.getByRole('button', { name: 'Done' });
  expect(record.mock.calls.map(([rounds]) => rounds.length)).toEqual([12]);
  expect(takeFeatureDone('game', 0)).toMatchObject({ score: null });
});

it('waits after a wrong answer without counting the time, and always plays the next word', async () => {
  await pass(10_000);
  pick(other(heard()));
  await pass(70_000);
  await press('Hear both');
  await pass(WORD_MS + 10);
  // One call for the round's word and two for "Hear both".
  expect(playSample).toHaveBeenCalledTimes(3);
  // The word of this round still sounds when the next one begins.
  await press('Hear the word again');
  await press('Next');
  expect(playSample).toHaveBeenCalledTimes(5);
  screen.getByText('Turn 2/12');

  // The 10 s before the answer and these 49 make 59, so the game still runs; the 1.5 s that follow
  // take it past sixty. The 70 s spent on the wrong answer count for nothing.
  await pass(49_000);
  screen.getByText('Turn 2/12');
  await pass(1500);
  screen.getByText('0/1 correct · best streak 0');
  expect(record).toHaveBeenCalledTimes(1);
});

it('doesn’t count the time in which a notice covers the words', async () => {
  act(() => setUnderNotice(true));
  await pass(70_000);
  act(() => setUnderNotice(false));
  // Just under sixty seconds after the notice has gone. Had the covered 70 s counted, the game
  // would be over by now.
  await pass(59_000);
  screen.getByText('Turn 1/12');
  await pass(1500);
  screen.getByText('0/0 correct · best streak 0');
});

it('falls silent and reports nothing when the learner leaves in the middle', async () => {
  const stop = jest.spyOn(services.audio, 'stop');
  pick(heard());
  // Clears the calls made by answering, so that the check below sees the stop caused by leaving.
  stop.mockClear();
  await press('Leave the game');
  expect(stop).toHaveBeenCalled();
  // Longer than a whole game: neither the next round nor the end may still arrive after the
  // learner has left.
  await pass(70_000);
  expect(playSample).toHaveBeenCalledTimes(1);
  expect(record).not.toHaveBeenCalled();
  expect(takeFeatureDone('game', 0)).toBeNull();
});

it('ends without a word to the gateway when nothing was answered', async () => {
  await pass(60_000);
  screen.getByText('0/0 correct · best streak 0');
  expect(record).not.toHaveBeenCalled();
  // The game counts as done even without an answer; just the record is left out.
  expect(takeFeatureDone('game', 0)).not.toBeNull();
  await pass(500);
  await press('Play again');
  // The second half of a double tap.
  await press('End round');
  screen.getByText('Turn 1/12');
});

it('leads on to the very pair of sounds that was mixed up', async () => {
  // A press on "End round" straight after the start is ignored, as the test before this one shows,
  // so the wait comes first.
  await pass(500);
  await press('End round');
  // Draws "three" and "tree", which aren't the first pair with /θ/.
  const random = jest.spyOn(Math, 'random').mockReturnValue(0.55);
  await pass(500);
  await press('Play again');
  // The first pair has been drawn by now; later rounds may be random again.
  random.mockRestore();
  pick(other(heard()));
  await press('Next');
  await pass(500);
  await press('End round');
  await press('Practise /θ/ – /t/');
  screen.getByText('Tell /θ/ and /t/ apart');
});

it('gives no points for words that can’t be played, and goes on without them', async () => {
  await pass(500);
  await press('End round');
  // Set before the new game starts, so that its first word fails as well.
  playSample.mockResolvedValue('failed');
  await pass(500);
  await press('Play again');
  for (let turn = 1; turn <= 12; turn += 1) {
    screen.getByText(`Turn ${turn}/12`);
    // Twelve waits of 70 s far exceed the game's length, yet all the turns are reached: time spent
    // on a word that can't be played doesn't count.
    await pass(70_000);
    screen.getByText(/^The words could not be played/);
    pick(heard());
    await pass(500);
    await press('Next');
  }
  screen.getByText('0/0 correct · best streak 0');
  expect(record).not.toHaveBeenCalled();
});
