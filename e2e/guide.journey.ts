/*
 * Listens to what the page says aloud while a learner interrupts it: a sample takes over from the
 * guide, and leaving the screen ends the sample.
 */
import guide from '@/core/i18n/en/guide.json';
import { travel } from './harness/journey';
import { giveVoice, hear } from './harness/voice';

const SENTENCE = 'Could you tell me where the third gate is?';

it('explains a screen until the learner clicks for something else, and is silent once the screen is left', async () => {
  await travel('guide', {}, async ({ page, open, picture }) => {
    // Set by hand, since comeBack would also turn off the guide voice.
    await page.addInitScript(() => localStorage.setItem('app\\onboarded', 'true'));
    await giveVoice(page);
    await open('/lab/record');
    await page.getByRole('button', { name: 'Reading the instructions. Tap to skip.' }).waitFor();
    await hear(page, guide.labRecord);
    await picture('explains');

    const hearSample = page.getByRole('button', { name: 'Hear sample' });
    await hearSample.click();
    await hear(page, SENTENCE);
    await page.getByRole('button', { name: 'Stop playing' }).click();
    // An empty text stands for silence. It is checked after Stop and again after leaving in
    // mid-sentence.
    await hear(page, '');
    await hearSample.click();
    await hear(page, SENTENCE);
    await page.getByRole('button', { name: 'Leave the Lab' }).click();
    await hear(page, '');
  });
});
