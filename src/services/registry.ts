import { appConfig } from '@/core/app-config';
import { createDeviceAudio } from '@/sound/player/device-audio';
import { deviceMic } from '@/sound/recorder/device-mic';
import { createDeviceRecorder } from '@/sound/recorder/device-recorder';
import { wrapAudio, wrapRecorder } from '@/sound/sound-turns';
import { createGatewayServices } from './gateway-services';
import type { DataServices, DeviceServices, ServiceRegistry } from './registry.types';

// A build carries samples only if it uses them. The bundler leaves out a function that no branch calls any more, and
// it can decide a branch only by the build's own variables, compared as they are.

function sampleServices(): DataServices {
  const { createSampleServices }: typeof import('./sample-services') = require('./sample-services');
  const { perLearner }: typeof import('./mock/per-learner') = require('./mock/per-learner');
  return perLearner(createSampleServices);
}

function sampleDevices(): DeviceServices {
  const { createSampleDevices }: typeof import('./sample-devices') = require('./sample-devices');
  // Uploads need a file.
  return createSampleDevices({ writeFile: appConfig.dataSource === 'http' });
}

const realDevices = (): DeviceServices => ({
  mic: deviceMic,
  recorder: createDeviceRecorder(),
  audio: createDeviceAudio({ sampleUrl: (text) => services.tts.sampleUrl(text) }),
});

function createRegistry(): ServiceRegistry {
  const data =
    process.env.EXPO_PUBLIC_DATA_SOURCE === 'http' || appConfig.dataSource === 'http'
      ? createGatewayServices(appConfig)
      : sampleServices();
  const devices = process.env.EXPO_PUBLIC_SAMPLE_AUDIO === '1' ? sampleDevices() : realDevices();
  const audio = wrapAudio(devices.audio);
  return { ...data, mic: devices.mic, audio, recorder: wrapRecorder(devices.recorder, audio) };
}

/** The one road to data and devices. Whether the gateway or sample data answers is fixed by the build. */
export const services: ServiceRegistry = createRegistry();
