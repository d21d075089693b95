/*
 * Checks the chip texts of an enrolment and how adding a language ends: after a failure and a
 * second try, and when the learner has left before the answer. The adding tests queue answers on a
 * shared spy and go through the sheet with one helper.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { Enrollment } from '@/services/http/account/enrollment.records';
import { endLocalSession } from '@/shell/session-end';
import { Empty, later, madeUp, open, pass, press } from '@/shell/testing/walk';
import { MeScreen } from '../me/me-screen';
import { enrollmentChips } from './enrollment-chips';
import { LanguagesScreen } from './languages-screen';

/**
 * A spy without its own implementation calls the real method once the queued answers are used up.
 * The last test relies on this.
 */
const upsert = jest.spyOn(services.enrollment, 'upsert');
/**
 * The base that the cases below override field by field. The cast lets it leave out fields such as
 * target.
 */
const PLACED = { track: 'core', placementAt: '2026', listening: 'B1', speaking: 'A2', vocabSizeEst: 120 } as Enrollment;

beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
});

/**
 * Stops at the confirming press, so each test decides when the answer arrives. The index route can
 * be swapped for a real screen to go back to.
 */
async function addSpanish(index = Empty) {
  await open({ index, lesson: Empty, languages: LanguagesScreen }, '/languages');
  await press('Learn another language');
  await pass(400);
  fireEvent.press(screen.getByRole('radio', { name: /Spanish/ }));
  await press('Continue');
  await pass(400);
  fireEvent.press(screen.getByRole('radio', { name: /Just starting/ }));
  await press('Add and start learning');
}

// The edge cases are an empty placementAt, which counts as not placed, and a vocabulary of 0,
// which still gets a chip.
it.each([
  [{}, ['Main path', 'Listening B1', 'Speaking A2', '~120 words']],
  [{ track: null, placementAt: '', vocabSizeEst: null }, ['Not measured']],
  [{ placementAt: null, vocabSizeEst: 0 }, ['Main path', 'Not measured', '~0 words']],
])('sums up an enrolment with %j', (facts, chips) => {
  expect(enrollmentChips(i18n.t, { ...PLACED, ...facts })).toEqual(chips);
});

it.each([
  ['l1_equals_target', /same as your mother tongue/],
  ['server_error', /on our side/],
] as const)('keeps the choices after "%s", for another try', async (code, message) => {
  upsert.mockRejectedValueOnce(new ServiceError(code)).mockResolvedValueOnce(PLACED);
  await addSpanish();
  await pass(500);
  screen.getByText(message);
  expect(getTarget()).toBe('en');
  await press('Add and start learning');
  // Nothing was chosen again before the second press, so these arguments show that language and
  // level outlived the failure.
  expect([upsert.mock.lastCall, getTarget()]).toEqual([[{ target: 'es', selfReport: 1 }], 'es']);
});

it('doesn’t switch the language under a lesson that has begun since', async () => {
  // Held back until the lesson has replaced the screen.
  const answer = later<Enrollment>();
  upsert.mockReturnValueOnce(answer.promise);
  await addSpanish();
  act(() => router.replace(madeUp('/lesson')));
  await answer.arrive(PLACED);
  expect(getTarget()).toBe('en');
});

it('counts on the Me tab a language whose adding ends after the learner has gone back', async () => {
  const answer = later<Enrollment | undefined>();
  upsert.mockReturnValueOnce(answer.promise);
  await addSpanish(MeScreen);
  act(() => router.back());
  await pass(1000);
  screen.getByText(/· 1 language$/);
  // The screen's own call has used up the queued answer, so this one reaches the real method. Its
  // result then serves as the answer that the screen is still waiting for.
  const added = services.enrollment.upsert({ target: 'es', selfReport: 1 });
  await pass(1000);
  await answer.arrive(await added);
  await pass(1000);
  screen.getByText(/· 2 languages$/);
});
