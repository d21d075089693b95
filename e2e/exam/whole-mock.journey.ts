/*
 * Takes a learner through all four sections of a mock against an exam hall that the test controls,
 * and closes the page once in each. After every return it checks what came back on the screen and,
 * where a section has a clock, that the clock still follows the hall's deadline. What was handed
 * in is compared at the very end, once the app has left the attempt.
 */
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { ATTEMPT, clockOf, type ExamHall, openExamHall, talk } from './exam-hall';

/**
 * Kept outside the test so that the hook can close the hall's server even when the journey fails
 * halfway.
 */
let hall: ExamHall;
afterEach(() => hall.school.close());

/**
 * The blank line and the space at the end matter: the text is compared exactly, after the return
 * and after handing in, so a draft that is trimmed on the way fails.
 */
const LETTER = 'Dear Mai,\n\ncome and see the bees. ';
const ESSAY = 'Cities should keep bees because';

it('loses nothing of a mock whose page is closed in the middle of each section', async () => {
  hall = await openExamHall({ skills: ['listening', 'reading', 'writing', 'speaking'] });
  await travel('exam-mock', { ...hall.school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    /** Without a connection as it closes, so that only the device knows the newest work. */
    const closeAndOpen = async () => {
      // The other address takes the app off the page but has the same origin, so what is in
      // localStorage stays. The hall has to be back before the attempt is opened again, or the app
      // would have nobody to ask.
      hall.isGone = true;
      await open('/metadata.json');
      hall.isGone = false;
      await open(ATTEMPT);
    };
    const expectTrueClock = async (skill: 'listening' | 'reading' | 'writing') => {
      // Seconds until the hall's deadline. A missing deadline counts as 0, which gives a huge
      // negative number that no running clock can match.
      const left = () => ((hall.section(skill).deadline ?? 0) - Date.now()) / 1000;
      // Just drawn: a busy machine may show an old value for a while.
      const before = left();
      const old = await page.getByRole('timer').innerText();
      await page.getByRole('timer').filter({ hasNotText: old }).waitFor();
      // The order counts: the clock is read between the two looks at the deadline. With 100
      // seconds left before and 98 after, it may show from 96 to 102.
      const [shown, after] = [await clockOf(page), left()];
      expect(shown).toBeLessThanOrEqual(before + 2);
      expect(shown).toBeGreaterThanOrEqual(after - 2);
    };
    const field = (n: number) => page.getByRole('textbox', { name: `Question ${n}` });
    const editor = page.getByRole('textbox', { name: 'Your writing' });
    // Turns each request path into the digit of its line, so "/lines/p1/0" gives "0"; other paths
    // give an empty list, which flatMap drops.
    const linesAskedFor = () => hall.school.requests.flatMap(({ path }) => /\/lines\/p1\/(\d)/.exec(path)?.[1] ?? []);
    hall.hasLongLine = true;
    await comeBack(page);
    await open(ATTEMPT);

    await field(1).fill(' nine ');
    await press(page, 'Start listening');
    await page.locator('[role=progressbar][aria-valuenow="33"]').waitFor();
    await closeAndOpen();
    await page.getByText('Paused partway').waitFor();
    // The draft keeps the spaces as typed. They are gone only from the answer that is handed in,
    // "nine".
    expect(await field(1).inputValue()).toBe(' nine ');
    await expectTrueClock('listening');
    await picture('1-listening');
    hall.school.reset();
    hall.hasLongLine = false;
    await press(page, 'Continue listening');
    await page.getByText('Audio finished').waitFor();
    // Listening goes on from where it paused, so the first line must not be fetched a second time.
    expect(linesAskedFor()).not.toContain('0');
    await press(page, 'Submit this section');
    await page.getByRole('dialog').getByRole('button', { name: 'Submit this section' }).click();

    await heading(page, 'Bees in the city');
    await press(page, 'Go to question 1');
    await field(1).fill('roofs');
    await press(page, 'Go to question 2');
    await page.getByRole('radio', { name: 'more food' }).click();
    await page.getByRole('button', { name: 'Flag question 2' }).click();
    await picture('2-reading-question');
    await closeAndOpen();
    await page.getByText('1·roofs').first().waitFor();
    await expectTrueClock('reading');
    await picture('3-reading-passage');
    await press(page, 'See all 2 questions');
    await page.getByRole('button', { name: 'Question 2, flagged' }).waitFor();
    await picture('4-reading-review');
    await press(page, 'Submit this section');

    await editor.fill(LETTER);
    await picture('5-writing');
    await page.getByRole('tab', { name: 'Task 2' }).click();
    await editor.pressSequentially(ESSAY);
    await closeAndOpen();
    // The return leads to Task 1 although Task 2 was open. The essay, typed until just before the
    // page closed, is checked among the answers handed in.
    expect(await editor.inputValue()).toBe(LETTER);
    await expectTrueClock('writing');
    await press(page, 'Submit for grading');

    await talk(page);
    await page.getByText('Take 1.').waitFor();
    await picture('6-speaking');
    await press(page, 'Next question');
    await page.getByRole('button', { name: 'Record your answer' }).waitFor();
    // Nothing of it leaves the device. Of what has left, the app would wait to see whether it arrives.
    await page.route('**/speaking', (route) => route.abort());
    await talk(page);
    await page.getByText('Connection lost').waitFor();
    // A route outlives a change of page, so it has to go before the return, or the kept take would
    // be aborted again.
    await page.unroute('**/speaking');
    await closeAndOpen();
    await page.getByText('Take 2.').waitFor();
    await picture('7-sent-on-return');
    await press(page, 'Done, grade it');

    await page.waitForURL((url) => url.pathname !== '/exam/attempt');
    expect(hall.status).toBe('finished');
    expect(hall.section('listening').handedIn).toEqual({ 1: 'nine' });
    expect(hall.section('reading').handedIn).toEqual({ 1: 'roofs', 2: 'A' });
    expect(hall.section('writing').handedIn).toEqual({ t1: LETTER, t2: ESSAY });
    // One entry for each question also shows that the second take, sent again after the failure,
    // was not counted twice.
    expect(hall.takes.map(({ questionId }) => questionId)).toEqual(['q1', 'q2']);
    expect(hall.takes[1]?.bytes).toBeGreaterThan(32_000);
    expect(await page.evaluate(() => Object.keys(localStorage).filter((key) => key.includes('exam.draft.')))).toEqual(
      [],
    );
  });
}, 180_000);
