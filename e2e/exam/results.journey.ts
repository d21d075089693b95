/*
 * Walks a learner through a short mock exam and then through its report. The first half gives each
 * part little to work with: one listening choice, no reading answer, one essay and two spoken
 * answers. The second half rests on those inputs, as the report quotes the choice, names the
 * mistake in the essay and compares the rewrite with the first grade.
 */
import { travel } from '../harness/journey';
import { comeBack, heading, press } from '../harness/learner';
import { talk } from './exam-hall';

/**
 * The words "the number increase" must stay as they are, because the report's button for the error
 * is looked up by them. The twenty repeats only add length.
 */
const ESSAY = `  In 2010 the number increase. ${'One town grew, while the other one slowly lost its people. '.repeat(20)}`;

it('reads the result of a mock, reviews its answers, rewrites the essay and says an answer again', async () => {
  await travel('exam-results', { sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/exam/pretest?exam=ielts&item=mock.01&title=Mock&minutes=70');
    await page.getByRole('button', { name: /^Start/ }).click();
    await page.getByRole('radio', { name: 'A single room' }).click();
    await press(page, 'Submit this section');
    // The button on the page has the same name, so the search starts from the dialog.
    await page.getByRole('dialog').getByRole('button', { name: 'Submit this section' }).click();
    await press(page, 'See all 3 questions');
    await press(page, 'Submit this section');
    await page.getByRole('textbox', { name: 'Your writing' }).fill(ESSAY);
    await press(page, 'Submit for grading');
    await talk(page);
    await press(page, 'Next question');
    await press(page, 'I am ready to talk');
    await talk(page);
    await press(page, 'Done, grade it');

    await heading(page, 'Report: Full mock test 1');
    await picture('1-result');
    await press(page, 'See Listening details');
    await page.getByText('You wrote: A single room').waitFor();
    await picture('2-answers');
    await press(page, 'Back');

    await press(page, 'See Writing details');
    await press(page, 'Error 1: the number increase');
    // The explanation lay below the essay, off the screen.
    await page.waitForFunction(
      (line) => (line?.getBoundingClientRect().bottom ?? Infinity) < innerHeight,
      await page.getByText('the number increases').elementHandle(),
    );
    await picture('3-error');
    await press(page, 'Rewrite this task');
    // A string pattern replaces the first match only, which is the mistake itself: the rewrite
    // starts with "In 2010 the number rose."
    await page.getByRole('textbox', { name: 'Rewrite box' }).fill(ESSAY.replace('increase', 'rose'));
    await picture('4-editor');
    await press(page, 'Send the rewrite');
    await page.getByText('4.0 → 4.5').waitFor();
    await picture('5-rewritten');
    await press(page, 'Back');

    await press(page, 'See Speaking details');
    await press(page, 'See a model answer at band 6.0');
    await picture('6-speaking');
    await talk(page, 'Record the answer again');
    await page.getByText('This time you said').scrollIntoViewIfNeeded();
    await picture('7-retake');
  });
}, 120_000);
