/*
 * Walks through the practice screen as a learner would: answering, checking, reporting, going on
 * to the next set, and meeting sets that can't be loaded. Service methods are spied on to fail
 * once or to record their calls, and pass moves the time on until the answers are there. The spies
 * are restored after each test, so no failure leaks into the next.
 */
import { screen } from 'expo-router/testing-library';
import PracticeRoute from '@/app/path/practice';
import { tap } from '@/blocks/testing/host-kind';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { Empty, open, pass } from '@/shell/testing/walk';
import { PracticeGenScreen } from './practice-gen-screen';

const openPractice = () => open({ index: Empty, practice: () => <PracticeGenScreen skill="" /> }, '/practice');

beforeEach(async () => {
  await i18n.changeLanguage('en');
});
afterEach(() => jest.restoreAllMocks());

// The second tap on Check works without answering again, which proves that the failed check kept
// the answers: with an empty one the button would be disabled.
it('keeps the answers over a failed check, grades them as sent, takes a report, and begins the next set empty', async () => {
  jest.spyOn(services.practiceGen, 'submit').mockRejectedValueOnce(new ServiceError('network'));
  const report = jest.spyOn(services.practiceGen, 'report');
  // Taken before the spy is set, since the mock calls it. Read afterwards it would be the mock
  // itself, and the call would never end.
  const { next } = services.practiceGen;
  jest.spyOn(services.practiceGen, 'next').mockImplementation(async () => {
    const set = await next();
    return { ...set, exercises: set.exercises.slice(0, 1) };
  });
  await openPractice();
  await tap('chairs', 'radio');
  await tap('Check');
  screen.getByText(/^No connection/);
  await tap('Check');
  await pass(500);
  // The set was cut to one exercise, yet the total is 4: the score counts the items of the result,
  // not the exercises on screen.
  screen.getByText('1/4 correct');

  await tap('Report a problem');
  await tap('It is unclear');
  await pass(1000);
  screen.getByText('Report sent, thank you');
  expect(report.mock.calls).toEqual([['x1', 'unclear']]);

  await tap('Practise more');
  // The old score stays until the next set has arrived.
  screen.getByText('1/4 correct');
  await pass(500);
  expect(screen.queryByText('1/4 correct')).toBeNull();
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
});

it('leads on to other practice where there is none for the skill', async () => {
  const next = jest.spyOn(services.practiceGen, 'next').mockRejectedValueOnce(new ServiceError('not_found'));
  await open({ index: Empty, 'path/practice': PracticeRoute }, '/path/practice?skill=W.hello');
  await tap('Practise something else');
  await pass(1000);
  screen.getByRole('button', { name: 'Check' });
  // The second call has no skill, because the button leads to the practice route without one
  // instead of repeating the request.
  expect(next.mock.calls).toEqual([['W.hello'], [undefined]]);
});

// Without a skill even not_found offers a plain retry, as there is no narrower request to give up.
it.each([
  ['lane_busy', /^The server is busy/],
  ['not_found', /^No practice is available/],
] as const)('words %s and tries again', async (code, text) => {
  const next = jest.spyOn(services.practiceGen, 'next').mockRejectedValueOnce(new ServiceError(code));
  await openPractice();
  screen.getByText(text);
  await tap('Try again');
  await pass(500);
  screen.getByText('Your weakest area');
  expect(next).toHaveBeenLastCalledWith(undefined);
});
