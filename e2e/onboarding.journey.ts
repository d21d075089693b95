/*
 * Follows one browser through several sign-ins against a scripted gateway, to show what the
 * onboarding keeps and what it drops. The script is the answers table: the journey changes an
 * entry just before the step that will ask for it, so the order of assignments and presses
 * matters. It goes from a learner with a mistaken address, through refused codes, a second tab and
 * a late reply, to a lost token and another learner.
 */
import type { Page } from 'playwright-core';
import { travel } from './harness/journey';
import { heading, press } from './harness/learner';
import { enrolment, openSchool, refusal, type School, signedIn } from './harness/school';
import { textsIn } from './harness/texts';

/**
 * Opened anew for each language, because the journey rewrites the answers and would leave them
 * changed for the next run.
 */
let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const ENROLMENT = enrolment('yue');

const storedKeys = (page: Page) => page.evaluate(() => Object.keys(localStorage));
/**
 * What may stay in local storage once a learner's session has ended: the remote configuration,
 * which belongs to no learner.
 */
const ONLY_CONFIG = ['app\\config.remote'];

it.each(['vi-VN', 'en-US'] as const)(
  'goes on where a learner left off, and keeps nothing for the next one on the same phone, in %s',
  async (language) => {
    // This is the same object that the gateway looks into at each request, so an assignment
    // changes the next reply without a restart.
    const { answers, journey } = school;
    const t = textsIn(language);
    await travel(`onboarding-${language}`, { ...journey, language }, async ({ page, open, picture }) => {
      const pressText = (key: string) => press(page, t(key));
      const headingText = (key: string) => heading(page, t(key));
      const askForCode = async (email: string, tab = page) => {
        await tab.getByRole('textbox', { name: 'Email' }).fill(email);
        await press(tab, t('auth.sendCode'));
      };
      const enterCode = async (tab: Page, code: string) => {
        // textsIn returns the raw table text, so the placeholder for the number of digits is
        // filled in by hand.
        await tab.getByRole('textbox', { name: t('auth.codeLabel').replace('{{count}}', '6') }).fill(code);
        await press(tab, t('auth.confirm'));
      };
      const goBack = () => pressText('common.back');
      const chooseCantonese = async () => {
        await headingText('targetPick.title');
        await page.getByRole('radio', { name: /廣東話/ }).click();
      };

      // The id given here replaces the usual "u", which makes this another learner than the one
      // who signs in later.
      answers['POST /v1/auth/verify'] = signedIn({ id: 'wrong', onboarded: false });
      await open();
      await pressText('welcome.start');
      await askForCode('wrong@example.org');
      await enterCode(page, '000000');
      await headingText('l1Pick.title');
      await pressText('common.continue');
      await headingText('targetPick.title');
      await page.getByRole('button', { name: t('targetPick.change') }).click();
      await headingText('l1Pick.title');
      await pressText('common.continue');
      await headingText('targetPick.title');
      // After a reload the way back must still lead through the earlier steps to the welcome.
      await page.reload();
      await goBack();
      await headingText('l1Pick.title');
      await goBack();
      // The code is used up: whoever comes back from the first step goes on without another.
      await pressText('welcome.start');
      await headingText('targetPick.title');
      await goBack();
      await page.getByRole('link', { name: t('welcome.haveAccount') }).click();
      await headingText('auth.emailTitle');

      await askForCode('first@example.org');
      answers['POST /v1/auth/verify'] = refusal(400, 'invalid_code');
      await enterCode(page, '111111');
      await page.getByText(t('auth.error.invalid')).waitFor();
      await picture('1-wrong-code');
      answers['POST /v1/auth/verify'] = refusal(400, 'code_expired');
      // The same code is sent again and only the gateway's answer differs, so the message has to
      // change from invalid to expired.
      await pressText('auth.confirm');
      await page.getByText(t('auth.error.expired')).waitFor();
      answers['POST /v1/auth/verify'] = signedIn({ onboarded: false });
      await enterCode(page, '222222');

      await headingText('l1Pick.title');
      await page.getByRole('radio', { name: /Tiếng Việt/ }).click();
      await pressText('common.continue');
      await chooseCantonese();
      await pressText('common.continue');
      const askedLevel = new RegExp(t('targetPick.names.yue'));
      await heading(page, askedLevel);

      // A browser forgets who is signed in with the tab, but not the answers.
      const second = await page.context().newPage();
      // A new tab of the same context shares local storage but has a session storage of its own.
      // The learner must sign in again there, and then lands on the level step, not on the first
      // one.
      await second.goto(new URL('/', page.url()).href);
      await press(second, t('welcome.start'));
      await askForCode('first@example.org', second);
      await enterCode(second, '333333');
      await heading(second, askedLevel);
      await second.close();

      // What the gateway answers to a step that was left changes nothing.
      const level = page.getByRole('radio', { name: t('selfLevel.level.1.title') });
      // The delay of 900 ms leaves time to go back before the reply comes.
      answers['POST /v1/enrollments'] = { json: ENROLMENT, delayMs: 900 };
      await level.click();
      // The wait starts before the press, so that a quick response cannot be missed.
      const saved = page.waitForResponse((response) => response.request().method() === 'POST');
      await pressText('common.continue');
      await goBack();
      // Only once the late reply is in does it mean something that the target step is still shown.
      await saved;
      await headingText('targetPick.title');
      await pressText('common.continue');
      await heading(page, askedLevel);
      // The choice on the step that was left must not come back as if it had been confirmed.
      expect(await level.isChecked()).toBe(false);

      // The gateway forgets the token, too: whatever comes next on this phone is another learner's.
      answers['POST /v1/enrollments'] = { status: 401, delayMs: 200 };
      await level.click();
      await pressText('common.continue');
      await pressText('welcome.start');
      // The refused token has led to the welcome, and the learner's own keys must be gone by then.
      expect(await storedKeys(page)).toEqual(ONLY_CONFIG);
      await askForCode('second@example.org');

      answers['POST /v1/auth/verify'] = signedIn({ onboarded: true });
      answers['GET /v1/enrollments'] = { json: { items: [ENROLMENT], available: [] } };
      school.reset();
      await enterCode(page, '444444');
      await page.waitForURL('**/today');
      await picture('2-home');
      const content = school.requests.filter(({ path }) => path === '/v1/content');
      // The enrolment of the returning learner sets the language: the last request for content has
      // to carry "yue".
      expect(content.at(-1)?.headers['x-target-language']).toBe('yue');

      answers['GET /v1/content'] = { status: 401 };
      await page.reload();
      // A 401 on the content ends the session as well, so the reload ends at the welcome.
      await page.getByRole('button', { name: t('welcome.start') }).waitFor();
    });
  },
);
