import { AppState, type AppStateStatus, type NativeEventSubscription } from 'react-native';

/** Lets the tests of a file send the app to the background and bring it back. Each test leaves it active. */
export function standInAppState() {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) } as unknown as NativeEventSubscription;
  });
  afterEach(() => {
    listeners.clear();
    AppState.currentState = 'active';
  });
  return (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const listener of [...listeners]) listener(state);
  };
}
