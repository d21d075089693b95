/*
 * Sets a learning goal from the explore screen, accepts the stage that the app then suggests, and
 * changes the goal from the exam's hub. The second save has to show up in the hub's summary line,
 * and Back must lead to the explore screen.
 */
import { choose } from '../blocks/steps';
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { previewPath } from '../harness/path-preview';

it('sets a new goal for an exam that has none, changes the stage, and ends at the exam’s hub', () =>
  travel('path-goal', { colorScheme: 'dark' }, async ({ page, open, picture }) => {
    await previewPath(page);
    await open('/path/explore');
    await page.getByText('Exam practice').waitFor();
    await picture('1-explore');
    await page.getByRole('button', { name: /^Exam practice/ }).click();

    await heading(page, 'Learning goal');
    await choose(page, 'Target score 7');
    // The score is typed with a decimal comma, which the form must accept.
    await page.getByRole('textbox').fill('5,5');
    await page.getByRole('radio', { name: /^40 minutes a day/ }).click();
    await picture('2-form');
    await press(page, 'Save goal');
    await page.getByText(/^Your real score fits Your goal better than Foundation/).waitFor();
    await press(page, 'Move to Your goal');
    await heading(page, 'IELTS preparation');
    await page.getByText('The band you entered').waitFor();

    await press(page, 'Change goal');
    // Only the target changes here; the hub must then name 7.5.
    await choose(page, 'Target score 7.5');
    await press(page, 'Save goal');
    await page.getByText(/^Academic · .*7\.5/).waitFor();
    await press(page, 'Back');
    await heading(page, 'Explore');
  }));
