/*
 * Takes the placement test from the microphone step to the today page, once for each self-reported
 * level from 1 to 3. The level decides the parts: 1 brings twelve listening questions, 2 five
 * sentences to read, and 3 the five sentences followed by three spoken answers. The first run also
 * comes back later by way of a suggestion to take the test.
 */
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { answerAloud, arriveAtMic, pickWord, readAloud, see } from './test-taker';

it('places a beginner by listening, and later suggests the test again', async () => {
  await travel('placement-1', {}, async ({ page, open, picture }) => {
    await arriveAtMic(page, 1);
    await open();
    await press(page, 'Allow microphone');
    await see(page, 'Question 1/12');
    await picture('1-listen');
    // The first choice is taken each time, right or not. At n = 12 the button is "Finish
    // listening" instead of "Next question".
    for (let n = 1; n <= 12; n += 1) await pickWord(page, n, 12);
    await see(page, 'Foundations · starting at Survival');
    await picture('2-result');
    await press(page, 'See my path');
    await press(page, 'Continue');
    await page.waitForURL('**/today');

    await open('/assessment/suggest?case=hard');
    await heading(page, 'Lessons look a bit hard for you');
    await picture('3-suggestion');
    // Leaving before a question is answered must lead back to today, too.
    await press(page, 'Take the test');
    await press(page, 'Leave the test');
    await page.waitForURL('**/today');
  });
});

it('places a learner who can’t speak yet by sentences alone', async () => {
  await travel('placement-2', { sound: 'sentence.wav' }, async ({ page, open }) => {
    await arriveAtMic(page, 2);
    await open();
    await press(page, 'Allow microphone');
    for (let n = 1; n <= 5; n += 1) await readAloud(page, `Sentence ${n}/5.`);
    await see(page, 'Main path · starting at Spoken core');
    await press(page, 'See my path');
    await page.waitForURL('**/today');
  });
});

it('places a learner who can speak by sentences and answers', async () => {
  await travel('placement-3', { sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await arriveAtMic(page, 3);
    await open();
    await press(page, 'Allow microphone');
    await see(page, 'Part 1/2');
    await picture('1-read');
    for (let n = 1; n <= 5; n += 1) await readAloud(page, `Sentence ${n}/5.`);
    await see(page, 'Part 2/2');
    await picture('2-answer');
    // Each answer waits for a clock of 0:03 or more, so three of them use at least nine of the 150
    // seconds allowed below.
    for (let n = 1; n <= 3; n += 1) await answerAloud(page, n);
    await see(page, 'Main path · starting at Spoken core');
    await picture('3-result');
    await press(page, 'See my path');
    await page.waitForURL('**/today');
  });
}, 150_000);
