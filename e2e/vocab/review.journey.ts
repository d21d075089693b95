/*
 * Plays review sessions and checks that the answers reach the gateway once and with the right
 * rating. Cards come from two places, today's words with the grammar reviews and the review queue,
 * and their results go back by two separate posts. The helpers at the top build the records, and
 * the setup before a test opens the path, without which the queue stays closed. As the steps of
 * the long journey follow the order in which the cards are shown, a change of the cards or of
 * their mixing changes the steps too.
 */
import type { Page } from 'playwright-core';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { pronounceGeneric } from '@/services/mock/lab/pronunciation-scores';
import { type ExprMode, exprCard } from '@/vocab/review/rules/queue';
import { travel } from '../harness/journey';
import { heading, holdToSpeak, press } from '../harness/learner';
import { comeBackToPath } from '../harness/path-preview';
import { openSchool, refusal, type School } from '../harness/school';

/**
 * Seconds until a card returns, by rating. The verdicts on the screen follow from these: 345600 is
 * 4 days of 86400, and 600 is 10 minutes.
 */
const NEXT_S = { again: 600, hard: 86400, good: 345600, easy: 864000 };
const CONFIG = { version: '1', config: { path: { access: 'all' } } };
const COUNTS = { words: 0, grammar: 0, sounds: 0 };
const TAKEN = { json: { updated: 1, due_today: 0, reviewed: 1, counts: COUNTS } };

/**
 * The text serves as id and concept as well. more is spread last, so it can replace any default.
 */
const word = (text: string, meaning: string, more: object = {}) => ({
  id: text,
  text,
  concept: text,
  meaning,
  ipa: null,
  audio_url: null,
  next_s: NEXT_S,
  ...more,
});
/**
 * The one other expression on offer. Its meaning and its particle differ from those of "find out",
 * so neither can pass for the right answer.
 */
const POOL = [
  word('give up', 'to stop trying', {
    expr: { group: 'phrasal', register: 'casual', level: 1, particle: 'up' },
    expr_text: { register: 'Casual' },
  }),
];

/** "find out", under an id that gets this kind of card today. */
function expression(mode: ExprMode, stage: string) {
  const facts = word('find out', 'to learn a fact', {
    stage,
    examples: ['We will find out soon.'],
    expr: {
      group: 'phrasal',
      register: 'neutral',
      level: 1,
      particle: 'out',
      split: 'Find it out',
      stiff: 'Discover.',
    },
    expr_text: { register: 'Neutral' },
  });
  // The kind of card follows from the record and its id, so ids such as 'particle-0' and
  // 'particle-1' are tried until the app's own rule gives the wanted mode. The stage has to be one
  // that allows this mode, because nothing else ends the loop.
  for (let n = 0; ; n += 1) {
    const candidate = { ...facts, id: `${mode}-${n}` };
    const card = exprCard(candidate as unknown as VocabWord);
    if (card.kind === 'expr' && card.mode === mode) return candidate;
  }
}

/**
 * reviews_due counts the words alone; grammar reviews passed along do not raise it.
 */
const today = (words: object[], grammar: object[] = []) => ({
  json: {
    set_id: null,
    new_words: [],
    reviews_due: words.length,
    review_words: words,
    grammar_reviews: grammar,
    paused: null,
    tier: 0,
  },
});
/**
 * What was heard and whether it matches are set by the test, so any sentence can be understood
 * whatever the sound file contains.
 */
const said = (text: string, heard: string, match = true) => ({
  json: { text, heard, match, assessment_id: 'a', pronounce: pronounceGeneric(text) },
});
/**
 * The keys n, e and i spell the one syllable, whose only candidate is the answer of the 'pick'
 * card. The 'compose' card shares the record, but its answer is typed into a text field.
 */
const typing = (kind: string, reading: string) => ({
  method: { id: kind, kind, keys: [['n', 'e', 'i']] },
  syllables: ['nei'],
  items: [{ index: 0, level: 2, word: 'w', reading }],
  candidates: { nei: ['你'] },
});
const QUEUE = [
  { id: 'fix', kind: 'grammar', grammar: { wrong: 'I here.', right: "I'm here.", count: 2 } },
  { id: 'sound', kind: 'sound', sound: { phoneme: 'θ', word: 'think' } },
  {
    id: 'write',
    kind: 'char_write',
    write: {
      tolerance: { stroke: 1, order: 'lenient' },
      // biome-ignore format: one stroke from left to right.
      char: { c: '一', readings: ['jat1'], strokes: ['M100 480H920V540H100Z'], medians: [[[100, 512], [920, 512]]] },
    },
  },
  { id: 'pick', kind: 'char_type', type: typing('phonetic_pick', 'nei5'), answer: '你' },
  { id: 'compose', kind: 'char_type', type: typing('compose', 'na'), answer: '나' },
];

let school: School;
beforeEach(async () => {
  // Whichever word is asked for, the answer is "give up" and the same pool; other paths that come
  // here get a 404.
  school = await openSchool(({ path }) =>
    path.startsWith('/v1/vocab/words/') ? { json: { word: POOL[0], pool: POOL } } : { status: 404 },
  );
  school.answers['GET /v1/config'] = { json: CONFIG };
  school.answers['GET /v1/path/access'] = { json: { enabled: true } };
});
afterEach(() => school.close());

type Sent = { items: Record<string, unknown>[] };
/**
 * One array of items for each request, so a doubled submission shows up as a second batch.
 */
const batches = (path: string) =>
  school.requests.filter((request) => request.path === path).map(({ json }) => (json as Sent).items);
const speak = (page: Page) => holdToSpeak(page, 'Hold to speak', 'Let go when you finish', 2200);
const pressTwice = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).dblclick();

/** With the configuration of last time: without one the path counts as closed at first, and so does its queue. */
async function comeBackToReview(page: Page) {
  await comeBackToPath(page);
  // The script runs in the browser and can't see CONFIG, so the value is handed over as a string.
  // It is the inner config alone, without the version around it.
  await page.addInitScript(
    (config) => localStorage.setItem('app\\config.remote', config),
    JSON.stringify(CONFIG.config),
  );
}

it('reviews a card of each kind, and sends each answer once', async () => {
  const { answers } = school;
  const mistake = { said: 'I goed home', correct: 'I went home', hint: null, scenario_id: null, next_s: NEXT_S };
  answers['GET /v1/vocab/today'] = today(
    [
      word('tea', 'a hot drink'),
      word('milk', 'what cows give', { stage: 'said' }),
      ...(['particle', 'choose', 'register'] as const).map((mode) => expression(mode, 'seen')),
      ...(['order', 'natural'] as const).map((mode) => expression(mode, 'said')),
    ],
    [{ id: 'went', created_at: '2026-10-22T09:00:00Z', ...mistake }],
  );
  answers['GET /v1/review/queue'] = { json: { counts: COUNTS, cards: QUEUE } };
  answers['POST /v1/vocab/reviews'] = answers['POST /v1/review/answers'] = TAKEN;

  await travel('review', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    // Waiting for the verdict ties each step to its card. The double click may move on by one card
    // only, or the verdict expected next would never appear.
    async function next(verdict: string | RegExp, name?: string) {
      await page.getByText(verdict).waitFor();
      if (name) await picture(name);
      await pressTwice(page, 'Next card');
    }
    await comeBackToReview(page);
    await open('/vocab/review');
    await page.getByRole('radio', { name: 'a hot drink' }).click();
    await next('Next review: in 4 days', '1-listen');
    // Having the word shown counts as forgotten: milk is expected as 'say again' below.
    await press(page, 'Can’t remember? Show the word');
    await next('milk');
    await press(page, 'up');
    await next('Not quite. Answer: find out', '2-particle');

    // The old mistake is heard first, then the right sentence. The card ends well but is still
    // rated 'again', hence its return in 10 minutes.
    answers['POST /v1/vocab/say'] = said('I went home', 'I goed home', false);
    await speak(page);
    await press(page, 'Say it correctly');
    answers['POST /v1/vocab/say'] = said('yes', 'I went home');
    await speak(page);
    await next('Right. You will see this card again in 10 minutes.', '3-grammar');

    await press(page, 'find out');
    await next('Right: find out');
    await press(page, 'Neutral');
    await next('Right: Neutral');
    // Builds "Find it out". The first 'it' is out of place and is taken back, which does not spoil
    // the rating 'good'.
    for (const name of ['it', 'Undo last piece', 'Find', 'it', 'out']) await press(page, name);
    await next('Right: find out');

    // Seven words, one grammar review and five cards of the queue make 13. The two sources are
    // mixed: this card of the queue comes before the last of the words.
    await page.getByText('Review · card 8/13 · grammar error').waitFor();
    await press(page, 'Type the correct sentence');
    await page.getByRole('textbox').fill('i’m here');
    await press(page, 'Check');
    await next('Correct.', '4-fix');

    // The learner says "finding out", an inflected form, which has to count as a use of the
    // expression.
    answers['POST /v1/vocab/say'] = said('yes', 'we are finding out');
    await speak(page);
    await next('You used “find out”.', '5-natural');
    // The sound card has its speech scored by another route than the cards before it.
    answers['POST /v1/lab/free-sentence'] = said('think', 'think');
    await heading(page, 'think');
    await speak(page);
    await next('Pronunciation score', '6-sound');

    const pad = page.getByLabel('Writing pad');
    await pad.hover({ position: { x: 35, y: 171 } });
    // Measured after the hover, which may scroll the pad into view. The position given to hover is
    // relative to the pad, while mouse.move needs coordinates of the window.
    const { x = 0, y = 0 } = (await pad.boundingBox()) ?? {};
    await page.mouse.down();
    // A level line from 35 to 305 across the pad, left to right like the one stroke of the
    // character. The eight steps give the pad points in between, not just the two ends.
    await page.mouse.move(x + 305, y + 171, { steps: 8 });
    await page.mouse.up();
    await next('Correct.', '7-write');

    // The space takes the candidate for 'nei'. The further 'n' begins a syllable that is not
    // finished, so the answer can't be checked until Delete removes it.
    for (const key of ['n', 'e', 'i', 'space', 'n']) await press(page, key);
    expect(await page.getByRole('button', { name: 'Check' }).isDisabled()).toBe(true);
    for (const key of ['Delete', 'Check']) await press(page, key);
    await next('Correct.', '8-type');
    await page.getByRole('textbox', { name: 'Type the word' }).fill('나');
    await press(page, 'Check');
    await next('Correct.');

    await page.getByText('You reviewed 13 cards.').waitFor();
    // The waits begin together with the press, so that neither response is missed. Words and the
    // grammar review go to the first route, the cards of the queue to the second.
    await Promise.all([
      page.waitForResponse('**/v1/vocab/reviews'),
      page.waitForResponse('**/v1/review/answers'),
      press(page, 'Done'),
    ]);
  });
  // A single batch in the order of the cards. The second 'say again' is the grammar review, which
  // travels with the words.
  expect(batches('/v1/vocab/reviews').map((items) => items.map(({ mode, rating }) => `${mode} ${rating}`))).toEqual([
    [
      'pick good',
      'say again',
      'particle again',
      'say again',
      'choose good',
      'register good',
      'order good',
      'natural hard',
    ],
  ]);
  expect(batches('/v1/review/answers')).toMatchObject([
    [
      { card_id: 'fix', correct: true, score: null },
      { card_id: 'sound', score: expect.any(Number) },
      ...['write', 'pick', 'compose'].map((id) => ({ card_id: id, correct: true })),
    ],
  ]);
});

it('neither loses nor doubles an answer on a failing gateway, and never calls a failed queue empty', async () => {
  const { answers } = school;
  answers['GET /v1/vocab/today'] = today([word('tea', 'a hot drink')]);
  // The queue can't be read and the answer can't be delivered, so the app has to keep the answer
  // for later.
  answers['GET /v1/review/queue'] = answers['POST /v1/vocab/reviews'] = refusal(504, 'server_error');

  await travel('review-failing', school.journey, async ({ page, open, picture }) => {
    await comeBackToReview(page);
    await open('/vocab/review');
    await page.getByRole('radio', { name: 'a hot drink' }).click();
    await Promise.all([page.waitForResponse('**/v1/vocab/reviews'), press(page, 'Leave lesson')]);

    // The gateway still calls the word due.
    await open('/vocab/review');
    await page.getByText('could not be loaded').waitFor();
    // count() does not wait, so it is asked only after the message about the failure is on the
    // screen.
    expect(await page.getByText('No cards are due yet').count()).toBe(0);
    await picture('1-no-queue');

    answers['POST /v1/vocab/reviews'] = TAKEN;
    answers['GET /v1/vocab/today'] = today([]);
    // A queue answered without cards counts as empty, unlike the refusal before it.
    answers['GET /v1/review/queue'] = { json: { counts: COUNTS } };
    const [first] = batches('/v1/vocab/reviews');
    // Emptied in place after the first batch was read, so that the last check sees only what goes
    // out from the retry on.
    school.requests.length = 0;
    await press(page, 'Try again');
    await heading(page, 'No cards are due yet');
    expect(first).toMatchObject([{ word_id: 'tea', rating: 'good' }]);
    // The kept answer arrives unchanged and once: no batch would mean it was lost, two that it was
    // doubled.
    expect(batches('/v1/vocab/reviews')).toEqual([first]);
  });
});
