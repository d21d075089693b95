/*
 * Goes through three drills as a learner would: a sound game of twelve turns, a pair of words to
 * tell apart and then say, and a dictation in a small window. The two sound drills depend on a
 * voice, which giveVoice provides before the page that needs it is opened. Each test ends by
 * checking where the drill leads or what it says about the last try.
 */
import type { Locator } from 'playwright-core';
import { travel } from './harness/journey';
import { comeBack, holdToSpeak, press } from './harness/learner';
import { giveVoice } from './harness/voice';

/** Waits until its lower edge can be seen, and isn't covered by the buttons below the page. */
const uncovered = async (part: Locator) =>
  part.page().waitForFunction(
    (element) => {
      // Without an element an empty rectangle stands in, and the result below is undefined, so the
      // wait goes on until it times out.
      const { x, bottom } = element?.getBoundingClientRect() ?? new DOMRect();
      // The point tested is 8 pixels from the left and 4 above the lower edge. If a button lies
      // over it, or it is outside the window, the element doesn't contain what is found there.
      return element?.contains(document.elementFromPoint(x + 8, bottom - 4));
    },
    await part.elementHandle(),
  );

it('plays one round of the sound game and goes on to the pair that was missed', async () => {
  await travel('sound-game', {}, async ({ page, open, picture }) => {
    await comeBack(page);
    await giveVoice(page);
    await open('/games/catch-sound');
    await page.getByRole('button', { name: 'Start' }).click();
    // A locator looks its button up afresh at each use, so this one serves all the turns.
    const next = page.getByRole('button', { name: 'Next' });
    // The words can't be told apart here, so that about half of the answers are wrong.
    for (let turn = 1; turn <= 12; turn += 1) {
      await page.getByText(`Turn ${turn}/12`).waitFor();
      await page
        .getByRole('button', { name: /^\w+, \/.+\/$/ })
        .first()
        .click();
      await page.getByText(/^(Correct!|The word you heard was)/).waitFor();
      // The button may be absent after an answer. Then nothing is pressed, and the next round of
      // the loop waits for the new turn number.
      if (await next.isVisible()) await next.click();
    }
    await page.getByText(/\/12 correct · best streak/).waitFor();
    await picture('result');
    // How the round went differs from run to run, so either button and any of the three pages will
    // do.
    await page.getByRole('button', { name: /^(Practise|Done)/ }).click();
    await page.waitForURL(/minimal-pairs|today|path/);
  });
});

it('has a word said that tells two sounds apart, and hears it at the second try', async () => {
  await travel('minimal-pairs', { sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    // Without a voice there is nothing to tell apart.
    await open('/lab/minimal-pairs');
    await press(page, 'Play word');
    await page.getByText(/^The words could not be played/).waitFor();
    await picture('silent');
    // The voice is added only now, after the message about its absence was seen, and the drill is
    // opened anew to start with it.
    await giveVoice(page);
    await open('/lab/minimal-pairs');
    await press(page, 'Play word');
    await page.getByRole('button', { name: /^think, / }).click();
    // The order of the verdicts counts: the first try is heard as the other word of the pair, the
    // second as the right one.
    for (const verdict of ['The app heard “sink”', 'Clear. The app heard “think”.']) {
      await holdToSpeak(page, 'Hold to say the word think', 'Listening to you…', 2000);
      await page.getByText(verdict).waitFor();
      await picture(verdict.startsWith('Clear') ? 'right' : 'wrong');
      const retry = page.getByRole('button', { name: 'Try again' });
      // isVisible answers at once without waiting, so it means something only after the verdict
      // has appeared.
      if (await retry.isVisible()) await retry.click();
    }
  });
});

it('marks a dictation with a mistake and leads on to the conversations', async () => {
  await travel('dictation', { size: { width: 320, height: 568 } }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/listening/dictation');
    await page.getByRole('textbox').fill('id like a coffee and a sandwich please');
    await page.getByRole('button', { name: 'Check' }).click();
    await page.getByText('Close, 1 word(s) do not match').waitFor();
    await page.getByText("Correct sentence: I'd like a coffee and a sandwich, please.").waitFor();
    await picture('marked');
    await page.getByRole('button', { name: 'Next sentence' }).click();
    await uncovered(page.getByRole('textbox'));
    // Nothing has been typed for this sentence, so the press brings a hint instead of a mark, and
    // the hint has to be in sight as well.
    await page.getByRole('button', { name: 'Check' }).click();
    await uncovered(page.getByText('Type what you hear, then press Check.'));
    // The count stands at 4 after the one "Next sentence" above, which leaves five to skip, and
    // the last skip leads on to the conversations.
    for (let sentence = 4; sentence <= 8; sentence += 1) {
      await page.getByText(`Sentence ${sentence}/8`).waitFor();
      await page.getByRole('button', { name: 'Skip this sentence' }).click();
    }
    await page.waitForURL('**/conversation');
  });
});
