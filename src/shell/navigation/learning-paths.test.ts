/*
 * Walks the hook through a few addresses and counts how often the screen lock is taken and
 * released.
 */
import { renderHook } from '@testing-library/react-native';
import { keepAwake } from '@/platform/display/keep-awake';
import { useKeepAwakeWhileLearning } from './learning-paths';

/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names start with "mock".
 */
const mockRelease = jest.fn();
jest.mock('@/platform/display/keep-awake', () => ({ keepAwake: jest.fn(() => mockRelease) }));
let mockPath = '/conversation';
jest.mock('expo-router', () => ({ usePathname: () => mockPath }));

it('keeps the screen on from the first lesson to the last, and not on the home tabs', () => {
  const { rerender } = renderHook(useKeepAwakeWhileLearning);
  const calls = () => [jest.mocked(keepAwake).mock.calls.length, mockRelease.mock.calls.length];
  const goTo = (path: string) => {
    mockPath = path;
    rerender({});
    return calls();
  };
  // The conversation tab has no slash after its name, so the prefix '/conversation/' doesn't match
  // it.
  expect(calls()).toEqual([0, 0]);
  expect(goTo('/conversation/airport')).toEqual([1, 0]);
  // Both addresses are learning paths, so the effect doesn't run again and the lock is held
  // without a gap.
  expect(goTo('/lab/record')).toEqual([1, 0]);
  expect(goTo('/today')).toEqual([1, 1]);
});
