/*
 * Covers the goal form from its rules up to the whole screen. The tables run the rules against one
 * goal; the form tests open the route with mocked services, type a score, save, and then look at
 * what was sent and where the learner ended up. A promise that the test settles itself plays a
 * slow answer, and a 'network' error plays a lost one, after which the gateway may or may not have
 * taken the save.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import * as v from 'valibot';
import GoalRoute from '@/app/path/goal';
import { tap } from '@/blocks/testing/host-kind';
import { i18n } from '@/core/i18n';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { goalResponse, type PathGoal } from '@/services/http/path/path.records';
import { endLocalSession } from '@/shell/session-end';
import { Empty, fullAddress, here, later, open, pass } from '@/shell/testing/walk';
import { overviewOf } from '../testing/records';
import { tellExamAgain } from './exam-goal';
import {
  type GoalValues,
  goalInput,
  isChanged,
  isComplete,
  parseScore,
  valuesOf,
  withExam,
  withKind,
} from './goal-rules';

/**
 * Goes through the response schema, so the tests work with the same record that the app would
 * read. It names no test type, so the form starts with the first one offered, 'academic'.
 */
const GOAL = v.parse(goalResponse, {
  exam: 'ielts',
  goal: 'exam',
  goals: ['work', 'exam'],
  minutes: 20,
  default_minutes: 20,
  exams: [
    { id: 'ielts', name: 'A' },
    { id: 'b', name: 'B' },
  ],
  exam_scores: { ielts: [4, 5, 6, 7, 8], b: [5, 6, 7, 8] },
  exam_variants: { ielts: ['academic', 'general_training'] },
  target_score: 5,
  declared_score: { value: 5.5 },
});
const START = valuesOf(GOAL);
/**
 * What untouched values send: neither score nor test type is in it, since both equal what the form
 * started with.
 */
const SAME = { exam: 'ielts', goal: 'exam', minutes: 20, targetScore: 5 };
/**
 * 7 is the middle target of 'b': of its four scores, the one at index floor(4 / 2) = 2.
 */
const OTHER = { ...SAME, exam: 'b', targetScore: 7 };

// A comma counts as a decimal point, and spaces around the number are dropped. The last five break
// the pattern of one to four digits with at most two decimals; `toBe` can expect NaN because it
// compares with `Object.is`.
it.each([
  ['5,5', 5.5],
  [' 7 ', 7],
  [' ', null],
  ...['5,5,5', '12345', '5.125', '.5', '5.'].map((text): [string, number] => [text, Number.NaN]),
])('reads the score "%s"', (text, score) => expect(parseScore(text)).toBe(score));

// '5,50' parses to the recorded 5.5, so another spelling is no change. For 'b' an empty score goes
// out as null, because the goal still holds one to clear, and a typed 5.5 goes out because 'b' has
// none on record. Coming back to 'ielts' restores the saved target 5, not the middle one, 6.
it.each<[string, GoalValues, object, boolean]>([
  ['nothing new', { ...START, declared: '5,50', variant: 'academic' }, SAME, false],
  ['an emptied score as null', { ...START, declared: '' }, { ...SAME, declaredScore: null }, true],
  ['a new test type', { ...START, variant: 'general_training' }, { ...SAME, variant: 'general_training' }, true],
  [
    'another exam with its middle target and no score',
    withExam(START, 'b', GOAL),
    { ...OTHER, declaredScore: null },
    true,
  ],
  [
    'the old score for another exam',
    { ...withExam(START, 'b', GOAL), declared: '5.5' },
    { ...OTHER, declaredScore: { value: 5.5 } },
    true,
  ],
  ['nothing new after a look at another exam', withExam(withExam(START, 'b', GOAL), 'ielts', GOAL), SAME, false],
  ['nothing of the exam for work', withKind(START, 'work', GOAL), { exam: null, goal: 'work', minutes: 20 }, true],
])('sends %s', (_what, values, input, changed) => {
  // Strict, because `isChanged` asks whether a key is present: a `declaredScore` of undefined
  // would count as a change, and `toEqual` would let it pass.
  expect(goalInput(values, GOAL)).toStrictEqual(input);
  expect([isChanged(values, GOAL), isComplete(values, GOAL)]).toEqual([changed, true]);
});

// 8.5 lies above the highest score, 8; 'x' parses to NaN; and the kind 'exam' needs an exam.
it.each([{ declared: '8.5' }, { declared: 'x' }, { exam: null }])('can’t be saved with %j', (change) =>
  expect(isComplete({ ...START, ...change }, GOAL)).toBe(false),
);

describe('the form', () => {
  const LOST = new ServiceError('network');
  let save: jest.SpyInstance;
  const field = () => screen.getByLabelText('Already have a real score?');
  async function saveScore(text: string, address = '/path/goal') {
    // The other routes are empty screens, there so that the form has somewhere to go after a save.
    await open({ index: Empty, 'path/goal': GoalRoute, 'exam/index': Empty, 'exam/goal': Empty }, address);
    fireEvent.changeText(field(), text);
    await tap('Save goal');
    await pass(1000);
  }

  beforeEach(async () => {
    await i18n.changeLanguage('en');
    // Begins a new session, so that a save still pending from an earlier test no longer belongs to
    // the current one.
    endLocalSession('left');
    jest.spyOn(services.path, 'goal').mockResolvedValue(GOAL);
    save = jest.spyOn(services.path, 'saveGoal').mockResolvedValue(GOAL);
  });
  afterEach(() => jest.restoreAllMocks());

  it('locks the fields while it asks about the stage, and sees a move whose reply was lost', async () => {
    const overview = jest.spyOn(services.path, 'overview').mockRejectedValue(LOST);
    // The first save answers with the question, and each later one is lost, including the
    // confirmed move at the end.
    save.mockResolvedValueOnce({ ...GOAL, stageChange: { from: 's1', to: 's2' } }).mockRejectedValue(LOST);
    await saveScore('7');
    // Tapped while the fields are locked, so it must not count: the last save below still has the
    // target 5.
    await tap('Target score 8', 'radio');
    expect(field()).toHaveProp('readOnly', true);
    screen.getByText('Keep my current stage');
    await tap('Move to s2');
    screen.getByText('Could not save. Check your connection and try again.');
    expect(screen.queryByText('Keep my current stage')).toBeNull();
    // The save fails again, but the overview now reports 's2'. That is enough to see that the move
    // went through, so the form closes.
    overview.mockResolvedValue({ ...overviewOf(), stage: 's2' });
    await tap('Move to s2');
    expect(save).toHaveBeenLastCalledWith({ ...SAME, declaredScore: { value: 7 }, confirmStage: true });
    expect(here()).toBe('/');
  });

  it('lets the learner take back a score that the gateway may have', async () => {
    save.mockRejectedValueOnce(LOST);
    await saveScore('7');
    // 5.5 equals the score in the loaded goal and would normally be left out. The lost save
    // carried a `declaredScore`, though, so the gateway may hold 7 by now, and 5.5 has to be said
    // again.
    fireEvent.changeText(field(), '5.5');
    await tap('Save goal');
    expect(save).toHaveBeenLastCalledWith({ ...SAME, declaredScore: { value: 5.5 } });
  });

  it('goes nowhere on a late answer', async () => {
    const slow = later<PathGoal>();
    save.mockReturnValue(slow.promise);
    await saveScore('7', '/path/goal?exam=ielts');
    // Leaves while the save is still under way, so its answer finds the form gone.
    act(() => router.back());
    await slow.arrive(GOAL);
    await pass(1000);
    expect(here()).toBe('/');
  });

  it('keeps the form and its next save waiting for a goal that is still being saved', async () => {
    const slow = later<PathGoal>();
    save.mockReturnValueOnce(slow.promise);
    await saveScore('7');
    act(() => router.back());
    act(() => router.push('/path/goal'));
    await pass(1000);
    // The form opened for the second time offers no save until the first one has been answered.
    expect(screen.queryByRole('button', { name: 'Save goal' })).toBeNull();
    await slow.arrive(GOAL);
    await pass(1000);
    await tap('Target score 8', 'radio');
    await tap('Save goal');
    // Just two saves, the first with the loaded target 5 and the second with the 8 picked after
    // the wait.
    expect(save.mock.calls.map(([{ targetScore }]) => targetScore)).toEqual([5, 8]);
  });

  it.each([
    ['ends at its hub, which sent the learner here', '&hub=1', '/exam?exam=ielts'],
    ['goes back to where it was asked for', '', '/'],
  ])('gives an exam its goal, even an unchanged one, and %s', async (_where, hub, end) => {
    const saveExamGoal = jest.spyOn(services.exam, 'saveGoal');
    // 5.5 is already on record, so the values are unchanged. The exam in the address makes the
    // form save all the same, which is how the exam gets its goal.
    await saveScore('5.5', `/path/goal?exam=ielts${hub}`);
    expect(saveExamGoal).toHaveBeenCalledWith('ielts', expect.objectContaining({ targetBand: 5, variant: 'academic' }));
    expect(fullAddress()).toBe(end);
  });

  it('begins with what a new learner has said in the onboarding', async () => {
    storage.set(KEYS.goal, 'travel');
    // With `exam` and `goal` both null the values start without a kind, which leaves room for the
    // stored 'travel'. It is taken only because `goals` lists it.
    jest.spyOn(services.path, 'goal').mockResolvedValue({ ...GOAL, exam: null, goal: null, goals: ['exam', 'travel'] });
    await open({ index: Empty, 'path/goal': GoalRoute }, '/path/goal');
    expect(screen.getByRole('radio', { name: /^Travel/ })).toBeSelected();
    await tap('Save goal');
    expect(save).toHaveBeenCalledWith({ exam: null, goal: 'travel', minutes: 20 });
  });

  it('reaches the hub of an exam that has one test type and no profile', async () => {
    // Echoes the exam and target it was sent, because `tellExam` works from the saved goal and not
    // from the form. A plain `GOAL` would send the news to 'ielts'.
    save.mockImplementation(async ({ exam, targetScore }) => ({ ...GOAL, exam, targetScore }));
    jest.spyOn(services.exam, 'profile').mockRejectedValue(new ServiceError('not_found'));
    // The path's goal lists no test types for 'b', so 'global' can only come from here.
    jest.spyOn(services.exam, 'list').mockResolvedValue([{ id: 'b', name: 'B', variants: ['global'] }]);
    const saveExamGoal = jest.spyOn(services.exam, 'saveGoal');
    await saveScore('', '/path/goal?exam=b&hub=1');
    expect(saveExamGoal).toHaveBeenCalledWith('b', expect.objectContaining({ variant: 'global', declaredBand: null }));
    expect(fullAddress()).toBe('/exam?exam=b');
  });

  // The real score reaches the exam as a band: 7 stays a number, 8 becomes '8_plus'. An emptied
  // score puts the exam back to starting now, without a band.
  it.each([
    ['7', { startMode: 'band', declaredBand: 7 }],
    ['8', { startMode: 'band', declaredBand: '8_plus' }],
    ['', { startMode: 'now', declaredBand: null }],
  ])('tells the exam the real score "%s"', async (text, declared) => {
    const saveExamGoal = jest.spyOn(services.exam, 'saveGoal');
    await saveScore(text);
    expect(saveExamGoal).toHaveBeenCalledWith('ielts', expect.objectContaining({ targetBand: 5, ...declared }));
  });

  it('is saved though its exam can’t be told, which hears of it when the path is opened', async () => {
    const saveExamGoal = jest.spyOn(services.exam, 'saveGoal').mockRejectedValueOnce(LOST);
    await saveScore('7');
    expect(here()).toBe('/');
    const home = jest.spyOn(services.exam, 'home').mockRejectedValueOnce(LOST);
    // Three visits at once share one attempt, which fails at `home` and leaves the exam untold.
    // The next visit asks `home` again and saves the goal; the last finds nothing left to tell.
    // `saveGoal` also counts the failed try during the save itself, which `home` was not yet
    // watched for, so both end at 2.
    for (const visitsAtOnce of [3, 1, 1]) {
      for (let visit = 0; visit < visitsAtOnce; visit += 1) void tellExamAgain();
      await pass(1000);
    }
    expect([home.mock.calls.length, saveExamGoal.mock.calls.length]).toEqual([2, 2]);
  });

  it('gives the next learner’s exam nothing of it', async () => {
    const slow = later<PathGoal>();
    save.mockReturnValue(slow.promise);
    const home = jest.spyOn(services.exam, 'home');
    await saveScore('7');
    // Falls between the save and its answer. `tellExam` then finds another session and stops
    // before its first request.
    endLocalSession('left');
    await slow.arrive(GOAL);
    expect(home).not.toHaveBeenCalled();
  });

  it('is saved though the exam refuses it, which is then left alone', async () => {
    const refused = new ServiceError('validation_error');
    const saveExamGoal = jest.spyOn(services.exam, 'saveGoal').mockRejectedValue(refused);
    await saveScore('7');
    expect(here()).toBe('/');
    // The refusal has removed the mark of an untold exam, so this sends nothing. After a lost
    // connection the mark would have stayed.
    await tellExamAgain();
    expect(saveExamGoal).toHaveBeenCalledTimes(1);
  });

  it('sends an exam that the path doesn’t know back to its own goal screen', async () => {
    // 'c' isn't among the goal's exams, so the route hands over to the exam's own screen and shows
    // no form for another exam.
    await open({ index: Empty, 'path/goal': GoalRoute, 'exam/goal': Empty }, '/path/goal?exam=c');
    expect(fullAddress()).toBe('/exam/goal?exam=c&own=1');
  });
});
