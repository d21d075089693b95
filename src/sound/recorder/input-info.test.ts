/*
 * Checks which microphone the app reports, prefers and switches to, and how the levels of the last
 * take are told. The tests put fake functions on the shared audioInputs object, which micInputs
 * and input-info look up at each call. With both list and prefer in place the choice runs through
 * micInputs; otherwise the recorder's readInputs is asked. The stored choice and the remembered
 * take outlive a test as well, so the cleanup clears them along with the fakes.
 */
import { i18n } from '@/core/i18n';
import { storage } from '@/core/storage';
import { audioInputs } from '@/platform/audio/inputs';
import type { AudioInputs, NativeInput, RecorderInput } from '@/platform/audio/inputs.types';
import { inputInfo, useBuiltInMic as switchToBuiltInMic } from './input-info';
import { forgetTakes, rememberTake } from './last-take';
import { micInputs } from './mic-inputs';

const device: AudioInputs = audioInputs;
/**
 * A copy and not a second reference, since the fakes overwrite the object itself.
 */
const real = { ...audioInputs };
const preferred: (string | null)[] = [];

/** A device whose audio layer lists these inputs and lets one be chosen. */
function offer(inputs: NativeInput[], current: NativeInput | null = null) {
  device.list = async () => ({ inputs, current });
  device.prefer = (uid) => {
    preferred.push(uid);
  };
}

/** A device that has only its recorder to ask. */
function offerRecorder(all: RecorderInput[], current: RecorderInput | null = null) {
  // Takes effect only while list or prefer is undefined; with both set, input-info never asks
  // readInputs.
  const select = jest.fn();
  device.readInputs = async () => ({ all, current, select });
  return select;
}

afterEach(() => {
  // Object.assign deletes nothing, so a fake under a key that the copy lacks has to be cleared by
  // hand.
  device.list = undefined;
  device.prefer = undefined;
  Object.assign(device, real);
  preferred.length = 0;
  storage.remove('mic.preferred');
  forgetTakes();
});

it('lists the inputs that can be chosen, whatever the device leaves out', async () => {
  // The unknown kind hdmi becomes other and the missing name an empty one; the last two have no
  // usable uid and drop out.
  offer([{ uid: '1', name: 'Phone', kind: 'builtIn' }, { uid: '2', kind: 'hdmi' }, { name: 'Nameless' }, { uid: '' }]);
  expect(await micInputs.list()).toEqual({
    current: null,
    all: [
      { id: '1', name: 'Phone', kind: 'builtIn' },
      { id: '2', name: '', kind: 'other' },
    ],
  });
  device.list = () => Promise.reject(new Error('no'));
  expect(await micInputs.list()).toEqual({ current: null, all: [] });
});

it('keeps the choice for every later recording, until it is left to the system again', async () => {
  offer([]);
  await micInputs.choose('2');
  micInputs.apply();
  expect(micInputs.preferred()).toBe('2');
  await micInputs.choose(null);
  expect(micInputs.preferred()).toBeNull();
  // Choosing hands the value on at once besides storing it, so the first '2' comes from choose and
  // the second from apply.
  expect(preferred).toEqual(['2', '2', null]);
});

it('tells how the last take was heard', async () => {
  expect(await inputInfo()).toEqual({
    noise: null,
    noiseThreshold: 0.3,
    loudEnough: null,
    micName: null,
    bluetooth: false,
  });
  const summary = { noiseDb: -35, speechDb: -40, snrDb: -5, windows: 10 };
  rememberTake({ uri: null, durationMs: 1000, verdict: 'tooQuiet', summary });
  // (-35 + 60) / 50 gives 0.5 on the meter, and speech at -40 dB lies under the limit of -38.
  expect(await inputInfo()).toMatchObject({ noise: 0.5, loudEnough: false });
});

it('names the microphone unless it is the built-in one', async () => {
  offer([], { uid: '1', name: 'Buds', kind: 'bluetooth' });
  expect(await inputInfo()).toMatchObject({ micName: 'Buds', bluetooth: true });
  offer([], { uid: '1', name: 'Phone', kind: 'builtIn' });
  expect(await inputInfo()).toMatchObject({ micName: null, bluetooth: false });
});

it.each([
  ['BluetoothSCO', 'Headset', 'Headset', true],
  ['MicrophoneBuiltIn', 'Pixel', null, false],
  ['MicrophoneWired', 'h2w', i18n.t('micCheck.kind.wired'), false],
])('tells by its recorder that a %s input is in use', async (type, name, micName, bluetooth) => {
  offerRecorder([], { uid: '1', type, name });
  expect(await inputInfo()).toMatchObject({ micName, bluetooth });
});

it('goes back to the built-in microphone, and stays there', async () => {
  offer([
    { uid: '1', kind: 'usb' },
    { uid: '2', kind: 'builtIn' },
  ]);
  await switchToBuiltInMic();
  expect(micInputs.preferred()).toBe('2');
});

it('takes no headset for the built-in microphone', async () => {
  // Each of these matches the built-in pattern through the word microphone or mic, and is ruled
  // out only by bluetooth, headset, wired or usb.
  const headsets = [
    { uid: '1', type: 'bluetooth', name: 'headset microphone' },
    { uid: '2', type: 'MicrophoneWired', name: 'h2w' },
    { uid: '3', type: 'usb', name: 'studio mic' },
  ];
  const select = offerRecorder(headsets);
  await switchToBuiltInMic();
  expect(select).not.toHaveBeenCalled();
  const selectOther = offerRecorder([...headsets, { uid: '4', type: 'builtin', name: 'microphone' }]);
  await switchToBuiltInMic();
  expect(selectOther).toHaveBeenCalledWith('4');
});
