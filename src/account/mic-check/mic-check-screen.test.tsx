import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import type { AppStateStatus } from 'react-native';
import { i18n } from '@/core/i18n';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { keepDiagnostics, pendingDiagnostics } from '@/services/diagnostics-log';
import { Empty, madeUp, open, pass, press } from '@/shell/testing/walk';
import type { Take } from '@/sound/device.types';
import { micInputs } from '@/sound/recorder/mic-inputs';
import { MicrophoneSilent, RecorderError } from '@/sound/recorder/recorder-error';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { MicCheckScreen } from './mic-check-screen';
import { micCheckResult } from './verdict';

const START = 'Record a 4-second test';
const HEADSET = { id: 'h', name: 'Buds', kind: 'bluetooth' } as const;

const status = jest.spyOn(services.mic, 'status');
const setAppState = standInAppState();
let device: ReturnType<typeof standInRecorder>['device'];

async function turnApp(state: AppStateStatus) {
  act(() => setAppState(state));
  await pass(0);
}

beforeEach(async () => {
  await i18n.changeLanguage('en');
  keepDiagnostics([]);
  const standIn = standInRecorder();
  device = standIn.device;
  Object.assign(services.recorder, standIn.recorder);
  status.mockResolvedValue('granted');
  jest.spyOn(micInputs, 'canChoose').mockReturnValue(true);
  jest
    .spyOn(micInputs, 'list')
    .mockResolvedValue({ current: HEADSET, all: [HEADSET, { id: 'b', name: 'Bottom', kind: 'builtIn' }] });
  await open({ index: Empty, lesson: Empty, check: MicCheckScreen }, '/check');
});

// No windows means silence whatever the level, and so does a take that is too short. The limit for
// speech lies between the two quiet rows: -89 dB is silent, -88 dB is too quiet.
it.each([
  [0, -30, 'ok', 'silent'],
  [40, -89, 'tooQuiet', 'silent'],
  [40, -30, 'tooShort', 'silent'],
  [40, -88, 'tooQuiet', 'tooQuiet'],
  [40, -30, 'tooNoisy', 'tooNoisy'],
])('calls a take of %s windows at %s dB that is "%s" "%s"', (windows, speechDb, verdict, result) => {
  expect(micCheckResult({ summary: { windows, speechDb }, verdict } as Take)).toBe(result);
});

it('runs one test for two presses, logs it, and forgets it with another microphone', async () => {
  await press(START);
  await press(START);
  await pass(1100);
  // The count goes from 4 to 3 after one second. With the next wait 4200 ms have passed, enough
  // for the recording to stop.
  screen.getByText('Recording… 3 seconds left');
  await pass(3100);
  screen.getByText('Your microphone works');
  expect(device.log).toEqual(['start', 'stop']);
  expect(pendingDiagnostics()).toMatchObject([{ where: 'micCheck.result', code: 'ok', message: 'kind=bluetooth' }]);

  await press('Change microphone');
  await pass(400);
  await press('Device microphone', 'radio');
  // The first label is back, so the result of the other microphone is gone.
  screen.getByText(START);
  expect(micInputs.preferred()).toBe('b');
});

it.each([
  ['closed while the microphone opens', 10, () => act(() => router.back())],
  ['covered during the countdown', 1500, () => act(() => router.push(madeUp('/lesson')))],
  ['sent to the background', 1500, () => turnApp('background')],
])('gives up a test whose screen is %s, and stops no later take', async (_, ms, leave) => {
  await press(START);
  await pass(ms);
  await leave();
  // Longer than the whole countdown, so a timer left running would show up as a "stop". Unmounting
  // afterwards must not add a second "cancel" either.
  await pass(6000);
  screen.unmount();
  expect([device.log, pendingDiagnostics()]).toEqual([['start', 'cancel'], []]);
});

it('tells of a microphone that opens and sends nothing', async () => {
  await press(START);
  await pass(100);
  // Set after the start has succeeded, so the failure comes from stopping. There it is turned into
  // an empty take and logged as a result, not as an error.
  device.failure = new MicrophoneSilent();
  await pass(4100);
  screen.getByText('No sound from the microphone');
  expect(pendingDiagnostics()).toMatchObject([{ where: 'micCheck.result', code: 'silent' }]);
});

it('tells a microphone that doesn’t open from one that isn’t allowed, and notices the return from the settings', async () => {
  device.failure = new RecorderError('unavailable');
  await press(START);
  await pass(100);
  screen.getByText("Couldn't open the microphone");

  device.failure = new RecorderError('permission');
  status.mockResolvedValue('denied');
  await press('Record again');
  await pass(100);
  screen.getByText('Open Settings');
  await turnApp('background');
  // Changed while the app is in the background, so only a new reading on return can show
  // "Allowed".
  status.mockResolvedValue('granted');
  await turnApp('active');
  screen.getByText('Allowed');
});
