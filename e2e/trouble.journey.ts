/*
 * Plays what a learner goes through when the gateway closes, a session ends or a screen throws.
 * The tests share a school that is opened before a test and closed after it, and they change its
 * answers while the page is running. An answer therefore has to be in place before the step that
 * makes the app ask for it. The two journeys with a crash break a function of the browser itself,
 * and then look at the way out that the app offers.
 */
import type { Route } from 'playwright-core';
import { travel } from './harness/journey';
import { comeBack, heading, holdToSpeak, press } from './harness/learner';
import { lessons, openSchool, refusal, type School, signedIn } from './harness/school';
import { textsIn } from './harness/texts';

let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const SENTENCE = 'The gate by the door.';
const ASSESSMENT = {
  assessment_id: 'a1',
  pronounce: { engine_version: '1', sentence: { accuracy: 71 }, words: [{ word: 'gate', accuracy: 30 }] },
};

it('has the learner say again what the maintenance notice cut off, and ends a session wherever the learner is', async () => {
  const { answers, journey } = school;
  answers['GET /v1/content'] = lessons({ id: 's1', text: SENTENCE });
  answers['POST /v1/lab/assessments'] = { json: ASSESSMENT };
  await travel('closed', { ...journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/lab/record');
    await page.getByText(SENTENCE).waitFor();

    // The gateway closes while the learner is speaking.
    answers['GET /v1/content'] = refusal(503, 'maintenance');
    // Holds back the next content request: the promise resolves with the route, and the request
    // goes on only at continue() below. It is registered before the reload that sends the request,
    // and times: 1 leaves later requests alone. This lets the learner start speaking before the
    // refusal arrives.
    const asked = new Promise<Route>((resolve) => void page.route('**/v1/content*', resolve, { times: 1 }));
    await page.reload();
    await page.getByRole('button', { name: 'Hold to speak' }).hover();
    await page.mouse.down();
    await page.getByText('Release when you finish').waitFor();
    // Raised before the held request goes on, so that the configuration already tells of the
    // maintenance when the 503 comes in.
    answers['GET /v1/config'] = { json: { version: '1', config: { flags: { maintenance: true } } } };
    await (await asked).continue();
    await heading(page, 'Voralin is being updated');
    // The mouse button stays down for two more seconds under the notice, so the release comes long
    // after the recording was interrupted.
    await page.waitForTimeout(2000);
    await page.mouse.up();
    // The first Tab has to land on the button of the notice, not on something of the screen it
    // replaced.
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => document.activeElement?.textContent)).toBe('Try again');
    await picture('1-maintenance');
    // Only the configuration changes here; the entry for content is still the refusal set above.
    answers['GET /v1/config'] = { json: { version: '2', config: {} } };
    await page.getByRole('button', { name: 'Try again' }).click();
    await page.getByText('The recording was cut short. You can say it again.').waitFor();
    await holdToSpeak(page, 'Hold to speak', 'Release when you finish', 2000);
    await heading(page, 'Result for this sentence');

    // A 401 to a single request, here a report sent from within a result, has to end the session
    // and lead back to the welcome screen.
    answers['POST /v1/reports'] = { status: 401 };
    await page.getByRole('button', { name: /^Word gate/ }).click();
    await page.getByRole('link', { name: 'Wrong score?' }).click();
    await press(page, 'Send report');
    await page.getByRole('button', { name: 'Get started' }).waitFor();
  });
});

it('waits for the gateway, and gets out of a screen that breaks', async () => {
  const { answers, journey } = school;
  // Matches the browser's message for a refused request and the exception thrown below, both of
  // which this journey provokes.
  const expectedErrors = /Failed to load resource|broken/;
  const t = textsIn('vi-VN');
  await travel('trouble', { ...journey, language: 'vi-VN', expectedErrors }, async ({ page, open, picture }) => {
    await open();
    await press(page, t('welcome.start'));
    answers['POST /v1/auth/code'] = refusal(503, 'maintenance');
    answers['GET /v1/config'] = { json: { version: '1', config: { flags: { maintenance: true } } } };
    await page.getByRole('textbox', { name: 'Email' }).fill('a@example.org');
    await press(page, t('auth.sendCode'));
    await heading(page, t('gate.maintenance.title'));
    await picture('1-maintenance');
    answers['POST /v1/auth/code'] = { status: 204 };
    answers['GET /v1/config'] = { json: { version: '2', config: {} } };
    await press(page, t('common.retry'));
    // The learner is back at the form and asks for the code again. The email is not typed a second
    // time, so the form has to have kept it.
    await press(page, t('auth.sendCode'));

    answers['POST /v1/auth/verify'] = signedIn({ onboarded: false });
    // The label is a template; its count is filled in by hand to match the six digits typed.
    await page.getByRole('textbox', { name: t('auth.codeLabel').replace('{{count}}', '6') }).fill('111111');
    await press(page, t('auth.confirm'));
    await page.getByText(t('l1Pick.footnote')).waitFor();
    // The choices have to be there before the function is broken, or a late render of this screen
    // could crash in place of the next one.
    await page.getByRole('radio').first().waitFor();
    // Something that the next screen needs is gone from the browser.
    await page.evaluate(() => {
      // mend() keeps the working function in its closure. Both the damage and the cure live in
      // this document only, so a reload would undo the one and lose the other.
      const works = String.prototype.toLocaleUpperCase;
      Object.assign(window, { mend: () => Object.assign(String.prototype, { toLocaleUpperCase: works }) });
      Object.assign(String.prototype, {
        toLocaleUpperCase() {
          throw new Error('broken');
        },
      });
    });
    await press(page, t('common.continue'));
    await heading(page, t('gate.crash.title'));
    await picture('2-crash');
    // The repair has to come before the retry, which would otherwise render the same screen into
    // the same exception.
    await page.evaluate('mend()');
    await press(page, t('common.retry'));
    await heading(page, t('targetPick.title'));
  });
});

it('restarts from the beginning, not at the address that breaks', async () => {
  const expectedErrors = /Failed to load resource|broken/;
  await travel(
    'broken',
    { ...school.journey, colorScheme: 'dark', expectedErrors },
    async ({ page, open, picture }) => {
      await page.addInitScript(() => {
        // The script runs in each document that is loaded, but does its damage only at this
        // address. A document loaded anywhere else has the working function again, whereas trying
        // again in place would keep failing.
        if (location.pathname !== '/target') return;
        sessionStorage.setItem('learn.token', 'token');
        Object.assign(String.prototype, {
          toLocaleUpperCase() {
            throw new Error('broken');
          },
        });
      });
      await open('/target');
      await heading(page, 'Something went wrong');
      await picture('1-crash');
      await press(page, 'Restart the app');
      // The first choice after signing in is expected here, not the later one that /target stands
      // for.
      await heading(page, textsIn('en-US')('l1Pick.title'));
    },
  );
});
