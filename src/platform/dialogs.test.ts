import { act, renderHook } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { showMessage } from './dialogs';
import { useScreensCovered } from './over-screens';
import { standInAppState } from './testing/stand-in-app-state';

const setAppState = standInAppState();

it('keeps a message for the return of a learner who is elsewhere, and covers the screens only while it is open', () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  const screens = renderHook(useScreensCovered).result;
  setAppState('background');
  showMessage('Not saved', 'Try again.');
  expect([alert.mock.calls.length, screens.current]).toEqual([0, false]);

  act(() => {
    setAppState('active');
    setAppState('background');
    setAppState('active');
  });
  expect([alert.mock.calls.length, screens.current]).toEqual([1, true]);
  act(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
  expect(screens.current).toBe(false);
});
