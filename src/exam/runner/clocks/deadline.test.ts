import { act, renderHook } from '@testing-library/react-native';
import { gatewayNow, noteGatewayDate } from '@/services/gateway-clock';
import { deadlineIn, useDeadline } from './deadline';
import { GATEWAY_DEADLINE } from './section-clock';

it.each([
  ['does not hand in early when the phone’s clock was set forward', 0, 0],
  ['hands in late when the phone had slept', 60, 1],
])('without a connection %s', async (_, sleptMinutes, expiries) => {
  jest.useFakeTimers();
  const start = Date.now();
  const answer = (minutes: number) => noteGatewayDate(new Date(start + minutes * 60_000).toUTCString());
  answer(0);
  const deadline = deadlineIn(600, gatewayNow());
  const onExpire = jest.fn();
  const { result } = await renderHook(() => useDeadline(deadline, onExpire, GATEWAY_DEADLINE));

  jest.setSystemTime(start + 3_600_000);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(result.current).toBe(0);
  expect(onExpire).not.toHaveBeenCalled();

  answer(sleptMinutes);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(onExpire).toHaveBeenCalledTimes(expiries);
  expect((result.current ?? 0) > 500).toBe(expiries === 0);
});
