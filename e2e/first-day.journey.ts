/*
 * Plays a beginner's whole first day twice, once over the lessons of the home tab and once over
 * the path's session. Both start with the same arrival through sign-in, questions and placement,
 * and share the helpers for speaking and for reviewing cards. The steps build on each other:
 * minutes, words and cards done earlier are what the tabs are expected to show later, so a step
 * that is added or dropped changes the numbers further down.
 */
import type { Page } from 'playwright-core';
import { choose } from './blocks/steps';
import { travel } from './harness/journey';
import { heading, holdToSpeak, press } from './harness/learner';
import { allowPath } from './harness/path-preview';
import { giveVoice } from './harness/voice';
import { pickWord, see } from './placement/test-taker';

const SPEAKING = { sound: 'sentence.wav' };
/** A whole day takes a minute or so, and several on a busy machine. */
const DAY_MS = 300_000;

/**
 * Takes a pattern, for names that vary or go on after the part that matters; press wants the exact
 * name.
 */
const tap = (page: Page, name: RegExp) => page.getByRole('button', { name }).click();
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
const find = (page: Page, role: 'button' | 'img', name: string | RegExp) => page.getByRole(role, { name }).waitFor();

/** From the welcome to the home tabs, as a beginner who is placed by listening. */
async function arrive(page: Page, open: () => Promise<void>) {
  await giveVoice(page);
  // An init script runs before the page's own scripts at each load, so it must be added before the
  // app is opened.
  await page.addInitScript(() => localStorage.setItem('app\\guide.voice', 'false'));
  await open();
  await press(page, 'Get started');
  await heading(page, 'Enter the verification code');
  await page.getByRole('textbox').fill('123456');
  await press(page, 'Confirm');
  const questions = [
    ['What is your mother tongue?', /Tiếng Việt/],
    ['Which language do you want', /^English/],
    ['How well do you know', /^Just starting/],
    ['Why are you learning', /^Travel/],
  ] as const;
  // Waiting for each heading keeps an answer from being looked for on the question before.
  for (const [question, name] of questions) {
    await heading(page, question);
    await page.getByRole('radio', { name }).click();
    await press(page, 'Continue');
  }
  await press(page, 'Allow microphone');
  for (let n = 1; n <= 12; n += 1) await pickWord(page, n, 12);
  await press(page, 'See my path');
  await press(page, 'Continue');
}

async function say(page: Page, answer: string, button = 'Hold to speak') {
  // The 2200 milliseconds count from the moment the page shows that it listens, not from the
  // press.
  await holdToSpeak(page, button, 'Release when you finish', 2200);
  await see(page, answer);
}

/**
 * The result is unknown because nobody reads it: press gives nothing, while holdToSpeak gives the
 * time it held.
 */
type Answer = (page: Page) => Promise<unknown>;
/**
 * The dot stands for the apostrophe, straight or curly.
 */
const forget: Answer = (page) => tap(page, /^Can.t remember/);
const pressed =
  (name: string): Answer =>
  (page) =>
    press(page, name);
/**
 * One answer for each card that is due on the first day, in the order of the cards. The fourth
 * card has a button of its own instead of "Can't remember".
 */
const DUE_WORDS = [forget, forget, forget, pressed('Show the correct sentence')];

/**
 * The number of answers is also the number of cards expected: four answers wait for "card 1/4" to
 * "card 4/4". One card more or less in the app therefore fails at the first card.
 */
async function review(page: Page, answers: Answer[]) {
  for (const [index, answer] of answers.entries()) {
    await see(page, `card ${index + 1}/${answers.length}`);
    await answer(page);
    await press(page, 'Next card');
  }
  await press(page, 'Done');
}

it(
  'takes a new learner through today’s lessons, and shows the day on the tabs',
  () =>
    travel('first-day', SPEAKING, async ({ page, open, picture }) => {
      await arrive(page, open);
      await see(page, '42/60 minutes this week');
      await press(page, 'Continue: Review');
      await review(page, DUE_WORDS);
      await press(page, 'Continue: New words');
      const meanings = [
        'a hot drink made from roasted beans',
        'a drink made from fruit',
        'what comes out of the tap',
        'baked food, made from flour',
        'a hot drink made with dried leaves',
        'not big',
        'a polite way to ask for something',
        'packed, so that you can take it with you',
      ];
      // The list follows the order in which the app teaches the words, and its length is the 8
      // that the summary and the home tab report.
      for (const meaning of meanings) {
        await page.waitForURL('**/vocab/card*');
        await press(page, 'Next');
        await choose(page, meaning);
        await press(page, 'Next');
        await heading(page, 'Say it');
        // The exact name leaves out longer ones that merely contain "Skip". A click refuses
        // several matches, so the last one is picked.
        await page.getByRole('button', { name: 'Skip', exact: true }).last().click();
      }
      for (let turn = 1; turn <= 3; turn += 1) {
        await page.getByLabel(`Turn ${turn}/3`).waitFor();
        await page.getByRole('button', { name: 'Skip', exact: true }).last().click();
      }
      await heading(page, 'You just learned 8 new words');
      await press(page, 'Done');

      await press(page, 'Continue: Listening');
      // The lesson opens at sentence 3 of 8 here, so the loop runs six times.
      for (let sentence = 3; sentence <= 8; sentence += 1) {
        await see(page, `Sentence ${sentence}/8`);
        // Whoever has heard the last one is through.
        if (sentence === 8) await press(page, 'Play sentence');
        await press(page, 'Skip this sentence');
      }
      await page.getByRole('radio', { name: '2 Basic' }).click();
      await tap(page, /Airport check-in/);
      await press(page, 'passport. Tap to see the meaning');
      // This adds the one card that makes a second review possible later in the day.
      await press(page, 'Save for review');
      await see(page, 'Saved for review');
      await page.keyboard.press('Escape');
      await say(page, 'How many bags');
      await say(page, 'You can say');
      // This turn has another button, as the learner is to say a given English sentence.
      await say(page, 'an aisle seat', 'Hold to say the English sentence');
      await say(page, 'This scene has wrapped up.');
      await press(page, 'See summary');
      await press(page, 'Done');

      await see(page, '47/60 minutes this week');
      await find(page, 'button', 'New words. Done · 8 words');
      await find(page, 'button', 'Talk with the AI. Done');
      await picture('1-today');
      // The word saved at the airport.
      await press(page, 'Continue: Review');
      await review(page, [forget]);
      // The four cards of the morning and the one saved word make 5.
      await find(page, 'button', 'Review. Done · 5 cards');
      // A count doesn't wait for anything. The lookup before it makes sure that the tab is drawn,
      // or 0 could mean an empty screen.
      expect(await page.getByRole('button', { name: /^Continue/ }).count()).toBe(0);

      await openTab(page, 'Practice');
      await openTab(page, 'Vocabulary');
      await see(page, 'Learning · 54 learned');
      await picture('2-words');
    }),
  DAY_MS,
);

it(
  'takes a new learner through the path’s session, and shows the day on the tabs',
  () =>
    travel('first-day-path', SPEAKING, async ({ page, open, picture }) => {
      // Has to come before the app is opened, because it changes the script while that is being
      // loaded.
      await allowPath(page);
      await arrive(page, open);
      await tap(page, /Start: review 7 cards$/);
      await tap(page, /^Review 7 cards/);
      const sentences = ['I have two brothers.', 'My birthday is on the third of May.'];
      // The path's cards word the hint differently from the talks, which is why this doesn't go
      // through say.
      const speak: Answer = () => holdToSpeak(page, 'Hold to speak', 'Let go when you finish', 2200);
      // Four words, two sentences and one spoken card make the 7 that the buttons announced.
      await review(page, [...DUE_WORDS, ...sentences.map(pressed), speak]);
      await find(page, 'img', 'Grammar errors: 0');

      await openTab(page, 'Path');
      await tap(page, /Start: lesson Numbers 11 to 20$/);
      await press(page, 'Start: New words');
      // Keys that are words keep the order in which they are written, so the loop follows the
      // lesson: for "eleven" it chooses "11".
      for (const [word, number] of Object.entries({ eleven: 11, twelve: 12, fifteen: 15, twenty: 20 })) {
        await heading(page, word);
        await press(page, 'Continue');
        await choose(page, `${number}`);
        // The button has another name on the last word; the pattern accepts both, so the loop
        // needn't know where it ends.
        await tap(page, /^(Next word|Finish words)$/);
      }
      await see(page, '4 of 4 words chosen right first time');
      await press(page, 'Continue');

      // The first two of the five steps are only read. The three exercises after them give the "3
      // of 3 correct"; the skipped speaking and writing don't count.
      for (const step of [1, 2]) {
        await see(page, `Step ${step} of 5`);
        await press(page, 'Next');
      }
      await choose(page, 'pens');
      // The first Check and Next still belong to "pens". The words between are pressed in the
      // order of the sentence.
      for (const name of ['Check', 'Next', 'I', 'have', 'twelve', 'apples', 'Check', 'Next']) await press(page, name);
      await page.getByLabel('Your rewritten sentence').fill('I see two cats.');
      for (const name of ['Check', 'Next', 'Skip speaking', 'Skip writing']) await press(page, name);
      await see(page, '3 of 3 correct');
      await press(page, 'Continue');

      await choose(page, 'B. Twelve');
      await page.getByRole('textbox').fill('eleven');
      await press(page, 'Check');
      await press(page, 'Continue');
      // The menu is opened but left unfinished, so the unit later shows 3 blocks done.
      await heading(page, 'A lunch menu');
      await press(page, 'Close');
      await press(page, 'Leave');
      await press(page, 'Back');

      await tap(page, /Start: speak 4 minutes$/);
      await say(page, 'Small or large?');
      await say(page, 'Do you want milk?');
      await say(page, 'This scene has wrapped up.');
      await press(page, 'See summary');
      await press(page, 'Done');

      // Only the blocks done are fixed; the unit may have any number in all.
      await find(page, 'button', /^Numbers 11 to 20. 3\/\d+ blocks/);
      await picture('1-path');
      await tap(page, /^Today/);
      await see(page, 'You did 3 parts and reviewed 8 word cards.');
      await picture('2-session');
      await press(page, 'Back');
      await openTab(page, 'Review');
      await find(page, 'img', 'Words due: 0');
      await openTab(page, 'Progress');
      await see(page, 'this week · 52 min');
      await picture('3-progress');
    }),
  DAY_MS,
);
