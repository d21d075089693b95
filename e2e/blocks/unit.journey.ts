/*
 * Plays whole blocks as a learner would: listening, reading, writing, a quiz and a link to a
 * dictation. Answers are given partly before and partly after a break, so a total that comes out
 * right proves that the draft was kept. Each test goes on until the next block opens or the block
 * is left.
 */
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { giveVoice } from '../harness/voice';
import { choose, inView, leaveAndResume, openBlock } from './steps';

it('listens, reads and writes, leaving each block half-way and finding the answers again', () =>
  travel('blocks', {}, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'num_11_20/listen', 'At the market');
    await press(page, 'Listen');
    await page.getByText('Played 1 time').waitFor();
    await choose(page, 'B. Twelve');
    await picture('1-listen');
    await leaveAndResume(page);
    // Only the second question is answered after the break. "2 of 2" below therefore needs the
    // choice made before it.
    await page.getByRole('textbox').fill('11');
    await press(page, 'Check');
    await page.getByText('2 of 2 correct').waitFor();
    await press(page, 'Show transcript');
    await page.getByText('Here you are. That is eleven dollars.').waitFor();
    await picture('2-listened');
    await press(page, 'Continue');

    await heading(page, 'A lunch menu');
    // Wrong on purpose: the answer is eighteen. The same word must still be in the field after the
    // break.
    await page.getByRole('textbox').fill('eighty');
    await picture('3-read');
    await leaveAndResume(page);
    expect(await page.getByRole('textbox').inputValue()).toBe('eighty');
    await choose(page, 'A. The soup');
    await press(page, 'Check');
    await page.getByText('Answer: eighteen').waitFor();
    await picture('4-read-wrong');
    await press(page, 'Continue');

    await heading(page, 'What do you have at home?');
    await page.getByRole('textbox').fill('Me have twelve books and fifteen pens at home.');
    await leaveAndResume(page);
    // Nothing has been typed since the break, so the nine words counted are those of the draft.
    await page.getByText('9 words (at least 8)').waitFor();
    await press(page, 'Send');
    await page.getByText(/a linking word at the beginning/).waitFor();
    await picture('5-written');
    await press(page, 'Write it again');
    // `fill` replaces the whole text, so it doesn't matter whether the field still holds the first
    // version.
    await page.getByRole('textbox').fill('I have twelve books and fifteen pens at home.');
    await picture('6-rewriting');
    await press(page, 'Send the rewrite');
    await page.getByText('Your rewrite').waitFor();
    await picture('7-rewritten');
    await press(page, 'Continue');
    await heading(page, 'Order at a café');
  }));

it('answers a quiz on a small dark screen, in Vietnamese', () =>
  travel('quiz', { language: 'vi-VN', colorScheme: 'dark', size: { width: 320, height: 640 } }, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/quiz', 'Bạn nhớ được gì?');
    await choose(page, 'C. second');
    await picture('1-open');
    await leaveAndResume(page, 'vi-VN');
    await choose(page, 'B. in');
    // Three left of five: the answer from before the break and the one just given both count. A
    // lost draft would leave four.
    await page.getByText('Còn 3 câu chưa trả lời').waitFor();
    // A quiz can be checked with questions still open; they just don't count as right.
    await press(page, 'Kiểm tra');
    await inView(page.getByText('1/5 câu đúng'));
    await picture('2-graded');
    await press(page, 'Làm lại');
    // Starting over has to bring the first question back into sight by itself, as the learner was
    // down at the result.
    await inView(page.getByText('Which word is “2nd”?'));
    await choose(page, 'C. second');
    await press(page, 'Kiểm tra');
    await press(page, 'Tiếp tục');
    await page.waitForURL((url) => !url.pathname.endsWith('/quiz'));
  }));

it('goes to a dictation and back, and on to the end of the unit', () =>
  travel('link', {}, async (journey) => {
    const { page, picture } = journey;
    // Comes before the block is opened, so the page has its voice from the start.
    await giveVoice(page);
    await openBlock(journey, 'ordinals_1/link', 'Write what you hear');
    await press(page, 'Open');
    // The dictation is left without an answer. The block must notice the return and offer to open
    // it again.
    await press(page, 'Leave the listening lesson');
    await page.getByText('Back from the activity.').waitFor();
    await picture('1-returned');
    await press(page, 'Open again');
    await press(page, 'Play sentence');
    // Typed without the final full stop, and it still scores in full.
    await page.getByLabel('What did you hear?').fill('I’d like a coffee and a sandwich please');
    await press(page, 'Check');
    await press(page, 'Next sentence');
    // Skips sentences 4 to 8, five in all. The score stays at 100%, so skipped sentences don't
    // lower it.
    for (let sentence = 4; sentence <= 8; sentence += 1) {
      await page.getByText(`Sentence ${sentence}/8`).waitFor();
      await press(page, 'Skip this sentence');
    }
    await page.getByText('Done. Your score: 100%.').waitFor();
    await picture('2-done');
    await press(page, 'Continue');
    await heading(page, 'The night train');
    await picture('3-next');
    await press(page, 'Skip this block');
    // There is no further block after the skip, so the address must leave the blocks altogether.
    await page.waitForURL((url) => !url.pathname.startsWith('/path/block/'));
  }));
