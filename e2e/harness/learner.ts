import type { Page } from 'playwright-core';

/** Opens the app as somebody who has been here before and doesn't need the guide voice any more. */
export const comeBack = (page: Page) =>
  page.addInitScript(() => {
    if (localStorage.length > 0) return;
    sessionStorage.setItem('learn.token', 'token');
    sessionStorage.setItem('learn.account', 'u');
    localStorage.setItem('app\\account.id', 'u');
    localStorage.setItem('app\\onboarded', 'true');
    localStorage.setItem('app\\guide.voice', 'false');
  });

export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name }).waitFor();

/**
 * Holds a microphone button and speaks for so long once the page says that it listens: a busy machine takes a while to
 * open the microphone. Answers how long that really was.
 */
export async function holdToSpeak(page: Page, button: string, listening: string | RegExp, ms: number): Promise<number> {
  await page.getByRole('button', { name: button }).hover();
  await page.mouse.down();
  await page.getByText(listening).waitFor();
  const openedAt = Date.now();
  await page.waitForTimeout(ms);
  await page.mouse.up();
  return Date.now() - openedAt;
}

/** Where the sound of a recorded WAV file begins and ends, and where the file does, in milliseconds. */
export function soundIn(wav: Buffer) {
  const samples = new Int16Array(new Uint8Array(wav.subarray(44)).buffer);
  const isLoud = (sample: number) => Math.abs(sample) > 1000;
  return {
    from: samples.findIndex(isLoud) / 16,
    to: samples.findLastIndex(isLoud) / 16,
    length: samples.length / 16,
  };
}
