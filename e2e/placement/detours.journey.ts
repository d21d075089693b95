/*
 * Takes the placement test off its straight way: refused and lost answers, leaving, skipping, a
 * change of language, a late configuration and a retake. Each journey first sets the fields of
 * test and the queued replies, then plays the learner, and at the end compares the requests that
 * the gateway recorded. These requests are the real proof, as they show what was sent, how often
 * and for which language. The level decides the kind of test, so most journeys run once per level.
 */
import type { Page } from 'playwright-core';
import { type JourneyOptions, travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { enrolment, refusal, type School } from '../harness/school';
import { giveVoice } from '../harness/voice';
import { ANSWERS, FORM, itemOf, openExaminer, RESULT, sentTo, TAKEN, TOO_HARD } from './examiner';
import { answerAloud, arriveAtMic, pickWord, readAloud, see } from './test-taker';

/** The levels that are tested during onboarding. */
const LEVELS = [1, 2, 3] as const;
/** What the shortest test of each level asks: a pick, a sentence, a question. */
const ITEMS = { 0: ['l1'], 1: ['l1'], 2: ['s1'], 3: ['s1', 'q1'] };
/**
 * Level 0 is left out of LEVELS and is used for the retake alone.
 */
type Level = keyof typeof ITEMS;

/**
 * The two refusals call for different ways out: an unclear take must be recorded again, while a
 * lost one can be sent again as it is.
 */
const UNCLEAR = refusal(422, 'audio_quality');
const LOST = refusal(503, 'lane_busy');

/**
 * Set anew before each test, because the journeys change the answers, the replies and the outcome
 * in place.
 */
let school: School;
let options: JourneyOptions;
let test: Awaited<ReturnType<typeof openExaminer>>['test'];
beforeEach(async () => {
  ({ school, test } = await openExaminer());
  options = { ...school.journey, sound: 'sentence.wav' };
});
afterEach(() => school.close());

/**
 * The item ids of the answers sent so far, with one entry for each sending, so a repeated answer
 * shows up more than once.
 */
const answered = () => sentTo(school, ANSWERS).map(itemOf);

/**
 * Levels 0 and 1 pick a word, level 2 reads a sentence, and level 3 reads it and then answers a
 * question.
 */
async function takeTest(page: Page, level: Level) {
  if (level < 2) await pickWord(page, 1, 1);
  else await readAloud(page, 'I like tea.');
  if (level === 3) await answerAloud(page, 1);
}

/**
 * Waits for the address of each step before it presses, since neighbouring steps have a button of
 * the same name and a quick second press could hit the old one.
 */
async function pressThrough(page: Page, button: string, steps: string[]) {
  for (const step of steps) {
    await page.waitForURL(`**/${step}`);
    await press(page, button);
  }
}

it.each(LEVELS)('gets the answers of level %i through when they are refused and lost twice', async (level) => {
  test.level = level;
  // Only a take can be unclear.
  const setbacks = [...(level === 1 ? [] : [UNCLEAR]), LOST, LOST, TAKEN];
  // Each item gets its own copy of the list, so that s1 and q1 do not share one array at level 3.
  for (const item of ITEMS[level]) test.replies.set(item, [...setbacks]);
  await travel(`placement-mend-${level}`, options, async ({ page, open, picture }) => {
    await arriveAtMic(page, level);
    await open();
    await press(page, 'Allow microphone');
    await takeTest(page, level);
    if (level === 1) {
      for (const _ of [LOST, LOST]) {
        await see(page, 'The server is busy');
        // The wait for the response starts along with the press. Without it the second round could
        // find the message of the first and press too early.
        await Promise.all([page.waitForResponse('**/placement/answers'), press(page, 'Finish listening')]);
      }
    } else {
      await see(page, "1 sentence wasn't clear.");
      await picture('1-refused');
      await press(page, 'Read again');
      await see(page, 'Please read it once more.');
      await takeTest(page, level);
      await see(page, 'The server is busy');
      // Two losses, but one press: the total below asks for four sendings per item, while the
      // learner causes three by reading, reading again and trying again. The app has to repeat a
      // lost one by itself.
      await press(page, 'Try again');
    }
    await see(page, 'Main path · starting at');
    await page.goBack();
    await heading(page, /^Allow the app/);
  });
  // Level 1 expects l1 three times. Level 3 expects s1 and q1 four times each, eight in all. Both
  // sides are sorted, as the order between items does not matter.
  expect(answered().sort()).toEqual(ITEMS[level].flatMap((item) => setbacks.map(() => item)).sort());
});

it.each(LEVELS)(
  'lets a learner of level %i leave, skip, change the language and take its test after all',
  async (level) => {
    // Two items per test, so that it can be left after the first with something still to come.
    Object.assign(test, { level, sentences: ['I like tea.', 'She has a dog.'], picks: ['l1', 'l2'] });
    // Only sentences bring the offer to stop early: it is turned down in the first language, and taken in the second.
    if (level > 1) test.replies.set('s1', [TOO_HARD, TOO_HARD]);
    await travel(`placement-change-${level}`, options, async ({ page, open, picture }) => {
      const seeItem = (n: number) => see(page, `${level === 1 ? 'Question' : 'Sentence'} ${n}/2`);
      const answerFirst = () => (level === 1 ? pickWord(page, 1, 2) : readAloud(page, 'Sentence 1/2'));
      async function skip() {
        // Nothing has been answered in this language yet, so skipping asks no question and leads
        // straight on.
        await page.getByRole('button', { name: 'Skip the test' }).dblclick();
        await heading(page, 'The app follows the level you chose');
      }

      await arriveAtMic(page, level);
      await open();
      await press(page, 'Allow microphone');
      await answerFirst();
      if (level > 1) {
        await heading(page, "Let's start with the foundations");
        await picture('1-offer');
        await press(page, 'I was just nervous, let me continue');
      }
      await seeItem(2);
      await press(page, 'Leave the test');
      await pressThrough(page, 'Later', ['mic']);
      // Coming back from the microphone step goes on at the second item; the first is not asked
      // again.
      await seeItem(2);
      // With one answer given, skipping asks first. The double click must open the question
      // without confirming it.
      await page.getByRole('button', { name: 'Skip the test' }).dblclick();
      await see(page, 'Skip the whole test?');
      await picture('2-question');
      await press(page, 'Skip the whole test');
      await heading(page, 'The app follows the level you chose');
      await picture('3-skipped');

      await page.goBack();
      // Walks back to the choice of language, picks Cantonese there, and then comes forward
      // through the same steps.
      await pressThrough(page, 'Back', ['mic', 'goal', 'level']);
      await page.getByRole('radio', { name: /廣東話/ }).click();
      await pressThrough(page, 'Continue', ['target', 'level', 'goal']);
      await press(page, 'Later');
      // Another language means another test, which starts at its first item.
      await seeItem(1);
      await skip();
      await page.reload();
      // The offer to take the test after all must outlast a reload.
      await press(page, 'Actually, take the test now');
      await answerFirst();
      if (level === 1) await pickWord(page, 2, 2);
      else await press(page, 'Start with the foundations');
      await press(page, 'See my path');
      await page.waitForURL('**/today');
    });
    const languagesOf = (line: string) => sentTo(school, line).map(({ headers }) => headers['x-target-language']);
    // One answer was sent in English before the skip. In Cantonese level 1 answers both picks,
    // while the higher levels stop after one sentence by taking the offer.
    expect(languagesOf(ANSWERS)).toEqual(level === 1 ? ['en', 'yue', 'yue'] : ['en', 'yue']);
    // Cantonese asks for its form twice: once before the skip and once after the reload.
    expect(languagesOf(FORM)).toEqual(['en', 'yue', 'yue']);
    expect(sentTo(school, 'POST /v1/placement/skip').map(({ json }) => json)).toEqual([
      { reason: 'later' },
      { reason: 'later' },
    ]);
  },
);

it.each([
  [2, ['read']],
  [3, ['read', 'answer']],
])('measures every skill at level %i after a declined early exit and a lost take', async (level, spoken) => {
  const choices = ['Red', 'Seven'].map((text) => ({ id: text, text }));
  const item = { id: 'r1', passage: 'The door is red.', stem: 'Which is a colour?', options: choices };
  const prompt = {
    id: 'w',
    prompt: 'Who are you?',
    hint: 'Your name',
    min_sentences: 2,
    max_sentences: 3,
    max_chars: 40,
  };
  // The spoken parts come first and depend on the level: level 2 has four parts in all, level 3
  // has five.
  const path = { parts: [...spoken, 'listen', 'reading', 'writing'], item, prompt };
  const outcome = {
    track: 'foundation',
    stage: 'first',
    cefr: { listening: 'A1', speaking: 'Pre-A1', reading: 'A2', writing: null },
    priorities: ['L.numbers'],
    path: {
      stage: { id: 'first', title: 'First steps', cefr_from: 'Pre-A1', cefr_to: 'A1' },
      priorities: [{ id: 'L.numbers', domain: 'listening', title: 'Hearing numbers' }],
    },
  };
  Object.assign(test, { level, sentences: ['I like tea.', 'She has a dog.'], path, outcome });
  // The first sentence brings the offer to stop, which is declined; the second is lost twice, so
  // that the learner gets to see the failure.
  test.replies.set('s1', [TOO_HARD]).set('s2', [LOST, LOST]);
  Object.assign(school.answers, {
    'GET /v1/config': { json: { version: '1', config: { path: { access: 'all' } } } },
    'GET /v1/path/access': { json: { enabled: true } },
  });
  await travel(`placement-exit-${level}`, options, async ({ page, open, picture }) => {
    await arriveAtMic(page, level);
    await open();
    await press(page, 'Allow microphone');
    await readAloud(page, 'I like tea.');
    await press(page, 'I was just nervous, let me continue');
    await readAloud(page, 'She has a dog.');
    if (level === 3) await answerAloud(page, 1);
    await see(page, 'The server is busy');
    // While a take is still lost, no result may be asked for, as it would be worked out without
    // that take.
    expect(sentTo(school, RESULT)).toEqual([]);
    await press(page, 'Try again');
    // The part after the spoken ones: 2/4 at level 2 and 3/5 at level 3.
    await see(page, `Part ${spoken.length + 1}/${path.parts.length}`);
    await pickWord(page, 1, 1);
    await page.getByRole('radio', { name: 'Red' }).click();
    await picture('2-reading');
    await press(page, 'Finish reading');
    // The space at the end must be cut off before sending. One sentence is enough to submit,
    // although the prompt names a minimum of two.
    await page.getByRole('textbox', { name: 'Your writing' }).fill('I am Lan. ');
    await picture('3-writing');
    await press(page, 'Submit writing');
    await see(page, 'First steps · Pre-A1 → A1');
    await picture('4-result');
    await press(page, 'See my path');
    await heading(page, /^Foundations/);
    await page.goBack();
    await see(page, 'First steps · Pre-A1 → A1');
    await page.goBack();
    await press(page, 'Allow microphone');
    // Passing the microphone step again shows the finished result and starts no second test, so a
    // single request for the form is expected below.
    await see(page, 'First steps · Pre-A1 → A1');
  });
  expect(sentTo(school, FORM).map(({ query }) => query)).toEqual([{ self_report: String(level), skills: '4' }]);
  expect(sentTo(school, 'POST /v1/placement/writing')[0]?.json).toEqual({ prompt_id: 'w', text: 'I am Lan.' });
});

it('waits for its first configuration before it chooses the test', async () => {
  Object.assign(school.answers, {
    'GET /v1/config': { json: { version: '1', config: { path: { access: 'all' } } } },
    'GET /v1/path/access': { json: { enabled: true } },
  });
  await travel('placement-cold', options, async ({ page, open }) => {
    await arriveAtMic(page, 2);
    // Starts watching before the page opens. The pattern also accepts the first sentence, so an
    // app that does not wait still gets its configuration, and the journey fails at the query
    // below instead of hanging.
    const waiting = see(page, /Getting the test ready|I like tea/);
    await page.route('**/v1/config', (route) => waiting.then(() => route.continue()));
    await open('/placement');
    await see(page, 'I like tea.');
  });
  // The request for four skills shows that the form was asked for after the configuration had come
  // in.
  expect(sentTo(school, FORM).map(({ query }) => query)).toEqual([{ self_report: '2', skills: '4' }]);
});

it.each([0, ...LEVELS] as const)(
  'shows how far a learner of level %i has come, and moves them up after a retake',
  async (level) => {
    const { answers } = school;
    // Two earlier runs that differ in speaking, from Pre-A1 to A1, give the history its "Up to
    // A1".
    const run = (id: string, speaking: string) => ({
      id,
      at: '2026-10-12T03:00:00Z',
      kind: 'retake',
      listening: 'A2',
      speaking,
    });
    const higher = { change: 'higher', previous: { listening: 'A2', speaking: 'A1', level: 1, at: null } };
    Object.assign(answers, {
      'GET /v1/enrollments': { json: { items: [{ ...enrolment('en'), self_report: level }], available: [] } },
      'GET /v1/placement/history': { json: { items: [run('b', 'A1'), run('a', 'Pre-A1')] } },
    });
    // The outcome is higher but not yet applied, which leaves the move to the learner.
    Object.assign(test, { level, outcome: { ...higher, applied: false } });
    await travel(`placement-retake-${level}`, options, async ({ page, open, picture }) => {
      await comeBack(page);
      await giveVoice(page);
      await open('/assessment/history');
      await see(page, 'Up to A1');
      await picture('1-history');
      await press(page, 'Take the test again');
      await takeTest(page, level);
      await heading(page, "You've improved");
      await picture('2-result');
      // The double click must still send a single request to apply, as the last expectation
      // checks.
      await page.getByRole('button', { name: 'Move up' }).dblclick();
      await see(page, "You've moved up to the new level.");
      await press(page, 'Back to Today');
      await page.waitForURL('**/today');
    });
    // No path access is switched on in this test, so the query holds the level without a number of
    // skills.
    expect([answered(), sentTo(school, FORM)[0]?.query]).toEqual([ITEMS[level], { self_report: `${level}` }]);
    expect(sentTo(school, 'POST /v1/placement/apply').map(({ json }) => json)).toEqual([{ run_id: 'run' }]);
  },
);
