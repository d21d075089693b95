import type { Page } from 'playwright-core';
import { travel } from './harness/journey';
import { openSchool, refusal, type School } from './harness/school';

let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const heading = (page: Page, name: string) => page.getByRole('heading', { name }).waitFor();

const SENTENCE = 'The gate by the door.';
const CONTENT = {
  version: '1',
  placement: { sentences: [] },
  lab: { sentences: [{ id: 's1', text: SENTENCE }] },
  listening: { items: [] },
  pairs: { items: [] },
};
const ASSESSMENT = {
  assessment_id: 'a1',
  pronounce: { engine_version: '1', sentence: { accuracy: 71 }, words: [{ word: 'gate', accuracy: 30 }] },
};

it('lets a recording finish under the maintenance notice, and ends a session wherever the learner is', async () => {
  const { answers, journey } = school;
  answers['GET /v1/content'] = { json: CONTENT };
  answers['POST /v1/lab/assessments'] = { json: ASSESSMENT };
  await travel('closed', { ...journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await page.addInitScript(() => {
      if (localStorage.length > 0) return;
      localStorage.setItem('mmkv.default\\onboarded', 'true');
      localStorage.setItem('mmkv.default\\guide.voice', 'false');
    });
    await open('/lab/record');
    await page.getByText(SENTENCE).waitFor();

    // The gateway closes while the learner is speaking.
    answers['GET /v1/content'] = { ...refusal(503, 'maintenance'), delayMs: 3000 };
    await page.reload();
    await page.getByRole('button', { name: 'Hold to speak' }).hover();
    answers['GET /v1/config'] = { json: { version: '1', config: { flags: { maintenance: true } } } };
    await page.mouse.down();
    await heading(page, 'Voralin is being updated');
    await page.waitForTimeout(1500);
    await page.mouse.up();
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => document.activeElement?.textContent)).toBe('Try again');
    await picture('1-maintenance');
    answers['GET /v1/config'] = { json: { version: '2', config: {} } };
    // The result below has a button of the same name.
    await page.getByRole('button', { name: 'Try again' }).last().click();
    await heading(page, 'Result for this sentence');

    answers['POST /v1/reports'] = { status: 401 };
    await page.getByRole('button', { name: /^Word gate/ }).click();
    await page.getByRole('link', { name: 'Wrong score?' }).click();
    await press(page, 'Send report');
    await page.getByRole('button', { name: 'Get started' }).waitFor();
  });
});

it('restarts from the beginning, not at the address that breaks', async () => {
  const expectedErrors = /Failed to load resource|broken/;
  const look = { language: 'vi-VN', colorScheme: 'dark' } as const;
  await travel('broken', { ...school.journey, ...look, expectedErrors }, async ({ page, open, picture }) => {
    await page.addInitScript(() => {
      if (location.pathname !== '/target') return;
      Object.assign(String.prototype, {
        toLocaleUpperCase() {
          throw new Error('broken');
        },
      });
    });
    await open('/target');
    await heading(page, 'Có lỗi xảy ra');
    await picture('1-crash');
    await press(page, 'Mở lại ứng dụng');
    await page.getByRole('button', { name: 'Bắt đầu' }).waitFor();
  });
});
