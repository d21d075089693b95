/*
 * Goes through the three kinds of block that mix tapping or typing with speech: grammar, sounds
 * and spelling. A sound file stands in for the learner's voice. Each test breaks off half-way,
 * resumes from the draft and ends on the title of the block that follows, so both the saved state
 * and the way onward are covered.
 */
import { travel } from '../harness/journey';
import { heading, holdToSpeak, press } from '../harness/learner';
import { textsIn } from '../harness/texts';
import { choose, inView, leaveAndResume, openBlock } from './steps';

const sound = 'sentence.wav';

it('leads through a grammar point, takes it up where it was left, and goes on to the next block', async () => {
  await travel('block-grammar', { sound }, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/grammar', 'Saying dates');
    await page.getByText('Step 1 of 5').waitFor();
    await picture('see');
    await press(page, 'Next');
    await page.getByText('Step 2 of 5').waitFor();
    await press(page, 'Next');
    // Wrong on purpose, so that the verdict has to show the right answer.
    await choose(page, 'two');
    await press(page, 'Check');
    await page.getByText('Answer: second').waitFor();
    await picture('verdict');

    // The verdict was already given, so the draft opens at the next exercise without a press on
    // "Next".
    await leaveAndResume(page);
    // The chips are pressed in the order of the sentence. The last one follows after the picture,
    // which shows the sentence still incomplete.
    for (const chip of ['It', 'is', 'the fifth']) await press(page, chip);
    await picture('reorder');
    await press(page, 'of April');
    await press(page, 'Check');
    await press(page, 'Next');
    await page.getByLabel('Your rewritten sentence').fill('Today is the first of July.');
    await press(page, 'Check');
    await press(page, 'Next');

    await holdToSpeak(page, 'Hold to speak', "Release when you're done", 2500);
    await page.getByText('86 · clear').waitFor();
    await picture('spoken');
    await press(page, 'Next');
    await page.getByLabel('Your sentences').fill('My birthday is on the third of May.');
    await picture('write');
    await press(page, 'Submit');
    await page.getByText('Step 5 of 5 · Result').waitFor();
    await picture('result');
    await press(page, 'Continue');
    await heading(page, 'Signing up for a class');
  });
});

it('keeps a sorting over a break, then reads aloud and goes on to the next block', async () => {
  const text = textsIn('vi-VN');
  // `as const` keeps the language and the colour scheme as exact values instead of plain strings.
  const options = { sound, language: 'vi-VN', colorScheme: 'dark', size: { width: 320, height: 640 } } as const;
  await travel('block-sound', options, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/sound', 'Các âm');
    await picture('rule');
    await choose(page, 'third: /θ/');
    await leaveAndResume(page, 'vi-VN');
    await choose(page, 'sixth: /t/');
    // Six left of eight words: "third" from before the break and "sixth" from after it both count.
    // A lost draft would leave seven.
    await page.getByText('Còn 6 từ chưa xếp').waitFor();
    await picture('sort');
    await press(page, text('blockSound.toSay'));
    await picture('say');

    await holdToSpeak(page, text('blockSound.holdToSpeak'), text('blockSound.releaseWhenDone'), 2500);
    await page.getByText(text('blockSound.score')).waitFor();
    await picture('score');
    // One word was read aloud; the next is skipped, and then the block can be checked.
    for (const button of ['nextSay', 'skipSay', 'check']) await press(page, text(`blockSound.${button}`));
    await inView(page.getByText(/^Đúng \d+\//));
    await page.getByText('“sixth”: đúng là /s/').waitFor();
    await picture('result');
    await press(page, text('blockSound.continue'));
    await heading(page, 'Đánh vần tên');
  });
});

it('keeps typed letters over a break, hears a spelling and goes on to the next block', async () => {
  await travel('block-spell', { sound }, async (journey) => {
    const { page, picture } = journey;
    // A locator looks its element up at each use, so this one still works after the page has been
    // loaded again.
    const name = page.getByRole('textbox', { name: 'Type the name' });
    await openBlock(journey, 'ordinals_1/spell', 'Names, letter by letter');
    await name.fill('Bak');
    await leaveAndResume(page);
    // Wherever the finger lands, the next letter comes last.
    await name.click({ position: { x: 20, y: 20 } });
    await page.keyboard.type('er');
    expect(await name.inputValue()).toBe('Baker');
    await picture('type');
    await press(page, 'Next item');
    await page.getByText('Item 2 of 5').waitFor();
    // One letter off, which the result explains further down.
    await name.fill('Gill');
    // Three presses lead from item 2 to item 5, with nothing typed into items 3 to 5. The last
    // item has a different button.
    for (let item = 2; item < 5; item += 1) await press(page, 'Next item');
    await press(page, 'Next: spell aloud');

    await page.getByLabel('What you will spell').fill('Lan');
    await holdToSpeak(page, 'Hold to spell', 'Release when done', 2500);
    await page.getByText('1 letter does not match').waitFor();
    await picture('heard');
    await press(page, 'Check');
    // "Baker" is the one that is right. "Gill" is wrong, and the items left blank count as not
    // right.
    await page.getByText('1 of 5 items right').waitFor();
    await page.getByText('You typed G; it is J. These two letters sound alike').waitFor();
    await picture('result');
    await press(page, 'Continue');
    await heading(page, 'The night train');
  });
});
