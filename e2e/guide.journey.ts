import type { Page } from 'playwright-core';
import guide from '@/core/i18n/en/guide.json';
import { travel } from './harness/journey';

type TalkingWindow = Window & { said: string };

const SENTENCE = 'Could you tell me where the third gate is?';

/** Runs in the page: a speech voice, which this browser lacks. What it says goes on until it is stopped. */
function giveVoice() {
  const talking = window as unknown as TalkingWindow;
  talking.said = '';
  const voice = Object.assign(new EventTarget(), {
    getVoices: () => [{ voiceURI: 'ann', name: 'Ann', lang: 'en-US' }],
    speak(utterance: SpeechSynthesisUtterance) {
      talking.said = utterance.text;
      utterance.onstart?.({} as SpeechSynthesisEvent);
    },
    cancel() {
      talking.said = '';
    },
  });
  Object.defineProperty(window, 'speechSynthesis', { value: voice });
  Object.defineProperty(window, 'SpeechSynthesisUtterance', {
    value: function Utterance(this: { text: string }, text: string) {
      this.text = text;
    },
  });
}

const hear = (page: Page, text: string) =>
  page.waitForFunction((expected) => (window as unknown as TalkingWindow).said === expected, text);

it('explains a screen until the learner clicks for something else, and is silent once the screen is left', async () => {
  await travel('guide', {}, async ({ page, open, picture }) => {
    await page.addInitScript(() => localStorage.setItem('app\\onboarded', 'true'));
    await page.addInitScript(giveVoice);
    await open('/lab/record');
    await page.getByRole('button', { name: 'Reading the instructions. Tap to skip.' }).waitFor();
    await hear(page, guide.labRecord);
    await picture('explains');

    const hearSample = page.getByRole('button', { name: 'Hear sample' });
    await hearSample.click();
    await hear(page, SENTENCE);
    await page.getByRole('button', { name: 'Stop playing' }).click();
    await hear(page, '');
    await hearSample.click();
    await hear(page, SENTENCE);
    await page.getByRole('button', { name: 'Leave the Lab' }).click();
    await hear(page, '');
  });
});
