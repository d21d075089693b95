/*
 * Walks a learner through the placement test in the browser, from the stored state that opens the
 * app at the microphone step to one answer of each kind. The helpers that answer wait first for
 * the text that names their item, so they don't act on the item before. arriveAtMic has to run
 * before the app is opened, since its state is put in place by a script that runs as a page loads.
 */
import type { Page } from 'playwright-core';
import { holdToSpeak, press } from '../harness/learner';
import { giveVoice } from '../harness/voice';

/** Opens the app as a new learner who has answered everything up to the microphone step. */
export async function arriveAtMic(page: Page, selfReport: number) {
  await giveVoice(page);
  await page.addInitScript((level) => {
    // The script runs again at each page load; a store that already holds something is left alone,
    // so progress made since the first load survives.
    if (localStorage.length > 0) return;
    sessionStorage.setItem('learn.token', 'token');
    sessionStorage.setItem('learn.account', 'u');
    localStorage.setItem('app\\account.id', 'u');
    localStorage.setItem('app\\guide.voice', 'false');
    localStorage.setItem('app\\onboarding.selfReport', String(level));
    localStorage.setItem('app\\onboarding.step', 'goal');
  }, selfReport);
}

export const see = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).waitFor();

export async function readAloud(page: Page, sentence: string | RegExp) {
  await see(page, sentence);
  await holdToSpeak(page, 'Hold to read aloud', 'Recording… release when done', 2500);
}

export async function answerAloud(page: Page, n: number) {
  await see(page, new RegExp(`^Question ${n}/\\d+\\. Speak`));
  await press(page, 'Tap to start speaking');
  // The clock has to show three to nine seconds before the stop, so an answer is never cut off at
  // its start.
  await see(page, /^0:0[3-9] \//);
  // The words beside the button take the tap, too; what does lies over them.
  await page.getByText('Tap to stop speaking').click({ force: true });
}

export async function pickWord(page: Page, n: number, total: number) {
  await see(page, `Question ${n}/${total}`);
  await page.getByRole('radio').first().click();
  await press(page, n === total ? 'Finish listening' : 'Next question');
}
