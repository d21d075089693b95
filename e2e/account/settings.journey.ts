/*
 * Walks a learner through the account screens in a browser, against a gateway whose answers the
 * test sets by method and path. Each test gets a gateway of its own, opened before it with a
 * profile and one language, and closed after it. Answers change in the middle of a test, before
 * the press that needs them, and what the app sent is read back from the recorded requests. The
 * microphone test travels without that gateway and with a sound file instead.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, holdToSpeak, press } from '../harness/learner';
import { enrolled, enrolment, openSchool, refusal, type School } from '../harness/school';
import { textsIn } from '../harness/texts';

const t = textsIn('en-US');

const PROFILE = {
  name: 'Lan',
  email: 'lan@example.org',
  listening: 'A2',
  speaking: 'A2',
  sound_map: { good: 12, bad: 5, total: 40 },
};

let school: School;
beforeEach(async () => {
  school = await openSchool();
  school.answers['GET /v1/me'] = { json: PROFILE };
  school.answers['GET /v1/enrollments'] = enrolled('en');
});
afterEach(() => school.close());

const choose = (page: Page, name: string | RegExp) => page.getByRole('radio', { name }).click();
/**
 * Filters by path alone, so the method doesn't count. Requests without a JSON body drop out, which
 * keeps reads of `/v1/enrollments` from mixing with the one that adds a language.
 */
const sentTo = (path: string) =>
  school.requests.filter((request) => request.path === path && request.json).map(({ json }) => json);

it('changes settings, learns another language and writes to support', async () => {
  const { answers, journey } = school;
  await travel('settings', journey, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/me');
    await page.getByText('Learning: English').waitFor();
    await picture('1-me');
    await press(page, t('me.goal.title'));
    await choose(page, t('onboarding.goal.travel.title'));
    await page.getByRole('switch', { name: t('me.news.title') }).click();

    await page.getByRole('button', { name: /^Learning: English/ }).click();
    await press(page, t('targetPick.manage.add'));
    await choose(page, /廣東話/);
    await press(page, t('common.continue'));
    await choose(page, t('selfLevel.level.1.title'));
    // Both answers change before the press, so that a list read right after the POST already holds
    // Cantonese.
    answers['POST /v1/enrollments'] = { json: enrolment('yue') };
    answers['GET /v1/enrollments'] = enrolled('en', 'yue');
    await press(page, t('targetPick.manage.addConfirm'));
    await page.getByRole('radio', { name: /^Cantonese/, checked: true }).waitFor();
    await picture('2-languages');
    await press(page, t('common.back'));
    await page.getByText('Learning: Cantonese').waitFor();

    answers['POST /v1/feedback'] = { status: 204 };
    await press(page, t('me.contact'));
    await page.getByRole('textbox', { name: t('contact.messageLabel') }).fill('More tones, please.');
    await press(page, t('contact.send'));
    await page.getByText(t('contact.sent')).waitFor();
    // `toEqual` is strict here: each setting goes out by itself, in the order of the presses, and
    // nothing else is sent along. The support message below may carry more fields, but there must
    // be exactly one.
    expect(sentTo('/v1/me/settings')).toEqual([{ goal: 'travel' }, { marketing_emails: true }]);
    expect(sentTo('/v1/enrollments')).toEqual([{ target: 'yue', self_report: 1 }]);
    expect(sentTo('/v1/feedback')).toMatchObject([{ topic: 'question', message: 'More tones, please.' }]);
  });
});

it.each([
  ['me.signOut', 'POST /v1/auth/logout'],
  ['me.deleteAccount', 'DELETE /v1/me'],
])('leaves nothing behind after %s', async (row, request) => {
  const { answers, journey } = school;
  await travel('leaving', journey, async ({ page, open }) => {
    // The row and the button that confirms share one text, so the second click is looked up inside
    // the dialog only.
    const leave = async () => {
      await press(page, t(row));
      await page
        .getByRole('dialog')
        .getByRole('button', { name: t(row) })
        .click();
    };
    await comeBack(page);
    await open('/me');
    // Stands for work the learner left on the device. It has to be gone at the end.
    await page.evaluate(() => localStorage.setItem('app\\exam.draft.a1', 'My essay'));
    // A sign-out holds whatever the gateway says; a deletion doesn't.
    answers[request] = refusal(500, 'server_error');
    if (row === 'me.deleteAccount') {
      await leave();
      await page.getByText(t('me.deleteFailed.title')).waitFor();
      await page.getByRole('dialog').getByRole('button').click();
      answers[request] = { status: 204 };
    }
    await leave();
    await heading(page, t('welcome.headline'));
    // Both stores are read and the keys sorted, so the check doesn't hang on the order in which
    // they were written. A new key that may outlive the account must be added to the list below,
    // or both cases fail.
    const stored = await page.evaluate(() => [...Object.keys(localStorage), ...Object.keys(sessionStorage)].sort());
    expect(stored).toEqual(['app\\config.remote', 'app\\guide.voice']);
  });
});

it('checks the microphone after a bad take, and goes back to the sentence', async () => {
  await travel('mic-check', { sound: 'noise.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/lab/record');
    await holdToSpeak(page, 'Hold to speak', 'Release when you finish', 1500);
    await press(page, t('micCheck.title'));
    await press(page, 'Record a 4-second test');
    await page.getByText(t('micCheck.result.tooNoisy.title')).waitFor();
    await picture('1-result');
    await press(page, t('micCheck.test.play'));
    await press(page, t('common.back'));
    // Back leads to the notice about the bad take, and its button leads on to the sentence.
    await press(page, t('badAudio.record'));
    await page.getByRole('button', { name: 'Hold to speak' }).waitFor();
  });
});
