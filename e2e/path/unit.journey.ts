/*
 * Two journeys on the preview path. The first completes one block of a unit, fails another and
 * goes on to the stage screens, while the count of done blocks is compared in the unit, the result
 * and the map. The second checks that going back in the browser shows the old screen itself and
 * not a new copy.
 */
import { choose } from '../blocks/steps';
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { previewPath } from '../harness/path-preview';

it('goes from the map through a unit to its result, back into the unit, and on to the stages', () =>
  travel('path', {}, async ({ page, open, picture }) => {
    const tap = (name: RegExp) => page.getByRole('button', { name }).click();
    await previewPath(page);
    await open('/');
    await page.getByText('Start: review 7 cards').waitFor();
    await page.getByRole('button', { name: 'Later' }).waitFor();
    await picture('1-map');

    await tap(/^Numbers 11 to 20/);
    await page.getByText(/^0 of \d+ blocks done/).waitFor();
    await tap(/^A lunch menu/);
    await page.getByRole('textbox').fill('eighteen');
    await choose(page, 'B. The chicken with rice');
    await press(page, 'Check');
    await page.getByText('2 of 2 correct').waitFor();
    await press(page, 'Close');
    // The first block was answered correctly, and closing it must already show in the unit's
    // count.
    await page.getByText(/^1 of \d+ blocks done/).waitFor();

    await tap(/^What do you remember/);
    await page.getByRole('radio').first().click();
    await press(page, 'Check');
    await press(page, 'Continue');
    await heading(page, 'Part of Numbers 11 to 20 done');
    // The second block was handed in but not passed, so the count stays at 1 here and on the map
    // below.
    await page.getByRole('img', { name: /^blocks done: 1\// }).waitFor();
    await picture('2-result');
    await press(page, 'Continue this lesson');
    await page.getByText(/Not passed yet/).waitFor();
    await picture('3-unit');
    await press(page, 'Back');
    await page.getByText(/^1\/\d+ blocks$/).waitFor();

    await tap(/^Stage 3/);
    await heading(page, "This week's plan");
    await picture('4-exam-stage');
    await tap(/^Label a diagram/);
    await heading(page, 'Reading: label a diagram');
    // The browser's back leaves the task and returns to the stage; the app's Back then leads to
    // the map.
    await page.goBack();
    await press(page, 'Back');
    await tap(/^Stage 1/);
    await heading(page, 'Topics in this stage');
    await picture('5-stage');
    await press(page, 'What it takes to pass');
    await page.getByText('You need 80% of skills solid. 5 more to go.').waitFor();
    await picture('6-stage-pass');
  }));

it('keeps the screen that the page was loaded on when the browser goes back to it', () =>
  travel('path-back', {}, async ({ page, open }) => {
    await previewPath(page);
    await open('/path/unit/num_11_20');
    const block = page.getByRole('button', { name: /^A lunch menu/ });
    // A handle points at this very element, whereas a locator would also find a new one with the
    // same name.
    const before = await block.elementHandle();
    await block.click();
    await page.getByRole('textbox').waitFor();
    await page.goBack();
    await block.waitFor();
    // A screen built anew would leave the old element detached, and isConnected would be false. A
    // missing handle fails too, as undefined is not true.
    expect(await before?.evaluate((element) => element.isConnected)).toBe(true);
  }));
