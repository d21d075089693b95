/*
 * Drives the app with key presses where a learner has no pointer, and checks where the focus goes.
 * The journeys share no state: each gets its own page from travel, and those that need a learner
 * who is already past the onboarding call comeBack before open.
 */
import { travel } from './harness/journey';
import { comeBack } from './harness/learner';

it('signs in by keyboard alone', async () => {
  await travel('keyboard-sign-in', { language: 'vi-VN' }, async ({ page, open }) => {
    await open();
    await page.getByRole('link', { name: 'Tôi đã có tài khoản' }).focus();
    await page.keyboard.press('Enter');
    await page.getByRole('textbox', { name: 'Mã xác nhận, 6 chữ số' }).waitFor();
    // Nothing focuses the field here, so the code screen must have taken the focus by itself.
    await page.keyboard.type('111111');
    await page.keyboard.press('Enter');
    await page.getByRole('heading', { name: 'Tiếng mẹ đẻ của bạn là gì?' }).waitFor();
    expect(await page.locator('html').getAttribute('lang')).toBe('vi');
  });
});

it('leads a keyboard into a sheet, through its choices and back', async () => {
  await travel('keyboard-sheet', { language: 'vi-VN' }, async ({ page, open }) => {
    await comeBack(page);
    await open('/lab/word/third');
    const opener = page.getByRole('link', { name: 'Điểm chưa đúng?' });
    await opener.focus();
    await page.keyboard.press('Enter');
    await page.getByRole('dialog', { name: 'Báo điểm chưa đúng' }).waitFor();
    // Tab enters the choices, ArrowDown moves among them and Space picks one.
    for (const key of ['Tab', 'ArrowDown', 'Space']) await page.keyboard.press(key);
    await page.getByRole('radio', { name: 'Giọng mẫu nghe không đúng', checked: true }).waitFor();
    await page.keyboard.press('Escape');
    // After Escape the focus must be back on the link that opened the sheet.
    await page.locator('a:focus, [role=link]:focus', { hasText: 'Điểm chưa đúng?' }).waitFor();
  });
});

it('takes the next digit at the end of a code, whichever box was tapped', async () => {
  await travel('code-caret', {}, async ({ page, open }) => {
    await open('/otp');
    const code = page.getByRole('textbox', { name: /digit/ });
    await code.fill('42816');
    // The click lands near the left edge, yet the caret must stay at the end: Backspace turns
    // 42816 into 4281, and 5 makes it 42815.
    await code.click({ position: { x: 12, y: 28 } });
    await page.keyboard.press('Backspace');
    await page.keyboard.press('5');
    expect(await code.inputValue()).toBe('42815');
  });
});

it('keeps a keyboard out of a tab that another one covers', async () => {
  await travel('keyboard-tabs', {}, async ({ page, open }) => {
    await comeBack(page);
    await open('/me');
    await page.getByRole('button', { name: 'Sign out' }).waitFor();
    await page.getByRole('tab', { name: 'Conversation' }).click();
    // A covered tab stays in the page, so the wait is for it to be attached and inert, not gone.
    await page.locator('[inert]', { hasText: 'Sign out' }).waitFor({ state: 'attached' });
  });
});
