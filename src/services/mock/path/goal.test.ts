/*
 * Checks the learner's goal and the stage pages through the public path service. Saves build on
 * each other within a test, so the order of the calls matters: each expectation depends on what
 * the earlier saves left behind.
 */
import { createMockPath } from '.';

const IELTS = { exam: 'ielts', minutes: 40 };

it('keeps what a save leaves out, clears what it nulls, and plans the day by its minutes', async () => {
  const path = createMockPath({ latencyMs: 0 });
  expect(await path.goal()).toMatchObject({ exam: null, goal: null, variant: null, scoreOptions: [] });
  await path.saveGoal({ ...IELTS, goal: 'work', targetScore: 7, variant: 'general_training' });
  // Goal, target and variant are left out here. The variant survives because the exam is the same
  // as before.
  expect(await path.saveGoal(IELTS)).toMatchObject({ goal: 'work', targetScore: 7, variant: 'general_training' });
  const other = await path.saveGoal({ ...IELTS, exam: 'other', goal: null, targetScore: null });
  // The new exam drops the saved variant, so the default shows. The cleared goal reads as 'exam'
  // because an exam is set.
  expect(other).toMatchObject({ goal: 'exam', targetScore: null, variant: 'academic' });
  expect([(await path.overview()).sessionMinutes, (await path.today()).minutes]).toEqual([40, 40]);
});

it('asks before a declared score moves the learner to another stage', async () => {
  const path = createMockPath({ latencyMs: 0 });
  const declare = async (value: number, more = {}) =>
    (await path.saveGoal({ ...IELTS, declaredScore: { value }, ...more })).stageChange;
  // Without an exam, a declared score has no say in the stage.
  expect(await declare(6, { exam: null })).toBeNull();
  // A score of 5 already belongs to the upper side of the split. This call just asks; the
  // confirmed one below moves the learner, so the last change starts from 'goal'.
  expect(await declare(5)).toEqual({ from: 'foundation', to: 'goal' });
  expect(await declare(5, { confirmStage: true })).toBeNull();
  expect(await declare(4.5)).toEqual({ from: 'goal', to: 'core' });
});

it('has a page for each stage of the overview, and for no other', async () => {
  const path = createMockPath({ latencyMs: 0 });
  const pages = await Promise.all(['foundation', 'core', 'goal'].map(path.stage));
  expect(
    pages.map(({ missing, examLessons, lessons }) => [missing.length, examLessons.length, lessons.length]),
  ).toEqual([
    [3, 0, 0],
    [0, 4, 0],
    [0, 0, 3],
  ]);
  // Plain objects inherit this name, so a lookup that went past own members would find something.
  await expect(path.stage('constructor')).rejects.toMatchObject({ code: 'not_found' });
});
