import { readConfig } from './app-config';
import { compareVersions, isBelow } from './app-version';

it.each([
  ['1.2.10', '1.2.9', 1],
  ['1.2.9', '1.2.9', 0],
  ['1.2', '0.0.1', -1],
  ['2.0.0', '10.0.0', -1],
])('compares %s with %s', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
});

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
