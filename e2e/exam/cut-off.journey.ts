/*
 * Cuts an exam off in several ways, by a vanished gateway, a lost reply, a wrong clock and an
 * expired sign-in, and checks that no answer is lost or counted twice. Each test opens its own
 * exam hall, whose switches cause the trouble and whose sections record what really arrived. The
 * switches act on the requests that come after them, so where they stand among the steps matters.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { signedIn } from '../harness/school';
import { ATTEMPT, clockOf, type ExamHall, endSoon, openExamHall, talk } from './exam-hall';

/**
 * Assigned at the start of each test, since the hook below closes whichever hall was opened last.
 */
let hall: ExamHall;
afterEach(() => hall.school.close());

const editorOf = (page: Page) => page.getByRole('textbox', { name: 'Your writing' });

async function answerFirstQuestion(page: Page, text: string) {
  await press(page, 'Go to question 1');
  await page.getByRole('textbox', { name: 'Question 1' }).fill(text);
}

it.each([
  ['by itself', false],
  ['when the page is opened again', true],
])('hands in what was answered in time %s, when the gateway was gone while time ran out', async (_, isReopened) => {
  hall = await openExamHall({ skills: ['reading', 'writing'] });
  await travel('exam-gone', hall.school.journey, async ({ page, open, picture }) => {
    await comeBack(page);
    await open(ATTEMPT);
    // Stops drafts and submissions in the browser, while the attempt itself can still be fetched,
    // which endSoon waits for.
    await page.route('**/sections/**', (route) => route.abort());
    await answerFirstQuestion(page, 'roofs');
    await endSoon(hall, page, 'reading');
    // Only after endSoon: a hall that is gone drops the request, and the wait for its response
    // would not end.
    hall.isGone = true;

    await page.getByText('Time is up').waitFor();
    await page.getByText('has not been handed in yet').waitFor();
    expect(await page.getByRole('button', { name: 'Question 2, unanswered' }).isDisabled()).toBe(true);
    await picture('time-up');
    // The hall never got a draft, so the answer handed in later can only come from the browser.
    expect(hall.section('reading').draft).toBeNull();

    // Leaves the attempt while the gateway is still gone, so that the handing in has to be done by
    // a freshly loaded page.
    if (isReopened) await open('/metadata.json');
    await page.unrouteAll();
    hall.isGone = false;
    if (isReopened) await open(ATTEMPT);
    await editorOf(page).waitFor();
    expect(hall.section('reading').handedIn).toEqual({ 1: 'roofs' });
  });
});

it('goes on from answers and takes that were accepted although no reply came', async () => {
  hall = await openExamHall({ skills: ['reading', 'speaking'] });
  await travel('exam-lost-reply', { ...hall.school.journey, sound: 'sentence.wav' }, async ({ page, open }) => {
    await comeBack(page);
    await open(ATTEMPT);
    await answerFirstQuestion(page, 'roofs');
    await press(page, 'See all 2 questions');
    // Works once. The hall closes the section and loses the reply; sending the answers again would
    // be refused with 409, and the app must still go on to the next section.
    hall.losesAnswerTo = '/answers';
    await press(page, 'Submit this section');

    await heading(page, 'Speaking test');
    hall.losesAnswerTo = '/speaking';
    await talk(page);
    await press(page, 'Next question');
    await page.getByText('What do you like about it?').waitFor();
    expect(await page.getByText('Connection lost').count()).toBe(0);
    expect(hall.section('reading').handedIn).toEqual({ 1: 'roofs' });
    // A take sent twice would be counted twice, because the speaking section is still open.
    expect(hall.takes).toHaveLength(1);
  });
});

it('goes by the gateway’s time on a phone that is an hour ahead, and sends the last words at the end', async () => {
  hall = await openExamHall({ skills: ['writing', 'reading'] });
  await travel('exam-wrong-clock', hall.school.journey, async ({ page, open }) => {
    await comeBack(page);
    // Only pages loaded from here on get the wrong clock. The test itself keeps the true time.
    await page.addInitScript(() => {
      const TrueDate = Date;
      const now = () => TrueDate.now() + 3_600_000;
      globalThis.Date = new Proxy(TrueDate, {
        // Only a date made without a value is moved; a given time stays as it is.
        construct: (_, given: [] | [number]) => new TrueDate(...((given.length > 0 ? given : [now()]) as [number])),
        get: (_, name) => (name === 'now' ? now : Reflect.get(TrueDate, name)),
      });
    });
    await open(ATTEMPT);
    await editorOf(page).fill('Last words.');
    const writing = hall.section('writing');
    const shown = await clockOf(page);
    // By the phone's clock the 600 seconds would have ended 3000 seconds ago. Two seconds are
    // allowed for rounding and delay.
    expect(shown).toBeGreaterThanOrEqual(((writing.deadline ?? 0) - Date.now()) / 1000 - 2);

    await endSoon(hall, page, 'writing');
    await heading(page, 'Bees in the city');
    // The untouched second task is sent as an empty text, as the hall closes the section only once
    // it has both.
    expect(writing.handedIn).toEqual({ t1: 'Last words.', t2: '' });
    // A busy machine may be late, but nothing makes it early.
    expect((writing.deadline ?? 0) - writing.handedInAt).toBeLessThanOrEqual(2000);
  });
});

it.each([
  ['its writer', 'u', 'An essay that only this phone knows.'],
  ['nobody else', 'another', ''],
])('keeps an essay over an expired sign-in for %s', async (_, account, essay) => {
  hall = await openExamHall({ skills: ['writing'], kind: 'diagnostic' });
  const onboarding = { l1: 'vi', goal: 'work', target: 'en', self_report: 1 };
  hall.school.answers['POST /v1/auth/verify'] = signedIn({ id: account, onboarded: true, onboarding });
  await travel('exam-expired', hall.school.journey, async ({ page, open }) => {
    await comeBack(page);
    await open(ATTEMPT);
    await editorOf(page).waitFor();
    // Before the essay is typed, so that the hall answers its draft with 401 and the text stays on
    // the phone.
    hall.isTokenKnown = false;
    await editorOf(page).fill('An essay that only this phone knows.');
    await page.getByRole('button', { name: 'Get started' }).click({ timeout: 30_000 });

    hall.isTokenKnown = true;
    await page.getByRole('textbox', { name: 'Email' }).fill('a@example.org');
    await press(page, 'Send code');
    await page.getByRole('textbox', { name: /6/ }).fill('111111');
    await press(page, 'Confirm');
    await page.waitForURL((url) => !['/', '/otp'].includes(url.pathname));
    await open(ATTEMPT);
    // Another account must find the editor empty. For the writer, ten of the 600 seconds are
    // spent, which leaves 590 and one to spare.
    expect(await editorOf(page).inputValue()).toBe(essay);
    // The draft left for the gateway ten seconds after the first keystroke, and those seconds are spent.
    if (essay) expect(await clockOf(page)).toBeLessThanOrEqual(591);
  });
});
