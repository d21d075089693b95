import type { Locator, Page } from 'playwright-core';
import { comeBack, heading, press } from '../harness/learner';
import { textsIn } from '../harness/texts';

type Visit = { page: Page; open: (path?: string) => Promise<void> };

/** Opens a block by its address, such as "num_11_20/quiz", and waits for its title. */
export async function openBlock({ page, open }: Visit, address: string, title: string) {
  await comeBack(page);
  await open(`/path/block/${address}`);
  await heading(page, title);
}

export const choose = (page: Page, option: string) => page.getByRole('radio', { name: option, exact: true }).click();

/** Waits until the page has scrolled to it by itself. */
export const inView = async (part: Locator) =>
  part.page().waitForFunction(
    (element) => {
      const box = element?.getBoundingClientRect();
      return box && box.top >= 0 && box.bottom <= window.innerHeight;
    },
    await part.elementHandle(),
  );

/** Closes a block that is half done, opens it again as after a restart of the app, and takes up the draft. */
export async function leaveAndResume(
  page: Page,
  language: 'vi-VN' | 'en-US' = 'en-US',
  question = 'blocks.exit.messageSaved',
) {
  const text = textsIn(language);
  const address = page.url();
  await press(page, text('common.close'));
  await page.getByText(text(question)).waitFor();
  await press(page, text('blocks.exit.confirm'));
  await page.waitForURL((url) => url.href !== address);
  await page.goto(address);
  await heading(page, text('blocks.resume.title'));
  await press(page, text('blocks.resume.continue'));
}
