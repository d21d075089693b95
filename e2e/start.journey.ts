/*
 * Opens the app in an English browser and takes a picture once its name shows.
 */
import { travel } from './harness/journey';

it('opens the app in the language of the browser', async () => {
  await travel('start', { language: 'en-US' }, async ({ page, open, picture }) => {
    await open();
    await page.getByText('Voralin').first().waitFor();
    await picture('first');
  });
});
