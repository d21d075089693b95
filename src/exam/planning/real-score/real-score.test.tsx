/*
 * Tests the stepping of dates and bands, and how the score log copes when saving fails or its
 * answer is lost. The screen tests enter a Reading band of 4.5, make a service call fail, save,
 * and then read the notice and the list. A lost answer is imitated by storing the score first and
 * rejecting afterwards, so the screen gets an error for a score that did arrive.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { createMockExam } from '@/services/mock/exam/exam';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { RealScoreScreen } from './real-score-screen';
import { addDays, addMonths, stepBand } from './steps';

const lost = new ServiceError('network');
let sample = createMockExam();

/**
 * A new sample for each test keeps scores from carrying over, and assigning it also puts back
 * methods that an earlier test replaced. One press on an empty band gives 4.5.
 */
async function enterScore() {
  await i18n.changeLanguage('en');
  sample = createMockExam({ latencyMs: 0 });
  Object.assign(services.exam, sample);
  await open({ index: Empty, log: () => <RealScoreScreen exam="ielts" /> }, '/log');
  await press('Raise Reading band');
}

async function save() {
  await press('Save');
  await pass(100);
}

// A month step ends on the last day that exists: 31 March 2028 goes back to 29 February. An empty
// band starts at 4.5 even when stepping down, and 9 stays at the top.
it('steps through days, months and bands without leaving the calendar or the scale', () => {
  expect(addDays('2026-03-01', -1)).toBe('2026-02-28');
  expect([addMonths('2028-03-31', -1), addMonths('2026-01-31', -1)]).toEqual(['2028-02-29', '2025-12-31']);
  const scale = { min: 0, max: 9, step: 0.5 };
  expect([stepBand(null, -1, scale), stepBand(4.5, 1, scale), stepBand(9, 1, scale)]).toEqual([4.5, 5, 9]);
  // Plain addition gives 0.30000000000000004 here, so this holds only if the step is rounded.
  expect(stepBand(0.2, 1, { ...scale, step: 0.1 })).toBe(0.3);
});

// Just the first call is rejected. The second save succeeds without anything being entered again,
// which shows that the draft survived.
it.each([
  ['too_old', 'That test date is too far back.'],
  ['unheard_of', 'Could not save. Try again later.'],
])('keeps what was entered when the gateway says %s', async (reason, warning) => {
  await enterScore();
  jest.spyOn(services.exam, 'addRealScore').mockRejectedValueOnce(new ServiceError('validation_error', '', { reason }));
  await save();
  screen.getByText(warning);
  await save();
  screen.getByText('Reading 4.5');
  screen.getByLabelText('Reading: not entered');
});

it.each([
  ['at once', 0],
  ['at the second try', 1],
])('logs a test once whose answer was lost, and finds it %s', async (_, failedLists) => {
  await enterScore();
  // Every add rejects after storing, so "Saved." can come only from finding the score in the list.
  // When the first list call fails too, the second save must recognise the stored score and not
  // log it twice.
  services.exam.addRealScore = (...score) => sample.addRealScore(...score).then(() => Promise.reject(lost));
  if (failedLists) {
    jest.spyOn(services.exam, 'realScores').mockRejectedValueOnce(lost);
    await save();
    screen.getByText('Could not save. Try again later.');
  }
  await save();
  screen.getByText('Saved.');
  expect(screen.getAllByText('Reading 4.5')).toHaveLength(1);
});

// The last value counts the earlier scores that should remain. A new band on the same day replaces
// the stored score and leaves one; a different day leaves two.
it.each([
  ['in the place of one that arrived although saving it failed', 'Raise Reading band', 0],
  ['of another day beside it', 'One day earlier', 1],
])('puts a corrected test %s', async (_, change, kept) => {
  await enterScore();
  jest.spyOn(services.exam, 'addRealScore').mockImplementationOnce(async (...score) => {
    await sample.addRealScore(...score);
    throw lost;
  });
  jest.spyOn(services.exam, 'realScores').mockRejectedValueOnce(lost);
  await save();
  await press(change);
  await save();
  screen.getByText('Saved.');
  expect(screen.getAllByText(/^Reading \d/)).toHaveLength(1 + kept);
});
