import { act, renderHook } from '@testing-library/react-native';
import { Alert, Platform } from 'react-native';
import { showMessage } from './dialogs';
import { useScreensCovered } from './over-screens';
import { standInAppState } from './testing/stand-in-app-state';

const setAppState = standInAppState();

// The number is how many alerts two returns bring. The message is asked for in the background, so
// the first return opens it on both systems; the second opens it again on Android only.
it.each([
  ['ios', 1],
  ['android', 2],
] as const)('shows a message until it is closed, and covers the screens for so long, on %s', (system, times) => {
  jest.replaceProperty(Platform, 'OS', system);
  const alert = jest
    .spyOn(Alert, 'alert')
    .mockReset()
    .mockImplementation(() => {});
  const screens = renderHook(useScreensCovered).result;
  const leaveAndReturn = () =>
    act(() => {
      setAppState('background');
      setAppState('active');
    });
  setAppState('background');
  act(() => showMessage('Not saved', 'Try again.'));
  expect(alert).not.toHaveBeenCalled();

  leaveAndReturn();
  leaveAndReturn();
  // Android closes the first for the second.
  if (times > 1) act(() => alert.mock.calls[0]?.[3]?.onDismiss?.());
  // The dismissed first alert runs its `close` once more. That must not lift the cover of the
  // second, which is still open.
  expect([alert.mock.calls.length, screens.current]).toEqual([times, true]);
  act(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
  // A closed message has stopped waiting for returns, so this one must add no alert.
  leaveAndReturn();
  expect([alert.mock.calls.length, screens.current]).toEqual([times, false]);
});
