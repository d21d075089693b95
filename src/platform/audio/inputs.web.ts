import type { AudioInputs, NativeInput } from './inputs.types';

// A browser gives nothing but the name that the system has for a microphone.
const KINDS: readonly [kind: string, names: RegExp][] = [
  ['bluetooth', /bluetooth|hands-?free|airpods/i],
  ['usb', /usb/i],
  ['wired', /headset|headphone|earphone/i],
  ['builtIn', /built.?in|internal|microphone array/i],
];

const toInput = ({ deviceId, label }: MediaDeviceInfo): NativeInput => ({
  uid: deviceId,
  name: label,
  kind: KINDS.find(([, names]) => names.test(label))?.[0],
});

// Some browsers list the system's choice a second time, under these names.
const ALIASES = ['default', 'communications'];

let preferred: string | null = null;

/** The input that every recording should use, or null for the browser's choice. */
export const preferredInput = () => preferred;

export const audioInputs: AudioInputs = {
  async list() {
    const devices = await navigator.mediaDevices.enumerateDevices();
    const inputs = devices.filter(({ kind }) => kind === 'audioinput');
    const real = inputs.filter(({ deviceId }) => !ALIASES.includes(deviceId));
    const chosenBySystem = inputs.find(({ deviceId }) => deviceId === 'default');
    const current =
      real.find(({ deviceId }) => deviceId === preferred) ??
      real.find(({ groupId }) => groupId === chosenBySystem?.groupId) ??
      real[0];
    return { inputs: real.map(toInput), current: current ? toInput(current) : null };
  },
  prefer(uid) {
    preferred = uid;
  },
  readInputs: async () => null,
};
