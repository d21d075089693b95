/*
 * Runs `useDeadline` on fake timers and moves the system clock separately, so the time can jump
 * past the deadline and back again.
 */
import { act, renderHook } from '@testing-library/react-native';
import { deadlineIn, useDeadline } from './deadline';

it('expires once for a deadline, and again only when there turns out to have been time left', async () => {
  jest.useFakeTimers();
  const onExpire = jest.fn();
  const start = Date.now();
  const { result } = await renderHook(() => useDeadline(deadlineIn(600, start), onExpire));
  jest.setSystemTime(start + 1_200_000);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect([result.current, onExpire.mock.calls.length]).toEqual([0, 1]);

  // Back at 590 of 600 seconds, 10 are left; 5 more pass, leaving 5 and re-arming the expiry.
  jest.setSystemTime(start + 590_000);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect([result.current, onExpire.mock.calls.length]).toEqual([5, 1]);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect([result.current, onExpire.mock.calls.length]).toEqual([0, 2]);
});
