/*
 * Plays the screens about the size of a vocabulary: the tiers with their words, the size test, and
 * the move to the next tier. The first journey runs on sample data, the other two against a school
 * that starts with the progress of tier 0. Their answers are replaced on the way, so that the same
 * button first fails and then works. What was posted is checked after travel has returned, from
 * the requests the school recorded.
 */
import { join } from 'node:path';
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { previewPath } from '../harness/path-preview';
import { openSchool, refusal, type School } from '../harness/school';

/**
 * Only tier 0 is ready to move up, so progress(1) describes a learner for whom the move is done.
 * The tiers get the ids V0 and V1 from their index.
 */
const progress = (tier: number) => ({
  json: {
    tier,
    unit: 'word',
    tiers: [250, 720].map((words, index) => ({ id: `V${index}`, words, learned: 0 })),
    learned: 0,
    due_today: 3,
    size_est: null,
    tier_up_ready: tier === 0,
  },
});
/**
 * The gateway's view of the move: standing(0) offers tier 1, and standing(1) says that the learner
 * is already there.
 */
const standing = (tier: number) => ({
  json: { tier, next: tier + 1, ready: true, provisional: true, size: null, listening: null, used: null },
});

let school: School;
beforeEach(async () => {
  school = await openSchool();
  school.answers['GET /v1/vocab/progress'] = progress(0);
});
afterEach(() => school.close());

/**
 * The method matters because the tier-up path is both read and posted to; counting the reads would
 * spoil the check for a single move.
 */
const sent = (path: string) => school.requests.filter((request) => request.method === 'POST' && request.path === path);

it('shows tiers and their words on sample data, and moves up', async () => {
  await travel('vocab-progress', {}, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/vocab/progress');
    await page.getByText('46 / 327').waitFor();
    await picture('1-tiers');
    await press(page, 'Open the word list of tier Survival');
    await heading(page, '1 · Survival');
    await page.getByRole('tab', { name: 'Relearn' }).click();
    await page.getByText('forgot 2 times').first().waitFor();
    await picture('2-words');
    await press(page, 'Back');

    await press(page, 'View');
    await heading(page, "You're ready for Spoken core");
    await picture('3-tier-up');
    await page.getByRole('button', { name: 'Start Spoken core' }).dblclick();
    // The text may also stand in a hidden part of the page, and first() alone could pick that one
    // and wait in vain.
    await page.getByText('0 / 282').filter({ visible: true }).first().waitFor();

    await previewPath(page);
    await open('/vocab/progress');
    await page.getByText('612 / 706 words · 86%').waitFor();
    await picture('4-branches');
  });
});

it('takes the size test by ear, through a silent word and a failing gateway', async () => {
  const { answers } = school;
  const items = ['one', 'silent', 'two', 'three'].map((text) => ({ id: text, text, choices: ['tea', 'milk'] }));
  answers['POST /v1/vocab/size-test/start'] = { json: { test_id: 't', items, meanings: { tea: 'a hot drink' } } };
  answers['POST /v1/vocab/size-test/answer'] = refusal(504, 'server_error');
  answers['POST /v1/vocab/size-test/finish'] = { json: { size_est: 1200, tier_suggested: 1 } };

  await travel('size-test', school.journey, async ({ page, open, picture }) => {
    // While this is true no word gets a recording, so the test can't start at all. Once it is
    // cleared only 'silent' goes without. The route reads it anew for each request, which lets the
    // test change it midway.
    let isMute = true;
    // This browser has no voice of its own: a word without a recording stays silent.
    await page.route('**/v1/tts', (route) => {
      const isHeard = !isMute && route.request().postDataJSON().text !== 'silent';
      return route.fulfill({ json: { audio_url: isHeard ? 'http://gateway.test/word.wav' : null } });
    });
    // The recordings share one address and one sound file; which word is heard makes no difference
    // here.
    await page.route('**/word.wav', (route) => route.fulfill({ path: join(__dirname, '..', 'sounds', 'noise.wav') }));
    await page.addInitScript(() => {
      // Reports an error instead of speaking. The timer delays the event until speak has returned,
      // so listeners added right after the call still receive it.
      speechSynthesis.speak = (utterance) => void setTimeout(() => utterance.dispatchEvent(new Event('error')));
    });
    await comeBack(page);
    await open('/vocab/size-test');
    await page.getByText('The words could not be played.').waitFor();
    isMute = false;
    await press(page, 'Try again');

    await page.getByText('word 1/4').waitFor();
    await press(page, 'I know it');
    await picture('1-meanings');
    await press(page, 'a hot drink');
    // The count goes from word 1 straight to 3: word 2 is 'silent', which is left out because it
    // can't be heard.
    await page.getByText('word 3/4').waitFor();
    await page.getByText('it was left out').waitFor();
    // The double click may answer word 3 only; if it counted twice, word 4 would be answered as
    // well.
    await page.getByRole('button', { name: "I don't know it" }).dblclick();
    await page.getByText('word 4/4').waitFor();
    await press(page, 'I know it');
    // Takes back the answer just given, which is why 'three' is expected as not known below.
    await press(page, "Wrong button, I don't actually know it");

    await page.getByText('Could not submit.').waitFor();
    answers['POST /v1/vocab/size-test/answer'] = { status: 204 };
    await press(page, 'Try again');
    await heading(page, 'About 1,200 words');
    // Tiers count from 0 in the data and from 1 on the screen, so the suggested tier 1 reads as 2.
    await page.getByText('Suggested tier: 2 · Spoken core').waitFor();
    await picture('2-result');

    answers['POST /v1/vocab/size-test/start'] = { json: { test_id: 'gone', items: items.slice(0, 1) } };
    // The finish of this one-word test can't succeed, so trying again has to start a new test
    // instead of asking for the same score once more.
    answers['POST /v1/vocab/size-test/finish'] = refusal(404, 'not_found');
    await open('/vocab/size-test');
    await press(page, "I don't know it");
    await page.getByText("This test can't be scored.").waitFor();
    await press(page, 'Try again');
    await page.getByText('word 1/1').waitFor();
  });
  // 'silent' has no entry, as the learner was never asked about it.
  const given = [
    { id: 'one', known: true, choice: 'tea' },
    { id: 'two', known: false },
    { id: 'three', known: false },
  ];
  const batch = { test_id: 't', answers: given };
  // The first batch was refused and the second is its repetition, so they have to be equal. The
  // third belongs to the test that could not be scored.
  expect(sent('/v1/vocab/size-test/answer').map(({ json }) => json)).toMatchObject([batch, batch, { test_id: 'gone' }]);
});

it('moves up once when the answer is lost, and offers no review without cards', async () => {
  const { answers } = school;
  answers['GET /v1/vocab/tier-up'] = standing(0);
  answers['POST /v1/vocab/tier-up'] = refusal(504, 'server_error');
  answers['GET /v1/vocab/today'] = {
    json: { set_id: null, new_words: [], reviews_due: 0, review_words: [], paused: null, tier: 0 },
  };

  await travel('tier-up', school.journey, async ({ page, open }) => {
    await comeBack(page);
    await open('/vocab/tier-up');
    await heading(page, "You're ready for Spoken core");
    // The move is answered with a 504, and now the question whether it went through fails too. The
    // app can't know the outcome and has to say so.
    answers['GET /v1/vocab/tier-up'] = refusal(500, 'server_error');
    await press(page, 'Start Spoken core');
    await page.getByText("Couldn't move up a tier.").waitFor();

    // The move did go through and only its answer was lost. The next press has to learn this by
    // reading the standing: posting again would give the 504 once more, and the check at the end
    // allows a single post.
    answers['GET /v1/vocab/tier-up'] = standing(1);
    answers['GET /v1/vocab/progress'] = progress(1);
    await press(page, 'Start Spoken core');
    await page.getByRole('button', { name: 'Test my vocabulary' }).waitFor();
    // The progress speaks of 3 cards due, but today's lesson holds no words to review, so such a
    // button would lead to nothing. count() does not wait, hence the wait for another button of
    // the screen before it.
    expect(await page.getByRole('button', { name: 'Review 3 cards' }).count()).toBe(0);
  });
  expect(sent('/v1/vocab/tier-up')).toHaveLength(1);
});
