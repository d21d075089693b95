/*
 * Steps a three-stroke animation through fake time and reads the progress after each step.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useStrokeAnimation } from './use-stroke-animation';

it('uncovers each stroke, rests, stops after the last and starts over for another run', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook((run: number) => useStrokeAnimation(3, run, true), { initialProps: 0 });
  const after = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return result.current;
  };
  expect(after(264)).toBeCloseTo(0.5, 1);
  expect([after(300), after(100), after(1300), after(9000)]).toEqual([1, 1, 3, 3]);
  rerender(1);
  expect(result.current).toBe(0);
  // The last tick before 940 falls at 924 ms, 244 into the second stroke, so progress is 1 + 244 /
  // 520, about 1.47.
  expect(after(940)).toBeCloseTo(1.5, 1);
});
