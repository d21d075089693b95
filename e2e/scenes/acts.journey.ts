/*
 * Learns scenes in the browser from the first act to the summary: one with a video clip, one drawn
 * as a comic and one of voices alone. These three go through the same five acts in order: watch,
 * learn the words, fill the gaps, role play, your turn. The order of the presses matters, since a
 * button often appears only as the result of the step before. A further test checks that the
 * choices and the line to say can be reached in a low window.
 */
import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack, heading, holdToSpeak, press } from '../harness/learner';

/**
 * The same words may stand in several places, and waiting on more than one match would throw, so
 * the first is taken.
 */
const see = (page: Page, text: string | RegExp) => page.getByText(text).first().waitFor();
const speak = (page: Page) => holdToSpeak(page, 'Hold to speak', 'Let go when you finish', 2200);

it('learns a scene with a clip through all its acts, leaving in each and coming back', async () => {
  await travel('scene-clip', { sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    // Goes out to the acts and on to the list of scenes, then in again. The button passed in says
    // where the scene has to resume, so a lost or wrongly counted act makes the last press fail.
    async function leaveAndContinue(button: string) {
      await press(page, 'Back to the acts of At the café');
      // count reads the page at once without waiting, so the video has to be gone as soon as the
      // acts are shown.
      expect(await page.locator('video').count()).toBe(0);
      await press(page, 'Back');
      await page.getByRole('button', { name: /^At the café/ }).click();
      await press(page, button);
    }
    await comeBack(page);
    await open('/vocab/scenes');
    await see(page, 'Learned 0/1 items');
    await picture('list');
    await page.getByRole('button', { name: /^At the café/ }).click();
    await press(page, 'Start: Watch');
    await press(page, 'Watch the scene');
    // The act was left while the scene was being watched, so it isn't done: the button still says
    // "Start", where the later ones say "Continue".
    await leaveAndContinue('Start: Watch');

    await press(page, 'Watch the scene');
    await page.getByRole('button', { name: 'Answer the question' }).waitFor();
    // Gives 640 only for a clip that has played to its end with a picture of that width. One still
    // playing gives false, and one without a picture gives 0.
    expect(await page.locator('video').evaluate((clip: HTMLVideoElement) => clip.ended && clip.videoWidth)).toBe(640);
    await picture('listen');
    await press(page, 'Answer the question');
    await press(page, 'A coffee');
    await press(page, 'Next: act 2, Learn the words');
    // Act 1 is finished by now, so coming back has to lead to act 2 and not to the question again.
    await leaveAndContinue('Continue: Learn the words');

    await press(page, 'Done, on to practice');
    await leaveAndContinue('Continue: Fill the gaps');

    // A wrong pick comes first and "coffee" then fills the gap. This miss is why the acts show "0%
    // right first time" at the end.
    await press(page, 'juice');
    await press(page, 'coffee');
    await press(page, 'Next');
    await leaveAndContinue('Continue: Role play');

    await speak(page);
    await see(page, 'You can say it again');
    await picture('role');
    await press(page, 'Next: act 5, Your turn');
    await leaveAndContinue('Continue: Your turn');

    await speak(page);
    await see(page, 'You used on your own: coffee');
    await press(page, 'See the summary');
    await heading(page, 'Scene done, 1 item added to your reviews');
    await press(page, 'Back to the acts of At the café');
    await see(page, '0% right first time');
    await see(page, '5/5 acts');
    await picture('finished');
  });
});

it('learns a comic through all its acts', async () => {
  await travel('scene-comic', { sound: 'sentence.wav', colorScheme: 'dark' }, async ({ page, open, picture }) => {
    const bubble = (name: string) => page.getByRole('img', { name }).waitFor();
    await comeBack(page);
    await open('/vocab/scene/night_train');
    // Act 2 is opened with act 1 not yet done. The app asks about it, and "Watch first" leads into
    // act 1.
    await page.getByRole('button', { name: /^Act 2/ }).click();
    await see(page, 'Watch first?');
    await press(page, 'Watch first');
    await press(page, 'Next part');
    await press(page, 'Watch the scene');
    await bubble('Mia says: Hello! My name is Mia.');
    await see(page, 'Part 3 of 3');
    // This was the last of the three parts, so the same button now ends the watching and brings up
    // the question.
    await press(page, 'Next part');
    await picture('listen');
    await press(page, 'Answer the question');
    await press(page, 'Hanoi');
    await picture('question');
    await press(page, 'Next: act 2, Learn the words');

    await see(page, 'In the scene, Mia says');
    await picture('word');
    // Saying that a word is known isn't enough: its meaning has to be picked in a quick check
    // before the next word.
    await press(page, 'I know this');
    await press(page, 'how you say what you are called');
    await picture('quick-check');
    await press(page, 'Next word');
    await see(page, 'word 2/3');
    await press(page, 'Next word');
    await press(page, 'Done, on to practice');
    await heading(page, 'Learn the whole group');
    await picture('units');
    await press(page, 'Next: act 3, Fill the gaps');

    await bubble('Mia says: Nice to _____ you, Sam.');
    await press(page, 'meet');
    await picture('gap');
    await press(page, 'Next');
    await speak(page);
    await press(page, 'Next: act 5, Your turn');
    await press(page, 'I need a hint');
    await speak(page);
    // A hint was asked for before speaking, and the phrases said after it are still listed.
    await see(page, "You used on your own: my name is, i'm from");
    await picture('turn');
    await press(page, 'See the summary');
    await heading(page, 'Scene done, 3 items added to your reviews');
    await picture('end');
  });
});

it('keeps the choices and the line to say within reach in a low window', async () => {
  await travel('scene-low', { size: { width: 740, height: 380 } }, async ({ page, open }) => {
    // Playwright would also scroll what is clipped, which no finger can.
    async function scrollTo(text: string) {
      const target = await page.getByText(text, { exact: true }).elementHandle();
      // Polls until the text can be touched. On each try it scrolls the ancestors to their ends,
      // then tests a point 4 pixels inside the top left corner of the text. Text that stays
      // clipped or covered fails by running out of time.
      await page.waitForFunction((element) => {
        if (!element) return false;
        for (let box = element.parentElement; box; box = box.parentElement) {
          // Ancestors that merely hide their overflow are left alone, though a script could move
          // those, too.
          if (getComputedStyle(box).overflowY === 'auto') box.scrollTop = box.scrollHeight;
        }
        const place = element.getBoundingClientRect();
        // Both calls count from the corner of the window. Outside it elementFromPoint gives null,
        // for which contains is false, so the polling goes on.
        return element.contains(document.elementFromPoint(place.left + 4, place.top + 4));
      }, target);
    }
    await comeBack(page);
    await open('/vocab/scene/night_train?act=cloze');
    await scrollTo('know');
    await open('/vocab/scene/night_train?act=role');
    // scrollTo looks its text up once and keeps that element, so the act should be drawn before it
    // is called.
    await page.getByRole('button', { name: 'Hold to speak' }).waitFor();
    await scrollTo("Hi, Mia. I'm from Hanoi.");
  });
});

it('learns a scene of voices alone through all its acts, on a tablet', async () => {
  const size = { width: 1024, height: 700 };
  await travel('scene-voices', { sound: 'sentence.wav', size }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/vocab/scene/n_mock_wifi?act=listen');
    // This browser has no voice, and a line that fails leads nowhere by itself.
    await press(page, 'Listen to the scene');
    await see(page, 'No English voice on this device.');
    await page.getByRole('button', { name: 'Keep listening' }).waitFor();
    await press(page, 'Already listened, go to the question');
    // A wrong answer, which offers to play the scene again; "On the fridge" below is the one that
    // opens the way to act 2.
    await press(page, 'On the desk');
    await press(page, 'Listen again');
    await picture('listen');
    await press(page, 'Already listened, go to the question');
    await press(page, 'On the fridge');
    await press(page, 'Next: act 2, Learn the words');
    await press(page, 'Next word');
    await press(page, 'Done, on to practice');
    await press(page, 'Hear the line again');
    await press(page, 'figure out');
    await press(page, 'Next');
    await speak(page);
    await press(page, 'Next: act 5, Your turn');
    await speak(page);
    await press(page, 'See the summary');
    await heading(page, 'Scene done, 2 items added to your reviews');
  });
});
