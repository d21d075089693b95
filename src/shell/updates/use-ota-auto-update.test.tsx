import { act, renderHook } from '@testing-library/react-native';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { useOtaAutoUpdate } from './use-ota-auto-update';

const runtime = { isStartupProcedureRunning: false, isUpdatePending: false, isDownloading: false };
/**
 * Jest lifts jest.mock above the imports and lets its factory use outer variables only if their
 * names begin with "mock". The functions in the factory look this object up when they are called,
 * by which time it exists.
 */
const mockUpdates = { reloadAsync: jest.fn(), checkForUpdateAsync: jest.fn(), useUpdates: () => runtime };
jest.mock('expo-updates', () => ({
  isEnabled: true,
  createdAt: new Date(0),
  reloadAsync: async () => mockUpdates.reloadAsync(),
  checkForUpdateAsync: async () => mockUpdates.checkForUpdateAsync(),
  useUpdates: () => mockUpdates.useUpdates(),
}));
let mockPath = '/today';
jest.mock('expo-router', () => ({ usePathname: () => mockPath }));

const { reloadAsync, checkForUpdateAsync } = mockUpdates;
const setAppState = standInAppState();
const turn = (state: 'active' | 'background') => act(() => setAppState(state));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // clearAllMocks forgets calls but not return values, so the usual answer is set anew for each
  // test.
  checkForUpdateAsync.mockReturnValue({ isAvailable: false });
  mockPath = '/today';
});

function start() {
  Object.assign(runtime, { isStartupProcedureRunning: true, isUpdatePending: false, isDownloading: false });
  const { result, rerender } = renderHook(useOtaAutoUpdate);
  return {
    status: () => result.current,
    become(next: Partial<typeof runtime>, path = mockPath) {
      mockPath = path;
      Object.assign(runtime, next);
      rerender({});
    },
  };
}

it('starts the new code at once when it is ready just as the start ends', () => {
  const { become } = start();
  // '/lab/record' isn't a safe path, so this reload can only come from the rule for the first run.
  become({ isStartupProcedureRunning: false, isUpdatePending: true }, '/lab/record');
  expect(reloadAsync).toHaveBeenCalledTimes(1);
});

it('shows a download that takes long in place of the splash screen, and leaves out what the learner skips', () => {
  const { status, become } = start();
  become({ isDownloading: true });
  act(() => jest.advanceTimersByTime(799));
  expect(status().splashReady).toBe(false);
  act(() => jest.advanceTimersByTime(1));
  expect(status()).toMatchObject({ splashReady: true, view: { kind: 'startup' } });
  act(() => status().skipStartup());
  become({ isDownloading: false, isUpdatePending: true });
  // Skipping ended the first run and made the activation count as long ago, so the update is
  // offered and not applied by itself.
  expect([status().view.kind, reloadAsync.mock.calls.length]).toEqual(['ready', 0]);
  act(() => status().later());
  expect(status().view.kind).toBe('none');
});

it('gives up waiting for a runtime that never comes to an end', () => {
  const { status } = start();
  act(() => jest.advanceTimersByTime(4999));
  expect(status().splashReady).toBe(false);
  // The watch looks every 250 ms and gives up at 5000 ms; 4999 + 251 = 5250 takes in that look and
  // the one after it.
  act(() => jest.advanceTimersByTime(251));
  expect(status().splashReady).toBe(true);
});

it('never interrupts a lesson, and takes the next chance after it', () => {
  const { status, become } = start();
  become({ isStartupProcedureRunning: false });
  become({ isUpdatePending: true }, '/lab/record');
  turn('background');
  turn('active');
  expect([status().view.kind, reloadAsync.mock.calls.length]).toEqual(['none', 0]);
  // The change of path alone reloads nothing; the reload comes when the app next goes to the
  // background.
  become({}, '/today');
  turn('background');
  expect(reloadAsync).toHaveBeenCalledTimes(1);
});

it('looks for new code when the learner comes back, at most once a minute', () => {
  const { become } = start();
  become({ isStartupProcedureRunning: false });
  turn('active');
  // The first return found no earlier check and made one. This one comes 59,999 ms later, one
  // short of the gap.
  act(() => jest.advanceTimersByTime(59_999));
  turn('active');
  expect(checkForUpdateAsync).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(1));
  turn('active');
  expect(checkForUpdateAsync).toHaveBeenCalledTimes(2);
});
