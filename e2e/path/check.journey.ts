/*
 * Runs the two kinds of check on the preview path: one for a topic, left in its second part and
 * resumed, and one for the end of a stage, skipped throughout. What was done, typed or skipped in
 * the first must survive the pause and show in its result.
 */
import { choose } from '../blocks/steps';
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { previewPath } from '../harness/path-preview';

it('leaves a topic check half-way, resumes it, and goes on from its result to the stage pass', () =>
  travel('check', {}, async ({ page, open, picture }) => {
    const tap = (name: RegExp) => page.getByRole('button', { name }).click();
    const part = (n: number, count: number) => page.getByText(`Part ${n}/${count}`).waitFor();
    // Waits for the number of each part before it presses, since the button has the same name in
    // all of them.
    async function skip(parts: number[], count: number) {
      for (const n of parts) {
        await part(n, count);
        await press(page, 'Skip this part');
      }
    }
    await previewPath(page);
    await open('/path/check?kind=topic&ref=numbers');
    await heading(page, 'Review the topic you just learned');
    await picture('1-intro');
    await press(page, 'Start · 5 min');

    await part(1, 6);
    await page.getByRole('textbox').last().fill('eleven');
    await press(page, 'Check');
    await page.getByText('Not passed this time.').waitFor();
    await picture('2-part');
    // A part that was not passed still counts as done, which is why the offer to resume says 1/6.
    await press(page, 'Continue');
    await part(2, 6);
    await page.getByRole('textbox').fill('eighteen');
    // The second part is left with a typed answer that was not checked; the same word must be in
    // the box after resuming.
    await press(page, 'Close');
    await press(page, 'Pause');

    // The periodic check is offered first; the topic's comes up at the next visit.
    await press(page, 'Later');
    await page.getByRole('tab', { name: 'Review' }).click();
    await page.getByRole('tab', { name: 'Path' }).click();
    await page.getByText('You finished a topic').filter({ visible: true }).waitFor();
    await press(page, 'Start');
    await press(page, 'Continue (1/6 parts)');
    await part(2, 6);
    expect(await page.getByRole('textbox').inputValue()).toBe('eighteen');
    await choose(page, 'B. The chicken with rice');
    await press(page, 'Check');
    await press(page, 'Continue');
    // Parts 1 and 2 were answered and 3 to 6 are skipped: hence "skipped 4 parts" and then 2/6
    // done.
    await skip([3, 4, 5, 6], 6);
    await page.getByText(/^You skipped 4 parts/).waitFor();
    await picture('3-skipped');
    await press(page, 'Finish the check');
    await page.getByRole('img', { name: 'Parts done: 2/6' }).waitFor();
    await picture('4-result');
    await press(page, 'Back to path');

    await tap(/^Stage 1/);
    await press(page, 'What it takes to pass');
    await page.getByText(/^You need 80% of skills solid/).waitFor();
    await picture('5-stage-pass');
    await press(page, 'Take the end-of-stage check');
    await press(page, 'Start · 30 min');
    // With all four parts skipped the check can still be finished, but it is not passed.
    await skip([1, 2, 3, 4], 4);
    await press(page, 'Finish the check');
    await heading(page, 'Not passed this time');
    await press(page, 'See what it takes to pass the stage');
    await press(page, 'Back');
    await heading(page, 'Topics in this stage');
  }));
