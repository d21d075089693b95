import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import MinimalPairsRoute from '@/app/lab/minimal-pairs';
import { addTexts, i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { Empty, here, later, open, pass, press } from '@/shell/testing/walk';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { SoundMapScreen } from '../sound-map/sound-map-screen';

services.recorder = standInRecorder().recorder;
services.audio = createMockAudio();
const judge = jest.spyOn(services.pairs, 'judge');

/**
 * Time passes while the button is held, so that the take is not too short, and again after the
 * release, so that the judgement can arrive.
 */
async function say(word: string) {
  const button = screen.getByRole('button', { name: `Hold to say the word ${word}` });
  fireEvent(button, 'pressIn');
  await pass(2000);
  fireEvent(button, 'pressOut');
  await pass(100);
}

/**
 * A tile's label begins with its word and a comma, which tells it from the microphone button that
 * names the same word.
 */
const tap = (word: string) => fireEvent.press(screen.getByRole('button', { name: new RegExp(`^${word}, `) }));
/**
 * Plays before tapping, because a tap on a word that was never heard is not taken as a pick.
 */
async function pick(word: string) {
  await press('Play word');
  tap(word);
}

const openAt = (address: string) =>
  open({ index: Empty, 'lab/minimal-pairs': MinimalPairsRoute, 'lab/phoneme-map': SoundMapScreen }, address);

beforeEach(async () => {
  await i18n.changeLanguage('en');
  setGuideSetting(false);
  // Drops the calls and queued answers of the test before, which would otherwise spoil the counts.
  judge.mockReset();
});

it('has the first word said until the gateway hears it, after one failure and one wrong sound', async () => {
  // One answer for each of the three takes below, in this order.
  judge.mockRejectedValueOnce(new ServiceError('network')).mockResolvedValueOnce('b').mockResolvedValueOnce('a');
  await openAt('/lab/minimal-pairs');
  await pick('sink');
  screen.getByText('Not quite. The word played was “think”.');
  screen.getByText(/^Put the tip of your tongue between your teeth and blow/);
  await say('think');
  screen.getByText('Could not score this. Check your network and try again.');
  // A failed judgement is not sent again by itself.
  expect(judge).toHaveBeenCalledTimes(1);

  // After a failure the microphone is still there, so the word can be said at once. After 'b' it
  // is hidden until “Try again” clears the verdict.
  await say('think');
  screen.getByText(/^The app heard “sink”/);
  await press('Try again');
  await say('think');
  screen.getByText('Clear. The app heard “think”.');
  expect(screen.queryByRole('button', { name: /^(Try again|Hold to say)/ })).toBeNull();
  // The take is left out of the comparison; the pair and the side stay the same, since it is the
  // first word that has to be said each time.
  expect(judge.mock.calls.map(([pair, word]) => [pair, word])).toEqual(Array(3).fill(['m3', 'a']));
});

it('sends a take again whose judgement has failed, and says hands-free how to go on', async () => {
  judge.mockRejectedValueOnce(new ServiceError('network')).mockResolvedValueOnce('a');
  await openAt('/lab/minimal-pairs');
  await pick('think');
  await say('think');
  // Switches to hands-free while the failure notice is showing, so the wording has to change
  // without a new take.
  act(() => void applyRemoteConfig({ voice: { auto_listen: true } }));
  screen.getByText('Tap to speak');
  expect(screen.queryByText(/^Hold/)).toBeNull();
  const retry = screen.getByRole('button', { name: 'Try again' });
  fireEvent.press(retry);
  // The second press comes before any time has passed and must not send the take twice.
  fireEvent.press(retry);
  await pass(100);
  screen.getByText('Clear. The app heard “think”.');
  // Exactly two calls with equal arguments: the retry sends the recorded take, not a new one.
  expect(judge.mock.calls).toEqual([judge.mock.calls[0], judge.mock.calls[0]]);
  // Ends hands-free, or the later tests would find no button to hold.
  act(() => void applyRemoteConfig({}));
});

it('silences the model before it listens, and names the sound in its tip', async () => {
  // Filed under SH, not under ʃ, so the tip is found only by the second lookup, while the text
  // still gets the IPA sign.
  addTexts('en', { 'content.tips.vi.en.SH': 'Round your lips for /{{ipa}}/.' });
  await openAt('/lab/minimal-pairs?sound=ʃ');
  await pick('seat');
  screen.getByText('Round your lips for /ʃ/.');
  // A promise that never settles keeps the word playing until something stops it.
  jest.spyOn(services.audio, 'playSample').mockReturnValueOnce(new Promise(() => {}));
  await press('Play word');
  // Only the press, with no release: the playback must end as soon as the microphone starts.
  fireEvent(screen.getByRole('button', { name: 'Hold to say the word sheet' }), 'pressIn');
  expect(screen.queryByRole('button', { name: 'Stop playing' })).toBeNull();
});

it('grades nothing that was never heard, and has the word said all the same', async () => {
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('failed');
  playSample.mockClear();
  judge.mockResolvedValueOnce('a');
  await openAt('/lab/minimal-pairs');
  // Nothing was heard yet, so this tap plays the word instead of picking.
  tap('sink');
  await pass(100);
  expect(playSample.mock.calls.map(([text]) => text)).toEqual(['think']);
  tap('sink');
  await pass(100);
  screen.getByText(/^The words could not be played/);
  expect(screen.queryByText(/The word played was/)).toBeNull();
  // No pick was made, yet the microphone is there: a failed playback opens the speaking part as
  // well.
  await say('think');
  screen.getByText('Clear. The app heard “think”.');
  playSample.mockRestore();
});

it('drops a judgement that comes after its pair was skipped', async () => {
  // Settled by hand further down, so the answer can arrive after the pair has gone.
  const answer = later<PairWord>();
  judge.mockReturnValue(answer.promise);
  await openAt('/lab/minimal-pairs');
  await pick('think');
  await say('think');
  screen.getByText('Listening again…');
  await press('Skip this pair');
  screen.getByText('Pair 4/8');
  await answer.arrive('a');
  expect(screen.queryByText(/The app heard/)).toBeNull();
});

it('begins at the first pair of a sound if none has both', async () => {
  // No pair sets θ against ʊ, so the second sound is dropped and the first pair with θ opens.
  await openAt('/lab/minimal-pairs?sound=θ&against=ʊ');
  screen.getByText('Tell /θ/ and /s/ apart');
});

it('leaves once, however often the last button is tapped', async () => {
  await openAt('/lab/phoneme-map');
  // Pushed on top of the map, so that leaving has a page to go back to.
  act(() => router.push('/lab/minimal-pairs?sound=ʃ'));
  await pass(500);
  screen.getByText('Pair 8/8');
  const skip = screen.getByRole('button', { name: 'Skip this pair' });
  fireEvent.press(skip);
  // Pressed again before the navigation has run; the map must still be the page shown.
  fireEvent.press(skip);
  await pass(500);
  expect(here()).toBe('/lab/phoneme-map');
});

it('trains all the problem sounds of the map, and no others', async () => {
  await openAt('/lab/phoneme-map');
  await press('Practise 4 problem sounds');
  await pass(500);
  screen.getByText('Pair 1/6');
  const titles = [];
  for (let n = 1; n <= 6; n += 1) {
    // Read before the skip, which replaces the title; the sixth skip leaves the drill.
    titles.push(screen.getByRole('header').props.children);
    await press('Skip this pair');
    await pass(500);
  }
  // A pair is in if either of its sounds is wanted, so four sounds give six pairs, and a title may
  // come twice.
  expect(titles).toEqual(
    ['ɪ i', 'ʊ u', 'θ s', 'ð z', 'θ t', 'ɪ i'].map((pair) => {
      const [a, b] = pair.split(' ');
      return `Tell /${a}/ and /${b}/ apart`;
    }),
  );
  expect(here()).toBe('/lab/phoneme-map');
});

it('opens the drill for a sound of the map, and loads the map anew on the way back', async () => {
  const load = jest.spyOn(services.soundMap, 'map');
  // One bad and one near sound: both are counted in the summary, but only the bad one is a problem
  // sound. The near one can still be opened from its own button.
  load.mockResolvedValue({ vowels: [{ ipa: 'æ', level: 'bad' }], consonants: [{ ipa: 'ð', level: 'near' }] });
  await openAt('/lab/phoneme-map');
  screen.getByText(/^0 clear · 1 close · 1 often wrong · 0 not practised, out of 2 English sounds/);
  screen.getByRole('button', { name: 'Practise 1 problem sound' });
  fireEvent.press(screen.getByRole('button', { name: /^Sound ð/ }));
  await pass(500);
  screen.getByText('Tell /ð/ and /z/ apart');

  // Queued before leaving, since the map loads as soon as it is shown again.
  load.mockRejectedValueOnce(new ServiceError('network'));
  await press('Leave the lesson');
  await pass(500);
  screen.getByText('Could not load. Check your network and try again.');
  await press('Try again');
  await pass(500);
  screen.getByRole('button', { name: /^Sound æ/ });
  // The opening, the failed load on return and the retry.
  expect(load).toHaveBeenCalledTimes(3);
});
