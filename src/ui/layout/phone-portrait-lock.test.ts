/*
 * Checks that the hook asks for the upright lock only where the shorter side of the screen is
 * below 600, whichever way the device is held.
 */
import { renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { usePhonePortraitLock } from './phone-portrait-lock';

const mockLock = jest.fn(async (_to: string) => {
  throw new Error('This device keeps turning.');
});
jest.mock('expo-screen-orientation', () => ({
  OrientationLock: { PORTRAIT_UP: 'upright' },
  // jest.mock is hoisted above mockLock, so the arrow function puts off reading it until the call.
  lockAsync: (to: string) => mockLock(to),
}));

it.each([
  ['a phone', 412, 915, [['upright']]],
  ['a phone that lies on its side', 915, 412, [['upright']]],
  ['a tablet', 800, 1280, []],
  ['the smallest tablet', 960, 600, []],
])('holds only phones upright: %s', (_name, width, height, locks) => {
  mockLock.mockClear();
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width, height, scale: 1, fontScale: 1 });
  renderHook(usePhonePortraitLock);
  expect(mockLock.mock.calls).toEqual(locks);
});
