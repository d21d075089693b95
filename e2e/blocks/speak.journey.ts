/*
 * Takes a speak block from the first turn to its grade, with a sound file as the microphone.
 */
import { travel } from '../harness/journey';
import { holdToSpeak, press } from '../harness/learner';
import { openBlock } from './steps';

it('talks with the partner in a speak block, has it graded and goes on', async () => {
  await travel('block-speak', { sound: 'sentence.wav' }, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/speak', 'Talk about your dates');
    await press(page, 'Start speaking');
    // Grading needs at least one turn, so this hint has to show before the learner has spoken.
    await page.getByText('Say at least one turn before grading.').waitFor();
    await holdToSpeak(page, 'Hold to speak', 'Release when you finish', 2200);
    await page.getByText('What are your plans for the evening?').waitFor();
    await picture('talk');
    await press(page, 'Done, grade my speaking');
    await page.getByText('Used 1 of 2 lesson words').waitFor();
    await picture('result');
    await press(page, 'Continue');
    // The next block is recognised by its address, not by a title.
    await page.waitForURL('**/ordinals_1/quiz');
  });
});
