import { standInAppState } from '@/platform/testing/stand-in-app-state';

// The clock listens from the moment on which it is first needed.
const setAppState = standInAppState();
const { activeNow }: typeof import('./active-time') = require('./active-time');

const HOUR = 3_600_000;

it('counts the time in front of the app, and not the night that a locked phone or a system dialog lasts', () => {
  jest.useFakeTimers();
  const start = activeNow();
  jest.advanceTimersByTime(90_000);
  setAppState('inactive');
  setAppState('background');
  jest.advanceTimersByTime(8 * HOUR);
  expect(activeNow() - start).toBe(90_000);
  setAppState('active');
  jest.advanceTimersByTime(30_000);
  // The phone's own clock is put right meanwhile.
  jest.setSystemTime(Date.now() + HOUR);
  expect(activeNow() - start).toBe(120_000);
});
