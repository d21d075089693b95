/*
 * Checks how versions are compared, how build values are read, and how the running app names its
 * version, build and update. The platform modules are mocked, so each case decides what the device
 * reports. The comparison and configuration cases need no mock, as they work on their arguments
 * alone.
 */
import { appInfo } from '@/platform/app-info';
import { runningUpdate } from '@/platform/updates';
import { readConfig } from './app-config';
import { appBuild, appVersion, compareVersions, isBelow, otaUpdate } from './app-version';

// Jest lifts these calls above the imports, so the module under test already receives the mocks.
jest.mock('@/platform/app-info', () => ({ appInfo: jest.fn() }));
jest.mock('@/platform/updates', () => ({ runningUpdate: jest.fn() }));

// "1.2" has two groups and counts as 0.0.0, hence below 0.0.1. Groups compare as numbers: 10 is
// above 9.
it.each([
  ['1.2.10', '1.2.9', 1],
  ['1.2.9', '1.2.9', 0],
  ['1.2', '0.0.1', -1],
  ['2.0.0', '10.0.0', -1],
])('compares %s with %s', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
});

// An unreadable minimum such as "soon" counts as 0.0.0 and holds nobody back.
it.each([
  [null, '9.9.9', false],
  ['1.0.0', '0.0.0', false],
  ['1.0.0', '1.0.1', true],
  ['1.0.0', 'soon', false],
])('%s below %s: %s', (have, want, below) => {
  expect(isBelow(have, want)).toBe(below);
});

it.each([
  [
    { dataSource: ' http ', gatewayUrl: 'https://a.org/api/// ' },
    { dataSource: 'http', gatewayUrl: 'https://a.org/api' },
  ],
  [
    { dataSource: 'HTTP', gatewayUrl: ' // ' },
    { dataSource: 'mock', gatewayUrl: null },
  ],
  [
    { mockAudio: ' 1', pathPreview: '1' },
    { mockAudio: false, pathPreview: true },
  ],
  [
    { googleWebClientId: ' id ', googleIosClientId: ' ' },
    { googleWebClientId: 'id', googleIosClientId: null },
  ],
])('reads the build values %j', (values, config) => {
  expect(readConfig(values)).toMatchObject(config);
});

// A version code of 0 is kept as "0", while an empty iOS build number gives null.
it.each([
  [{ version: '1.4.12', iosBuildNumber: '7', androidVersionCode: 9 }, '1.4.12', '7'],
  [{ version: '1.4', iosBuildNumber: undefined, androidVersionCode: 0 }, null, '0'],
  [{ version: undefined, iosBuildNumber: '', androidVersionCode: undefined }, null, null],
])('reads version and build of %j', (info, version, build) => {
  jest.mocked(appInfo).mockReturnValue(info);
  expect([appVersion(), appBuild()]).toEqual([version, build]);
});

it('names an update only while it runs in place of the built-in code', () => {
  const update = {
    isEnabled: true,
    isEmbeddedLaunch: false,
    updateId: '0123456789ab',
    runtimeVersion: '1',
    createdAt: new Date(0),
  };
  // Lays one change over a valid update and reads the result.
  const named = (change: object) => {
    jest.mocked(runningUpdate).mockReturnValue({ ...update, ...change });
    return otaUpdate();
  };
  expect(named({})).toEqual({ id: '01234567', createdAt: '1970-01-01T00:00:00.000Z' });
  expect(named({ createdAt: null })).toEqual({ id: '01234567', createdAt: null });
  expect([{ isEnabled: false }, { isEmbeddedLaunch: true }, { updateId: null }].map(named)).toEqual([null, null, null]);
});
