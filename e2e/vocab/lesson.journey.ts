/*
 * Plays vocabulary lessons against a school whose answers the tests control, and checks which
 * reviews reach it. The school is opened before a test with three words and a lesson of two of
 * them, and closed afterwards. During a journey the tests swap entries of answers to make a
 * request fail, succeed or take its time. sentReviews then reads from the recorded requests what
 * was submitted and in how many batches.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, holdToSpeak, press } from '../harness/learner';
import { openSchool, refusal, type School } from '../harness/school';

/**
 * The id doubles as text and concept, so a test finds a card by the same string it sees in the
 * reviews. Fields in more are spread last and win over the defaults.
 */
const wordOf = (id: string, meaning: string, more: object = {}) => ({
  id,
  text: id,
  ipa: null,
  concept: id,
  meaning,
  audio_url: null,
  ...more,
});
/**
 * Only this word has a frame, so a lesson with tea and rice ends in a single sentence frame, and
 * only the review of tea can carry the mode 'frame'.
 */
const TEA = wordOf('tea', 'a hot drink', {
  examples: ['I like tea.'],
  frame: { id: 'i_need', text: 'I need ___.', fill: 'tea', sentence: 'I need tea.' },
});
const RICE = wordOf('rice', 'white grains');
/**
 * Not one of the new words: it is there to lend its meaning as a wrong choice.
 */
const FISH = wordOf('fish', 'it swims');

/**
 * match is passed in and not worked out, so the verdict does not depend on what the sound file
 * contains.
 */
const graded = (text: string, match: boolean) => ({
  json: { text, heard: text, match, pronounce: { engine_version: '1', sentence: { accuracy: 90 }, words: [] } },
});
/**
 * Method and path in one string, as the keys of answers have it; sentReviews builds the same form
 * to find the requests.
 */
const REVIEWS = 'POST /v1/vocab/reviews';
const TAKEN = { json: { updated: 1, due_today: 0 } };

let school: School;
beforeEach(async () => {
  school = await openSchool();
  const words = [TEA, RICE, FISH];
  Object.assign(school.answers, {
    'GET /v1/vocab/today': {
      json: { set_id: 'food', new_words: [TEA, RICE], reviews_due: 0, review_words: [], paused: null, tier: 0 },
    },
    'GET /v1/vocab/sets/food': { json: { id: 'food', tier: 0, level: null, title: 'Food', words, scenario_id: null } },
    'GET /v1/vocab/words/tea': { json: { word: TEA, pool: words } },
    'GET /v1/vocab/words/rice': { json: { word: RICE, pool: words } },
  });
});
afterEach(() => school.close());

type Review = { word_id: string; rating: string; mode: string };
/**
 * One inner array for each request, in the order they were recorded, so a check sees both the
 * number of batches and what they held.
 */
const sentReviews = () =>
  school.requests
    .filter(({ method, path }) => `${method} ${path}` === REVIEWS)
    .map(({ json }) => (json as { items: Review[] }).items);

/**
 * A hasty second click must not skip a step: if both counted, the screen a test waits for next
 * could already be gone. last() settles which button is meant when several share the name.
 */
const pressTwice = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().dblclick();
const choose = (page: Page, name: string) => page.getByRole('radio', { name }).click();
const speak = (page: Page) => holdToSpeak(page, 'Hold to speak', 'Let go when you finish', 2000);

it('takes a lesson from card to summary, and loses nothing to a failing gateway', async () => {
  const { answers } = school;
  await travel('vocab-lesson', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    // Has to be stored before the app loads, as speak works by holding down a button.
    await page.addInitScript(() => localStorage.setItem('app\\voice.mode', 'button'));
    await open('/vocab/card');
    await heading(page, 'tea');
    await picture('1-card');
    await pressTwice(page, 'Next');
    await choose(page, 'a hot drink');
    await picture('2-pick');
    await pressTwice(page, 'Next');

    await heading(page, 'Say it');
    answers['POST /v1/vocab/say'] = refusal(504, 'server_error');
    await speak(page);
    await page.getByText('Something went wrong on our side.').waitFor();
    answers['POST /v1/vocab/say'] = graded('tea', true);
    // Nothing is spoken between the refusal and this press, so the retry has to work with the
    // recording already made.
    await press(page, 'Try again');
    await page.getByText('Now say the whole sentence').waitFor();
    await picture('3-say');
    await pressTwice(page, 'Next');

    await heading(page, 'rice');
    await press(page, 'Next');
    // Wrong first, then right. The slip is why rice is later expected as 'hard', and since
    // speaking is skipped its mode stays 'pick'.
    await choose(page, 'it swims');
    await choose(page, 'white grains');
    await press(page, 'Next');
    await heading(page, 'Say it');
    await pressTwice(page, 'Skip');

    await heading(page, 'Sentence frame');
    await page.getByText('a hot drink').waitFor();
    answers['POST /v1/vocab/say'] = graded('I need tea.', true);
    await speak(page);
    await page.getByText('You said: “I need tea.”').waitFor();
    await picture('4-frame');
    // The delay keeps the request open for half a second, long enough for the second click to
    // cause another submission if the button allowed it.
    answers[REVIEWS] = { ...refusal(504, 'server_error'), delayMs: 500 };
    await pressTwice(page, 'See summary');
    await page.getByText('Could not submit.').waitFor();
    await picture('5-summary');

    // The app is closed; the next lesson brings the answers along.
    answers[REVIEWS] = TAKEN;
    await open('/vocab/card');
    await heading(page, 'tea');
    // The first batch is the refused one, and the rest is what followed. Exactly one repetition
    // with the same content is expected: an empty rest would mean lost answers, and two batches a
    // doubled submission.
    const [failed, ...later] = sentReviews();
    expect(failed).toMatchObject([
      { word_id: 'tea', rating: 'good', mode: 'frame' },
      { word_id: 'rice', rating: 'hard', mode: 'pick' },
    ]);
    expect(later).toEqual([failed]);
  });
});

it('leads home and sends what was practised when the page is loaded anew in mid-lesson', async () => {
  school.answers[REVIEWS] = TAKEN;
  await travel('vocab-reload', school.journey, async ({ page, open }) => {
    await comeBack(page);
    await open('/vocab/card');
    await heading(page, 'tea');
    await press(page, 'Next');
    await choose(page, 'a hot drink');
    await press(page, 'Next');
    await heading(page, 'Say it');
    // The wait starts before the reload, or a response that arrives meanwhile would be missed.
    const sending = page.waitForResponse('**/v1/vocab/reviews');
    await page.reload();
    await sending;
    // The reload came before tea was spoken, so it counts with the mode 'pick'. Rice was not
    // reached and must not be reported.
    expect(sentReviews()).toMatchObject([[{ word_id: 'tea', mode: 'pick' }]]);
  });
});

it('reports each word of a block once, though the block is left and resumed on a slow gateway', async () => {
  const { answers } = school;
  const block = { id: 'words', unit: 'u', kind: 'vocab', minutes: 1, skill: null, grading: 'machine', layer: null };
  const items = ['tea', 'rice'].map((key) => ({ key, correct: true }));
  answers['GET /v1/path/blocks/u/words'] = { json: { ...block, title: 'New words', words: ['tea', 'rice'] } };
  answers['POST /v1/path/blocks/u/words/attempts'] = {
    json: { attempt_id: 'a', score: 1, passed: true, grading: 'machine', items },
    delayMs: 500,
  };
  // Twice as slow as the answer to the attempt, so that the result of the block can appear while
  // the reviews are still on their way.
  answers[REVIEWS] = { ...TAKEN, delayMs: 1000 };

  const small = { ...school.journey, size: { width: 320, height: 568 } };
  await travel('vocab-block', small, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/path/block/u/words');
    await pressTwice(page, 'Continue');
    await choose(page, 'a hot drink');
    await press(page, 'Try saying it');
    await press(page, 'Leave lesson');
    await page.getByRole('button', { name: 'Next word' }).waitFor();
    await picture('1-pick');
    await press(page, 'Close');
    const leaving = page.waitForResponse('**/v1/vocab/reviews');
    await press(page, 'Leave');
    await leaving;
    // The stored list has to be empty before the block is opened again; a page that still found
    // tea in it could send the word a second time.
    await page.waitForFunction(() => localStorage.getItem('app\\unsent.reviews') === null);

    await open('/path/block/u/words');
    await press(page, 'Continue');
    // No meaning is chosen for tea this time. The button is there because the choice made before
    // leaving was kept.
    await pressTwice(page, 'Next word');
    await heading(page, 'rice');
    await press(page, 'Continue');
    await choose(page, 'white grains');
    const finishing = page.waitForResponse('**/v1/vocab/reviews');
    await pressTwice(page, 'Finish words');
    await page.getByText('2 of 2 words chosen right first time').waitFor();
    await picture('2-result');
    await finishing;
    // Two batches of one word: tea on leaving, rice on finishing. Tea in the second one would be a
    // word reported twice.
    expect(sentReviews()).toMatchObject([[{ word_id: 'tea' }], [{ word_id: 'rice' }]]);
  });
});
