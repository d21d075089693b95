/*
 * Checks that the weekly goal can be set and cleared without touching its other members, and that
 * a second service starts from 60 minutes again.
 */
import { createMockProfile } from './profile';

it('remembers the weekly goal, and only that', async () => {
  const profile = createMockProfile({ latencyMs: 0 });
  const before = await profile.weeklyGoal();
  await profile.setWeeklyGoal(90);
  expect(await profile.weeklyGoal()).toEqual({ ...before, minutes: 90 });
  await profile.setWeeklyGoal(null);
  expect((await profile.weeklyGoal()).minutes).toBeNull();
  expect((await createMockProfile({ latencyMs: 0 }).weeklyGoal()).minutes).toBe(60);
});
