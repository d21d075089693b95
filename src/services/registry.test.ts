/*
 * Checks which services a build gets from its environment variables. The registry is put together
 * while its module loads, so each test sets the variables first and then loads the module afresh
 * through build. Only the type is imported here; a normal import would load the registry before
 * any variable is set.
 */
import type { ServiceRegistry } from './registry.types';

// The name lets a test recognise this recorder through the wrapper that the registry puts around
// it.
jest.mock('@/sound/recorder/device-recorder', () => ({
  createDeviceRecorder: () => ({ name: 'device', start: async () => undefined, stop: async () => undefined }),
}));
jest.mock('@/platform/audio/files', () => ({ audioFiles: { write: () => 'file:///take.wav' } }));

/** The registry of a build with these values. */
function build(values: Record<string, string>): ServiceRegistry {
  // Without the reset, require would hand back the registry of an earlier build, whatever the new
  // values are.
  jest.resetModules();
  Object.assign(process.env, values);
  return require('.').services;
}

const gatewayBuild = { EXPO_PUBLIC_DATA_SOURCE: 'http', EXPO_PUBLIC_GATEWAY_URL: 'http://127.0.0.1:9' };

// build only adds variables, so what one test sets would otherwise reach the next; the test for
// the lacking address depends on this.
afterEach(() => {
  for (const name of Object.keys(process.env)) {
    if (name.startsWith('EXPO_PUBLIC_')) delete process.env[name];
  }
});

it('serves the same in every build, and says what has no sample yet', async () => {
  const samples = build({ EXPO_PUBLIC_DATA_SOURCE: 'mock' });
  await expect(samples.config.fetch()).resolves.toBeNull();
  await expect(samples.tts.sampleUrl('hello')).resolves.toBeNull();
  expect(Object.keys(build(gatewayBuild)).sort()).toEqual(Object.keys(samples).sort());
});

it('serves no sample data in a build for the gateway', () => {
  const { createSampleServices } = jest.requireActual('./sample-services');
  const services = build(gatewayBuild);
  // Shows that the sample diagnostics do have this property, so that its absence below means
  // something.
  expect(createSampleServices().diagnostics).toHaveProperty('sent');
  expect(services.diagnostics).not.toHaveProperty('sent');
  expect(services.recorder).toHaveProperty('name', 'device');
});

it('does not start a build that lacks the address of its gateway', () => {
  expect(() => build({ EXPO_PUBLIC_DATA_SOURCE: 'http' })).toThrow('EXPO_PUBLIC_GATEWAY_URL');
});

it.each([
  ['a file, which uploads need, in a build for the gateway', gatewayBuild, 'file:///take.wav'],
  ['no file in a build on samples', {}, null],
])('gives the takes of a sample microphone %s', async (_case, values, uri) => {
  const { recorder } = build({ ...values, EXPO_PUBLIC_SAMPLE_AUDIO: '1' });
  await recorder.start();
  // The guide voice keeps silent meanwhile.
  const { isRecordingActive } = require('@/sound/guide-gate');
  // Required after build, so that this is the same instance of the gate that the freshly loaded
  // recorder uses.
  expect(isRecordingActive()).toBe(true);
  await expect(recorder.stop()).resolves.toMatchObject({ uri });
  expect(isRecordingActive()).toBe(false);
});
