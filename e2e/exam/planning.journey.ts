/*
 * Walks through exam preparation: one journey sets a goal, starts a lesson, leaves it and finds it
 * offered again, and the other logs a real score and deletes it. What is entered early is checked
 * on later screens, so the values chosen and the texts awaited have to be changed together.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { textsIn } from '../harness/texts';

/**
 * Takes the first match, since Playwright refuses to click when several radios share a name. With
 * a pattern, exact has no effect.
 */
const choose = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true }).first().click();
/**
 * Has no such fallback: a name that fits two rows fails the journey.
 */
const pressRow = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();

it('sets a goal, begins a lesson and is offered it again, and finds the level check', async () => {
  await travel('exam-plan', {}, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/exam?exam=ielts');
    await heading(page, 'Your goal');
    await choose(page, '7.0');
    await page.getByText('IELTS Academic, band 7.0 overall, no skill below 6.0').waitFor();
    await picture('1-goal');
    await press(page, 'Continue');
    await choose(page, /^I already know my band/);
    await choose(page, '5.5');
    await picture('2-start');
    await press(page, 'Start learning');
    // Brings together the choices made above: 5.5 as the present band, 7.0 as the goal, and the
    // minimum of 6.0 that came with it.
    await page.getByRole('img', { name: 'Now at 5.5. Target 7.0. Minimum 6.0' }).waitFor();
    await picture('3-hub');

    await pressRow(page, /^Listening\. 0\/20/);
    await page.getByRole('switch', { name: 'Focus on this skill' }).click();
    await picture('4-skill');
    await pressRow(page, /^Listening: label a map/);
    await page.getByText('Strategy').waitFor();
    await press(page, 'Start the task');
    await page.getByRole('radio', { name: 'Place A on the figure' }).first().click();
    await picture('5-map');
    await press(page, 'Enlarge figure');
    await press(page, 'Zoom in');
    await page.getByText('×1.5').waitFor();
    await picture('6-zoom');
    // Looked up inside the dialog, so that a button of the same name on the page behind cannot
    // match.
    await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

    // Leaves the task without submitting it, which is why 0 of 1 sections are counted when it is
    // opened again.
    await page.goBack();
    await pressRow(page, /^Listening: label a map/);
    await press(page, 'Start the task');
    await page.getByText('0 of 1 sections submitted').waitFor();
    await picture('7-lesson');
    await press(page, 'Back');
    // Waits for the skill's page to be back, or the next step back could start from the lesson.
    await page.getByRole('heading', { name: 'Listening', exact: true }).waitFor();
    await page.goBack();

    // The lesson that was begun but not submitted is now offered for continuing.
    await page.getByRole('button', { name: /^Continue: Listening: label a map/ }).waitFor();
    await pressRow(page, /^Confirm it with a level check/);
    await page.getByRole('radio', { name: 'Band 4.0' }).waitFor();
    await picture('8-level');
    await press(page, 'Take the band 4.0 test');
    await heading(page, 'Work alone, when you have time');
    await picture('9-pretest');
  });
});

it('logs a real score and deletes it, in Vietnamese on a small dark screen', async () => {
  const text = textsIn('vi-VN');
  const options = { language: 'vi-VN', colorScheme: 'dark', size: { width: 320, height: 640 } } as const;
  await travel('exam-real', options, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/exam/real-score?exam=ielts');
    const raise = text('exam.realScore.more').replace('{{skill}}', text('exam.skills.reading'));
    await press(page, text('exam.realScore.prevMonth'));
    // Pressed twice on purpose: the 5,0 awaited below is the score after both steps.
    await press(page, raise);
    await press(page, raise);
    await picture('1-form');
    await press(page, text('exam.realScore.save'));
    // Written with a decimal comma, as Vietnamese does. A locator searches anew at each use, so
    // the same one can later tell that the line is gone.
    const line = page.getByText(`${text('exam.skills.reading')} 5,0`);
    await line.scrollIntoViewIfNeeded();
    await picture('2-saved');

    await press(page, text('exam.realScore.remove'));
    // The confirming button has the same name as the one just pressed, and only the dialog tells
    // them apart.
    await page
      .locator('dialog')
      .getByRole('button', { name: text('exam.realScore.remove') })
      .click();
    await line.waitFor({ state: 'detached' });
  });
});
