/*
 * Signs learners in through the real screens and checks which account, language and screen they
 * end up with. The gateway is opened afresh for each test, and its answers decide who signs in and
 * how slowly. `signIn` stops at the press on the confirm button, so each test has to wait for the
 * outcome itself. The language is judged by the header of the content request that follows a
 * reload.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { enrolled, openSchool, refusal, type School, signedIn } from '../harness/school';
import { textsIn } from '../harness/texts';

const t = textsIn('en-US');

let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const welcome = (page: Page) => heading(page, t('welcome.headline'));

/** From the welcome screen to the press on "Confirm". */
async function signIn(page: Page, user: object, delayMs = 0) {
  // Set anew on each call, so one test can sign in two accounts in turn. The delay holds the
  // answer back while the test does something else.
  school.answers['POST /v1/auth/verify'] = { ...signedIn(user), delayMs };
  await page.getByRole('link', { name: t('welcome.haveAccount') }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill('a@example.org');
  await press(page, t('auth.sendCode'));
  await page.getByRole('textbox', { name: /Verification code/ }).fill('123456');
  await press(page, t('auth.confirm'));
}

async function expectLessonsIn(page: Page, target: string) {
  await page.getByRole('tab', { name: t('tabs.today') }).waitFor();
  // The wait starts before the reload, as the request could otherwise be gone before anyone
  // listens. It is awaited only afterwards.
  const asked = page.waitForRequest('**/v1/content');
  await page.reload();
  expect((await asked).headers()['x-target-language']).toBe(target);
}

it('opens the app of an account that signs in after a new one has gone back from the first step', async () => {
  await travel('other-account', school.journey, async ({ page, open }) => {
    await open();
    await signIn(page, { id: 'new', onboarded: false });
    await heading(page, t('l1Pick.title'));
    await press(page, t('common.back'));
    school.answers['GET /v1/enrollments'] = enrolled('yue');
    await signIn(page, { id: 'old', onboarded: true });
    await expectLessonsIn(page, 'yue');
    // A gateway would have to allow this header by name, or no browser could reach it.
    expect(school.requests.map(({ headers }) => headers['cache-control'])).not.toContain('no-store');
  });
});

it('neither guesses a language nor starts the onboarding while the gateway doesn’t tell the account’s', async () => {
  const { answers, journey } = school;
  await travel('languages-unknown', journey, async ({ page, open, picture }) => {
    answers['GET /v1/enrollments'] = refusal(500, 'server_error');
    await open();
    await signIn(page, { onboarded: true });
    await page.getByText(t('me.deleteFailed.other')).waitFor();
    await picture('1-failed');
    // The first failure was an answer with an error; this one is a connection that breaks off.
    // Opening `/l1` by address must end in the notice as well.
    answers['GET /v1/enrollments'] = { drop: true };
    await open('/l1');
    await page.getByText(t('targetPick.loadFailed')).waitFor();
    answers['GET /v1/enrollments'] = enrolled('yue');
    // One press on retry is enough once the gateway answers: the account is still signed in.
    await press(page, t('common.retry'));
    await expectLessonsIn(page, 'yue');
  });
});

it('leaves the first tab alone until another account signs in at a second', async () => {
  await travel('second-tab', school.journey, async ({ page, open }) => {
    const stored = () => page.evaluate(() => Object.keys(localStorage));
    await comeBack(page);
    await open();
    await page.getByRole('tab', { name: t('tabs.today') }).waitFor();
    await page.evaluate(() => localStorage.setItem('app\\exam.draft.a\\1', 'My essay'));

    // A page in the same context shares `localStorage` with the first but starts with a
    // `sessionStorage` of its own.
    const second = await page.context().newPage();
    await second.goto(page.url());
    await welcome(second);
    expect(await stored()).toContain('app\\exam.draft.a\\1');
    await expectLessonsIn(page, 'en');

    await signIn(second, { id: 'other', onboarded: false });
    await heading(second, t('l1Pick.title'));
    // Nothing was pressed in the first tab. It has to notice the other account by itself, and the
    // essay of the earlier learner goes with it.
    await welcome(page);
    expect(await stored()).not.toContain('app\\exam.draft.a\\1');
    await second.reload();
    await heading(second, t('l1Pick.title'));
  });
});

it('signs nobody in who has gone back while the code was checked', async () => {
  await travel('given-up', school.journey, async ({ page, open }) => {
    await open();
    // Listens before the code is sent. The answer takes 3000 ms, which leaves time to go back.
    const checked = page.waitForResponse('**/v1/auth/verify');
    await signIn(page, { onboarded: false }, 3000);
    await press(page, t('common.back'));
    // Waits for the whole late answer. Without this the check below could pass simply because the
    // answer hadn't come yet.
    await (await checked).finished();
    await press(page, t('welcome.start'));
    await heading(page, t('auth.title'));
  });
});

it('lets a learner in where the browser refuses site data', async () => {
  await travel('no-site-data', school.journey, async ({ page, open }) => {
    // Runs before the page's own scripts, so it must be set up before `open`. Merely touching
    // either store throws, not just reading a key.
    await page.addInitScript(() => {
      for (const store of ['localStorage', 'sessionStorage']) {
        Object.defineProperty(window, store, {
          get() {
            throw new Error('Access is denied');
          },
        });
      }
    });
    await open();
    await signIn(page, { onboarded: true });
    await page.getByRole('tab', { name: t('tabs.today') }).waitFor();
  });
});
