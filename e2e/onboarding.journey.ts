import type { Page } from 'playwright-core';
import { travel } from './harness/journey';
import { openSchool, refusal, type School } from './harness/school';

let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const ENROLMENT = {
  target: 'yue',
  self_report: 2,
  track: 'core',
  vocab_tier: 1,
  listening: 'A2',
  speaking: 'A2',
  placement_at: null,
  vocab_size_est: null,
};

const signedIn = (user: object) => ({
  json: { token: `token of ${JSON.stringify(user)}`, user: { id: 'u', email: 'a@example.org', ...user } },
});
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name }).waitFor();

async function enterCode(page: Page, code: string) {
  await page.getByRole('textbox', { name: 'Mã xác nhận, 6 chữ số' }).fill(code);
  await press(page, 'Xác nhận');
}

it('goes on where a learner left off, and keeps nothing for the next one on the same phone', async () => {
  const { answers, journey } = school;
  await travel('onboarding', { ...journey, language: 'vi-VN' }, async ({ page, open, picture }) => {
    await open();
    await page.getByRole('link', { name: 'Tôi đã có tài khoản' }).click();
    await page.getByRole('textbox', { name: 'Email' }).fill('first@example.org');
    await press(page, 'Gửi mã');

    answers['POST /v1/auth/verify'] = refusal(400, 'invalid_code');
    await enterCode(page, '111111');
    await page.getByText('Mã chưa đúng. Kiểm tra lại hoặc xin mã mới.').waitFor();
    await picture('1-wrong-code');
    answers['POST /v1/auth/verify'] = refusal(400, 'code_expired');
    await press(page, 'Xác nhận');
    await page.getByText('Mã đã hết hạn. Hãy xin mã mới.').waitFor();
    answers['POST /v1/auth/verify'] = signedIn({ onboarded: false });
    await enterCode(page, '222222');

    await heading(page, 'Tiếng mẹ đẻ của bạn là gì?');
    await press(page, 'Tiếp tục');
    await page.getByRole('radio', { name: /廣東話/ }).click();
    await page.reload();
    await heading(page, 'Bạn muốn nói tiếng nào?');
    await press(page, 'Quay lại');
    await heading(page, 'Tiếng mẹ đẻ của bạn là gì?');
    await press(page, 'Tiếp tục');
    await page.getByRole('radio', { name: /廣東話/ }).click();
    await press(page, 'Tiếp tục');
    await heading(page, /tiếng Quảng Đông/);

    // A browser forgets who is signed in with the page, but not the answers.
    const second = await page.context().newPage();
    await second.goto(page.url());
    await second.goto(new URL('/', page.url()).href);
    await press(second, 'Bắt đầu');
    await enterCode(second, '333333');
    await heading(second, /tiếng Quảng Đông/);
    await second.close();

    // The gateway forgets the token, too: whatever comes next on this phone is another learner's.
    answers['POST /v1/enrollments'] = { status: 401, delayMs: 200 };
    await page.getByRole('radio', { name: /Mới bắt đầu/ }).click();
    await press(page, 'Tiếp tục');
    await press(page, 'Bắt đầu');
    expect(await page.evaluate(() => Object.keys(localStorage))).toEqual(['mmkv.default\\config.remote']);
    await page.getByRole('textbox', { name: 'Email' }).fill('second@example.org');
    await press(page, 'Gửi mã');

    answers['POST /v1/auth/verify'] = signedIn({ onboarded: true });
    answers['GET /v1/enrollments'] = { json: { items: [ENROLMENT], available: [] } };
    school.reset();
    await enterCode(page, '444444');
    await page.waitForURL('**/today');
    await picture('2-home');
    const content = school.requests.filter(({ path }) => path === '/v1/content');
    expect(content.at(-1)?.headers['x-target-language']).toBe('yue');

    answers['GET /v1/content'] = { status: 401 };
    await page.reload();
    await page.getByRole('button', { name: 'Bắt đầu' }).waitFor();
  });
});

it('waits for the gateway, and gets out of a screen that breaks', async () => {
  const { answers, journey } = school;
  const expectedErrors = /Failed to load resource|broken/;
  await travel('trouble', { ...journey, expectedErrors }, async ({ page, open, picture }) => {
    await open();
    await press(page, 'Get started');
    answers['POST /v1/auth/code'] = refusal(503, 'maintenance');
    answers['GET /v1/config'] = { json: { version: '1', config: { flags: { maintenance: true } } } };
    await page.getByRole('textbox', { name: 'Email' }).fill('a@example.org');
    await press(page, 'Send code');
    await heading(page, 'Voralin is being updated');
    await picture('1-maintenance');
    answers['POST /v1/auth/code'] = { status: 204 };
    answers['GET /v1/config'] = { json: { version: '2', config: {} } };
    await press(page, 'Try again');
    await press(page, 'Send code');

    answers['POST /v1/auth/verify'] = signedIn({ onboarded: false });
    await page.getByRole('textbox', { name: 'Verification code, 6 digits' }).fill('111111');
    await press(page, 'Confirm');
    await heading(page, 'What is your mother tongue?');
    // Something that the next screen needs is gone from the browser.
    await page.evaluate(() => {
      const works = String.prototype.toLocaleUpperCase;
      Object.assign(window, { mend: () => Object.assign(String.prototype, { toLocaleUpperCase: works }) });
      Object.assign(String.prototype, {
        toLocaleUpperCase() {
          throw new Error('broken');
        },
      });
    });
    await press(page, 'Continue');
    await heading(page, 'Something went wrong');
    await picture('2-crash');
    await page.evaluate('mend()');
    await press(page, 'Try again');
    await heading(page, 'Which language do you want to speak?');
  });
});
