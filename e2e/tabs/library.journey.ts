/*
 * Plays a listening text in a small window, turns one of its words into a review card and answers
 * the questions that go with it. comeBack and giveVoice prepare the page and so run before the
 * library opens.
 */
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { giveVoice } from '../harness/voice';

it('plays a text with the spoken word marked, makes a card of a word, and grades the answers', async () => {
  await travel('tabs-library', { size: { width: 320, height: 568 } }, async ({ page, open, picture }) => {
    await comeBack(page);
    await giveVoice(page);
    await open('/library');
    await page.getByRole('tab', { name: 'Listening' }).click();
    // This entry leaves the list once the filter works; without the wait the picture could still
    // show the unfiltered list.
    await page.getByText('My street').waitFor({ state: 'detached' });
    await picture('1-list');
    await press(page, 'Listening. Bus times. New');

    await press(page, 'Play');
    await page.getByTestId('spoken').getByText('morning.').waitFor();
    await picture('2-playing');
    // Opens the word by keyboard, which also shows that a word inside the text can be reached
    // without a pointer.
    await page.getByRole('link', { name: 'city' }).press('Enter');
    await press(page, 'Add to review cards');
    await page.getByText('Added to your review cards').waitFor();
    await picture('3-word');
    await page.getByRole('dialog').getByRole('button', { name: 'city' }).click();
    await page.getByTestId('spoken').waitFor({ state: 'detached' });
    await page.keyboard.press('Escape');

    await page.getByRole('textbox', { name: /first bus/ }).fill('11');
    await page.getByRole('radio', { name: 'Fifty dollars' }).click();
    await page.getByRole('textbox', { name: /door/ }).fill('fourteen');
    // The double click must not upset the grading. Fifty dollars is wrong, as the answer shown is
    // fifteen, so 11 and fourteen make the score 2/3.
    await page.getByRole('button', { name: 'Submit' }).dblclick();
    await page.getByText('Answer: Fifteen dollars').waitFor();
    // A locator would scroll to the score by itself.
    await page.waitForFunction(() =>
      [...document.querySelectorAll('[aria-live]')].some(
        (view) => view.textContent === '2/3 correct' && view.getBoundingClientRect().top >= 0,
      ),
    );
    await picture('4-graded');
    await press(page, 'Back to the library');
    await heading(page, 'Reading and listening library');
  });
});
