/*
 * Walks through the goal screens with real routes and a mock exam service, and checks both the
 * goal that ends up saved and the screen the learner lands on. A first table tests the derived
 * goal on its own. Several tests hold back a save with `later` and release it by `arrive`, to
 * prove what happens when the learner acts in between. The mock service is replaced before each
 * test, so saved goals and altered methods don't carry over.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import ExamGoalRoute from '@/app/exam/goal';
import ExamHubRoute from '@/app/exam/index';
import ExamSkillRoute from '@/app/exam/skill';
import ExamStartRoute from '@/app/exam/start';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE, type ExamGoal } from '@/services/http/exam/exam.records';
import { createMockExam } from '@/services/mock/exam/exam';
import { Empty, here, later, madeUp, open, pass, press } from '@/shell/testing/walk';
import { goalQueue } from '../../kit/queues';
import { choicesOf, type GoalChoices, shownGoal } from './goal-choices';

const routes = {
  index: Empty,
  elsewhere: Empty,
  'exam/index': ExamHubRoute,
  'exam/goal': ExamGoalRoute,
  'exam/start': ExamStartRoute,
  'exam/level': Empty,
  'exam/skill': ExamSkillRoute,
};
/**
 * Differs from a new learner's defaults in minutes and focus skill, so a test can tell whether a
 * save kept them or filled them in afresh.
 */
const SAVED: ExamGoal = {
  variant: 'academic',
  targetBand: 7,
  floor: null,
  minutesPerDay: 45,
  startMode: 'now',
  declaredBand: null,
  focusSkill: 'writing',
};
const START = '/exam/start?exam=ielts&variant=academic&target=6&floor=';

/**
 * A start option's spoken name is its title followed by its body, so the patterns match only the
 * beginning.
 */
const choose = (name: RegExp) => fireEvent.press(screen.getByRole('radio', { name }));
/**
 * The exam id is empty although the walks use 'ielts': the tests rely on the mock giving back the
 * same goal for either.
 */
const savedGoal = async () => (await services.exam.home('')).goal;

beforeEach(async () => {
  await i18n.changeLanguage('en');
  Object.assign(services.exam, createMockExam({ latencyMs: 0 }));
});

// Missing choices take 6.5 and the band before it, 6. A target of 5 rules out that usual floor,
// and 8.5 isn't offered as a floor under 8.5. The unknown target 99 falls back to 6.5 but keeps
// the floor 5. A saved null becomes 'none', so it stays without a floor and doesn't turn into the
// default.
it.each<[Partial<GoalChoices>, number, number | null]>([
  [{}, 6.5, 6],
  [{ target: 5 }, 5, null],
  [{ target: 8.5, floor: 8.5 }, 8.5, null],
  [{ target: 99, floor: 5 }, 6.5, 5],
  [choicesOf(SAVED, []), 7, null],
])('makes of %j the target %s with the floor %s', (choices, target, floor) => {
  expect(shownGoal({ variant: '', ...choices }, DEFAULT_EXAM_PROFILE)).toMatchObject({ target, floor });
});

// Nothing is saved at first, so target, floor and 30 minutes are the defaults. Going back from the
// hub must reach '/', which shows that neither step is left on the stack.
it('leads a new learner from the hub through both steps, and leaves neither behind', async () => {
  await open(routes, '/exam?exam=ielts');
  await pass(100);
  await press('Continue');
  choose(/^I already know/);
  choose(/^Under 2.0/);
  await press('Start learning');
  await pass(100);
  expect(await savedGoal()).toMatchObject({ targetBand: 6.5, floor: 6, minutesPerDay: 30, declaredBand: 'below_2' });
  screen.getByText('Not measured');
  await press('Back');
  expect(here()).toBe('/');
});

it('changes a part of the goal without undoing a save that is still on its way', async () => {
  const { saveGoal } = services.exam;
  await saveGoal('', SAVED);
  const arrival = later<void>();
  jest
    .spyOn(services.exam, 'saveGoal')
    .mockImplementationOnce((...goal) => arrival.promise.then(() => saveGoal(...goal)));
  // Sent through the same queue as the app's own saves, so the switch on the skill page has to
  // wait for it. The result must join the 8 of this save with the new focus skill; a change built
  // on the older goal would bring back 7.
  void goalQueue.send(() => services.exam.saveGoal('', { ...SAVED, targetBand: 8 }));
  await open(routes, '/exam/skill?exam=ielts&skill=reading');
  await arrival.arrive();
  await act(async () => fireEvent.press(screen.getByRole('switch')));
  await pass(100);
  expect(await savedGoal()).toMatchObject({ targetBand: 8, focusSkill: 'reading' });
});

// The address brings target 6, while 45 minutes and the focus skill come from the saved goal. The
// declared band stays null because the mode was changed again to the level check. The second press
// sends the same choices without picking them anew.
it('keeps the rest of a saved goal, and the choices over a failed save', async () => {
  await services.exam.saveGoal('', SAVED);
  await open(routes, START);
  choose(/^I already know/);
  choose(/^Take a level check/);
  jest.spyOn(services.exam, 'saveGoal').mockRejectedValueOnce(new ServiceError('network'));
  await press('Go to the level check');
  screen.getByText(/^Connection lost/);
  await press('Go to the level check');
  expect(await savedGoal()).toEqual({ ...SAVED, targetBand: 6, startMode: 'test' });
  expect(here()).toBe('/exam/level');
});

// The first save writes only when released, after the second has been pressed. Sent side by side,
// the 6 would land last and replace the 8; the queue holds the second until the first is done.
it('ends with the goal chosen last, although an earlier one was slow to arrive', async () => {
  const { saveGoal } = services.exam;
  const arrival = later<void>();
  jest
    .spyOn(services.exam, 'saveGoal')
    .mockImplementationOnce((...request) => arrival.promise.then(() => saveGoal(...request)));
  await open(routes, START);
  await press('Start learning');
  act(() => router.back());
  act(() => router.push('/exam/start?exam=ielts&variant=academic&target=8&floor='));
  await pass(1000);
  await press('Start learning');
  await arrival.arrive();
  expect(await savedGoal()).toMatchObject({ targetBand: 8 });
});

// The save succeeds, but the start screen is no longer the one in front, so it must not navigate.
it('leaves a learner alone who has gone elsewhere before the goal is saved', async () => {
  const save = later<ExamGoal>();
  services.exam.saveGoal = () => save.promise;
  await open(routes, START);
  await press('Start learning');
  act(() => router.push(madeUp('/elsewhere')));
  await save.arrive(SAVED);
  expect(here()).toBe('/elsewhere');
});

// The first scale request fails, so no start form may appear. After the retry, 6.5 isn't among 1,
// 2 and 3, and the learner is sent to the goal screen. There the usual index is round(2 × 0.7) =
// 1, which gives target 2 and, one step lower, floor 1.
it('saves no goal but on the exam’s own scale', async () => {
  services.exam.list = async () => [{ id: 'ladder', name: 'Ladder', variants: [] }];
  jest
    .spyOn(services.exam, 'profile')
    .mockRejectedValueOnce(new ServiceError('server_error'))
    .mockResolvedValue({ ...DEFAULT_EXAM_PROFILE, targetBands: [1, 2, 3] });
  await open(routes, '/exam/start?exam=ladder&target=6.5');
  expect(screen.queryByText('Start learning')).toBeNull();
  await press('Try again');
  await pass(100);
  screen.getByText('Ladder, band 2.0 overall, no skill below 1.0');
});
