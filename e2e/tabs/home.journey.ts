/*
 * Walks the home, practice, review, progress and skills tabs, and checks that their links lead to
 * the right screens and back. A journey first prepares the page with comeBack or previewPath, then
 * opens a tab. Most links go through visit, which returns to the tab it started from, so that many
 * links can be followed one after another on the same page.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { previewPath } from '../harness/path-preview';

/** Follows a link of a tab to its screen, and comes back. */
async function visit(page: Page, name: string | RegExp, address: string, role: 'button' | 'tab' = 'button') {
  // Read before the click, so that going back is checked against the exact address the visit began
  // at, query included.
  const tab = page.url();
  await page.getByRole(role, { name }).click();
  // Path and query are compared as one string and only from its start: '/exam?exam=' accepts any
  // exam, while '/vocab/card?set=cafe' also pins the set.
  await page.waitForURL((url) => (url.pathname + url.search).startsWith(address));
  await page.goBack();
  await page.waitForURL(tab);
}

it('leads from today’s plan to its first step and back, and to every kind of practice', async () => {
  await travel('tabs-home', {}, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/');
    await page.getByText('42/60 minutes this week').waitFor();
    await picture('1-today');
    await visit(page, 'Continue: Review', '/vocab/review');
    await visit(page, /^New words/, '/vocab/card?set=cafe');

    await page.getByRole('button', { name: /^42\/60/ }).click();
    await page.getByRole('radio', { name: '90 minutes' }).click();
    // The new choice has to show as checked before the dialog is left; the tab must then read
    // 42/90 instead of 42/60.
    await page.getByRole('radio', { name: '90 minutes', checked: true }).waitFor();
    await press(page, 'Back');
    await page.getByText('42/90 minutes this week').waitFor();

    await page.getByRole('tab', { name: 'Practice' }).click();
    await page.getByText('23/39 sounds clear').waitFor();
    await picture('2-practice');
    await visit(page, / preparation\./, '/exam?exam=');
    await visit(page, 'Talk like a native', '/native');
    await visit(page, 'Catch the sound', '/games/catch-sound');
    // Listening and Vocabulary have the role of a tab although they lead to another address, so
    // the default role would not find them.
    await visit(page, 'Listening', '/listening/dictation', 'tab');
    await visit(page, 'Vocabulary', '/vocab/progress', 'tab');
    await visit(page, 'Practise these 3 sounds', '/lab/minimal-pairs');
    await visit(page, 'Your sound map', '/lab/phoneme-map');
    await visit(page, 'Sample sentences', '/lab/record');
    await visit(page, /^Minimal pairs/, '/lab/minimal-pairs');
    await visit(page, 'Practise your own sentence', '/lab/own-sentence');
  });
});

it('leads from the review and progress tabs to what is worth another look', async () => {
  await travel(
    'tabs-review',
    { colorScheme: 'dark', size: { width: 320, height: 568 } },
    async ({ page, open, picture }) => {
      await previewPath(page);
      await open('/review');
      await heading(page, 'Repeated mistakes');
      await picture('1-review');
      await visit(page, /^Review \d+ cards/, '/vocab/review');
      await visit(page, /Learn this point again/, '/path/grammar/');
      await visit(page, /A new practice set/, '/path/practice?skill=');
      await visit(page, /^Library/, '/library');
      await visit(page, /^Explore/, '/path/explore');

      await page.getByRole('tab', { name: 'Progress' }).click();
      await heading(page, 'Scoreboard');
      await picture('2-progress');
      await visit(page, 'View stage', '/path/stage-pass/foundation');
      await visit(page, 'More practice: Reading short texts', '/path/practice?skill=R.short_texts');
      // The window is only 568 high, so the tab is scrolled down to its update line before the
      // picture.
      await page.getByText(/^Updated /).scrollIntoViewIfNeeded();
      await picture('3-skill-map');
    },
  );
});

it('shows the skills report, and shares it', async () => {
  await travel('tabs-skills', {}, async ({ page, open, picture }) => {
    await comeBack(page);
    await page.addInitScript(() => {
      // Stores the shared text instead of opening a dialog of the system, and resolves at once as
      // if the learner had shared it. It is installed before open because an init script reaches
      // only documents loaded after it.
      navigator.share = (data) => Promise.resolve(sessionStorage.setItem('shared', data?.text ?? ''));
    });
    await open('/me');
    await press(page, 'Skills');
    await heading(page, 'Skills · English');
    await press(page, 'Share');
    // Compares the text line by line, so that a line added, dropped or moved fails too.
    expect(await page.evaluate(() => sessionStorage.getItem('shared')?.split('\n'))).toEqual([
      'My English skills on Voralin',
      'Speaking: A2',
      'Listening: B1',
      'Clear pronunciation: 72/100',
      'Fluency: 74 words/min',
      'Vocabulary: ~1,900 words',
      'An internal estimate, not a certificate.',
    ]);
    await press(page, 'History');
    await page.getByText('Speaking A1 · Listening A2').waitFor();
    await picture('1-report');
    await visit(page, 'Open assessment history', '/assessment/history');
  });
});
