/*
 * Walks through word lessons as a learner would, by opening addresses, pressing buttons by name
 * and speaking into a mock recorder. The vocab service is spied on for words and grades, while the
 * learner's gateway records which reviews arrive. The checks look at the screen, the lesson store,
 * the current address and the reviews taken, so they cover the steps, the sending and the
 * navigation together.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { createMockRecorder } from '@/services/mock/devices/recorder';
import { useTextParams } from '@/shell/navigation/route-params';
import { reviewSender } from '@/shell/sender/review-sender';
import { newLearner } from '@/shell/sender/testing';
import { Empty, here, open, pass, press, speak } from '@/shell/testing/walk';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { lesson } from '../lesson-store';
import { SetSummaryScreen } from '../summary/set-summary-screen';
import { FRAME, spoken, wordOf } from '../testing';
import { FrameScreen } from './frame-screen';
import { PickScreen } from './pick-screen';
import { planLesson } from './plan-lesson';
import { SayScreen } from './say-screen';
import { WordCardScreen } from './word-card-screen';

/**
 * Some screens take their input as props, so small wrappers read it from the address:
 * /vocab/say?word=tea practises tea, and without word it is the lesson's step.
 */
const ROUTES = {
  index: Empty,
  'vocab/card': () => <WordCardScreen {...useTextParams()} />,
  'vocab/pick': PickScreen,
  'vocab/say': () => <SayScreen practiceId={useTextParams().word} />,
  'vocab/frame': FrameScreen,
  'vocab/summary': () => <SetSummaryScreen setId={useTextParams().set} />,
};
/**
 * Tea is given a sentence frame and milk an example, so a lesson with both passes through each
 * kind of sentence practice.
 */
const words = [wordOf('tea', { ...FRAME, note: 'uncountable' }), wordOf('milk', { examples: ['I like milk.'] })];
const DAY = { setId: 's', newWords: words, reviewsDue: 0, reviewWords: [], grammarReviews: [], paused: null, tier: 0 };
const SET = { id: 's', tier: 0, level: null, title: 'Drinks', scenarioId: null };

let gateway: ReturnType<typeof newLearner>;
let say: jest.SpyInstance;
beforeEach(async () => {
  gateway = newLearner();
  await i18n.changeLanguage('en');
  Object.assign(services, { recorder: createMockRecorder() });
  jest.spyOn(services.vocab, 'today').mockResolvedValue(DAY);
  // The set holds two words more than the day: met, which is already at stage 'said', and rice,
  // which isn't among the day's new words.
  jest
    .spyOn(services.vocab, 'set')
    .mockResolvedValue({ ...SET, words: [...words, wordOf('met', { stage: 'said' }), wordOf('rice')] });
  // The reset clears calls and queued answers of an earlier test, as the tests compare the whole
  // list of calls. A take is graded good unless a test queues something else.
  say = jest.spyOn(services.vocab, 'say').mockReset().mockResolvedValue(spoken('good'));
});

/**
 * Goes from the card through the pick step. The meaning is the word's id in capitals, as wordOf
 * makes it.
 */
async function toSayStep(meaning: string) {
  await press('Next');
  await press(meaning, 'radio');
  await press('Next');
}
/**
 * Both presses happen inside one act, so the second reaches the same button before the screen has
 * changed, like a quick double tap.
 */
async function pressTwice(name: string) {
  const button = screen.getByRole('button', { name });
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  await pass(0);
}

// Asking for 's', the day's own set, gives the day's words and leaves rice out. Another set gives
// all its words except met, which is past the new stage.
it.each([
  [{}, ['tea', 'milk']],
  [{ set: 's' }, ['tea', 'milk']],
  [{ set: 'other' }, ['tea', 'milk', 'rice']],
])('learns for %j the words %j', async (request, ids) => {
  expect(await planLesson(request)).toMatchObject({ plan: { words: ids.map((id) => ({ id })) } });
});

it('teaches no word twice whose review the gateway has not taken', async () => {
  gateway.post.mockRejectedValue(new ServiceError('server_error'));
  // The rejected post leaves this review waiting, and a waiting review is enough to keep tea out
  // of the plan.
  reviewSender.keep([{ wordId: 'tea', rating: 'good', mode: 'say', at: '2026-01-01T00:00:00.000Z' }]);
  expect(await planLesson({})).toMatchObject({ plan: { words: [{ id: 'milk' }] } });
});

it('runs a lesson to its summary, and sends the same reviews again after a failure', async () => {
  await open(ROUTES, '/vocab/card');
  // The second press finds that the lesson has moved on and must do nothing, or the pick step
  // would be passed over.
  await pressTwice('Next');
  await press('TEA', 'radio');
  await pressTwice('Next');
  await speak();
  await press('Next');
  // Back to the word, and on without saying it again.
  await press('Back');
  // The lesson's tools have a Skip as well, so the name finds two buttons; this one belongs to the
  // step and goes on with no new level.
  fireEvent.press(screen.getAllByRole('button', { name: 'Skip' })[1] as never);
  await pass(0);
  expect(lesson.get().results.tea?.sayLevel).toBe('good');

  await toSayStep('MILK');
  // Near is the grade of the word milk; the sentence after it gets the default good. The word's
  // level stays near, which is why the summary offers milk for practice.
  say.mockResolvedValueOnce(spoken('near'));
  await speak();
  expect(screen.queryByText(/^Clear:/)).toBeNull();
  await speak();
  await press('Next');

  screen.getByText(/the word for this meaning/);
  say.mockResolvedValueOnce(spoken('good', { match: false, heard: 'I need a tea' }));
  await speak();
  screen.getByText(/“tea” is uncountable/);
  // A sheet that comes up takes no taps.
  await pass(400);
  await press('Say it correctly');
  await speak();
  // Tea was said once as a word. Milk was said as a word and then as its example, and the last two
  // takes are the wrong and the corrected frame sentence.
  expect(say.mock.calls.map(([, part]) => part)).toEqual(['word', 'word', 'example', 'frame', 'frame']);

  gateway.post.mockRejectedValueOnce(new ServiceError('server_error'));
  await press('See summary');
  await pass(1000);
  await press('Try again');
  await pass(1000);
  // The retry has to repeat the failed request exactly, with the same reviews in it.
  expect(gateway.post.mock.calls[1]).toEqual(gateway.post.mock.calls[0]);

  await press('Practise now');
  await speak();
  await press('Next');
  // A good take during practice is recorded in the finished lesson, so milk leaves the card of
  // unclear words.
  expect(screen.queryByText('Not quite clear yet')).toBeNull();
  act(() => router.back());
  await pass(1000);
  // Closing the summary ends the lesson and empties the store.
  expect(lesson.get().words).toEqual([]);
  // Each word has one review, even after the failed post and the practice from the summary.
  expect(gateway.taken).toEqual(['tea hard frame', 'milk hard say']);
});

it('shows the unclear sound of a right sentence, and lets a learner go on while it is graded', async () => {
  jest.spyOn(services.vocab, 'today').mockResolvedValue({ ...DAY, newWords: words.slice(0, 1) });
  await open(ROUTES, '/vocab/card');
  await toSayStep('TEA');
  // A promise that never settles keeps the take in grading, and Skip must still work meanwhile.
  say.mockReturnValueOnce(new Promise(() => {}));
  await speak();
  fireEvent.press(screen.getAllByRole('button', { name: 'Skip' })[1] as never);
  await pass(0);

  // The sentence matches but its sound is bad, so the screen tells of the sound and offers no
  // other wording.
  say.mockResolvedValueOnce(spoken('bad', { match: true, heard: 'I need it.' }));
  await speak();
  screen.getByText(/^Some words could be misheard/);
  expect(screen.queryByText('Say instead')).toBeNull();
  await speak();
  screen.getByText('You said: “I need it.”');
  await press('See summary');
  await pass(1000);
  expect(gateway.taken).toEqual(['tea hard frame']);
});

// A word learnt by itself belongs to no set, so Done goes back to where it was opened instead of
// starting over.
it('leads back to the list from which one word was learnt', async () => {
  jest.spyOn(services.vocab, 'word').mockResolvedValue({ word: wordOf('milk'), pool: words });
  await open({ ...ROUTES, list: Empty }, '/list');
  act(() => router.push('/vocab/card?word=milk'));
  await pass(1000);
  await toSayStep('MILK');
  await speak();
  await press('Next');
  await pass(1000);
  await press('Done');
  expect(here()).toBe('/list');
});

it('offers as many reviews as there are cards, on a day without new words', async () => {
  // Nine reviews are due but only two cards came with the day, so the offer is for 2.
  const day = { ...DAY, newWords: [], reviewsDue: 9, reviewWords: words };
  jest.spyOn(services.vocab, 'today').mockResolvedValue(day);
  expect(await planLesson({})).toEqual({ paused: null, due: 2 });
});

it('sends what was practised when the system’s back button leaves the lesson', async () => {
  await open(ROUTES, '/vocab/card');
  await toSayStep('TEA');
  // Nobody pressed a button of the lesson here: the closing screen itself ends the lesson, and
  // tea's review rests on the pick step, the last one finished.
  act(() => router.back());
  await pass(1000);
  expect([here(), gateway.taken]).toEqual(['/', ['tea hard pick']]);
});

it.each(['/vocab/pick', '/vocab/say?word=tea'])('leads away from %s when no lesson runs', async (address) => {
  await open(ROUTES, address);
  expect(here()).toBe('/');
});

it('skips one word for a double tap, and leaves with the last', async () => {
  await open(ROUTES, '/vocab/card');
  await pressTwice('Skip');
  // Only tea was skipped. A skipped word also leaves the total, so milk is now word 1 of 1 rather
  // than 2 of 2.
  screen.getByText('Drinks · word 1/1');
  await press('Skip');
  expect([here(), gateway.taken]).toEqual(['/', []]);
});

it('leads back to the word list that it was opened from', async () => {
  jest.spyOn(services.vocab, 'word').mockResolvedValue({ word: words[0] as (typeof words)[0], pool: [] });
  await open({ ...ROUTES, 'vocab/words': Empty }, '/vocab/words?tier=0');
  act(() => router.navigate('/vocab/card?word=tea&tier=0'));
  await pass(1000);
  await press('Word list');
  expect(here()).toBe('/vocab/words');
  // One step back from the list reaches the start, which shows that the list wasn't put on the
  // stack a second time.
  act(() => router.back());
  expect(here()).toBe('/');
});

it('offers to send only the take whose grading has just failed', async () => {
  await open(ROUTES, '/vocab/card');
  await toSayStep('TEA');
  say.mockRejectedValue(new ServiceError('lane_busy'));
  await speak();
  await pass(1000);
  screen.getByText(/Scoring is busy/);
  await pressTwice('Try again');
  await pass(1000);
  // All four calls carry the same arguments: trying again sends the take that was kept and records
  // nothing new.
  expect(say.mock.calls).toEqual(Array(4).fill(say.mock.calls[0]));

  // When the microphone fails there is no new take to send, so the button for the earlier one must
  // be gone.
  jest.spyOn(services.recorder, 'start').mockRejectedValueOnce(new RecorderError('unavailable'));
  await speak();
  screen.getByText("Couldn't open the microphone");
  expect(screen.queryByText('Try again')).toBeNull();
});

it('says so when the set of a summary can’t be loaded', async () => {
  jest.spyOn(services.vocab, 'set').mockRejectedValueOnce(new ServiceError('network'));
  await open(ROUTES, '/vocab/summary?set=s');
  await pass(1000);
  expect(screen.queryByText(/You just learned/)).toBeNull();
  await press('Try again');
  await pass(1000);
  // Without a lesson the whole set counts: tea, milk, met and rice make 4, as 'said' isn't 'used'.
  // With nothing finished, no review may be posted either.
  screen.getByText('You just learned 4 new words');
  expect(gateway.post).not.toHaveBeenCalled();
});
