/*
 * Walks the whole onboarding once per language, from the welcome through email, code, mother
 * tongue, target, level, goal and microphone to the home tabs. Each step waits for a heading or a
 * choice of the next screen before it acts, and takes a numbered picture. The texts are written
 * out in both languages, so a changed wording fails here.
 */
import { travel } from './harness/journey';

it.each(['en-US', 'vi-VN'] as const)(
  'leads a new learner from the welcome to the home tabs in %s',
  async (language) => {
    // Picks the wording for the language of this run; whatever is not "en-US" gets the Vietnamese
    // one.
    const say = (english: string, vietnamese: string) => (language === 'en-US' ? english : vietnamese);
    await travel(`new-learner-${language}`, { language }, async ({ page, open, picture }) => {
      const press = (english: string, vietnamese: string) =>
        page.getByRole('button', { name: say(english, vietnamese), exact: true }).click();
      // Every step has its button in the same place: the second half of a double press must not answer the next one.
      const goOn = () => page.getByRole('button', { name: say('Continue', 'Tiếp tục'), exact: true }).dblclick();
      await open();
      await page.getByRole('heading', { name: say('Speak a new language', 'Nói ngôn ngữ mới') }).waitFor();
      await picture('1-welcome');
      await press('Get started', 'Bắt đầu');
      await press('Use a different email', 'Dùng email khác');
      // The spaces around the address must not keep the code from being sent.
      await page.getByRole('textbox', { name: 'Email' }).fill(' learner@example.org ');
      await picture('2-email');
      await press('Send code', 'Gửi mã');
      await page.getByRole('heading', { name: say('Enter the verification code', 'Nhập mã xác nhận') }).waitFor();
      // Typed without a click into the field, which relies on the code screen taking the focus.
      await page.keyboard.type('123456');
      await picture('3-code');
      await press('Confirm', 'Xác nhận');
      await page
        .getByRole('heading', { name: say('What is your mother tongue?', 'Tiếng mẹ đẻ của bạn là gì?') })
        .waitFor();
      await page.getByRole('radio', { name: /Tiếng Việt/ }).click();
      await picture('4-l1');
      await goOn();
      // A name given as a string matches a part of the heading, so the English text may stop in
      // mid-sentence.
      await page.getByRole('heading', { name: say('Which language do you want', 'Bạn muốn nói tiếng nào?') }).waitFor();
      await page.getByRole('radio', { name: /English/ }).click();
      await picture('5-target');
      await goOn();
      await page.getByRole('radio', { name: say('Not at all', 'Chưa biết gì') }).click();
      await picture('6-level');
      await goOn();
      await page.getByRole('radio', { name: say('Travel', 'Du lịch') }).click();
      await picture('7-goal');
      await goOn();
      await page.getByRole('heading', { name: say('Allow the app', 'Cho phép app') }).waitFor();
      await picture('8-mic');
      await press('Allow microphone', 'Cho phép dùng micro');
      await page.getByRole('heading', { name: say('Foundations', 'Nền móng') }).waitFor();
      await picture('9-foundation');
      await press('Continue', 'Tiếp tục');
      await page.waitForURL('**/today');
      await picture('10-home');
      // The router's own list of all screens is none of the learner's business.
      await open('/_sitemap');
      // The address asked for is a screen list, so arriving at today shows that the app led away
      // from it.
      await page.waitForURL('**/today');
    });
  },
);
