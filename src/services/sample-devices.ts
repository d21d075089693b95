import { createMockAudio } from './mock/devices/audio';
import { createMockMic } from './mock/devices/mic';
import { createMockRecorder } from './mock/devices/recorder';
import type { DeviceServices } from './registry.types';

/** A microphone and a speaker for where there are none. */
export const createSampleDevices = (options: { writeFile: boolean }): DeviceServices => ({
  mic: createMockMic(),
  recorder: createMockRecorder(options),
  audio: createMockAudio(),
});
