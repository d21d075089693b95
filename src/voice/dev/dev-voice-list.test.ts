/*
 * Checks how voices are filtered, grouped and sorted, and how they are written as tab-separated
 * lines, on four voices listed out of order.
 */
import { groupVoices, voiceTable } from './dev-voice-list';

const voice = (id: string, name: string, language: string) => ({ id, name, language, quality: 'normal' as const });
const VOICES = [
  voice('vi-x-network', 'Zoe', 'vi_VN'),
  voice('en-b', 'Victor', 'en-US'),
  voice('en-a', 'Ada', 'en-US'),
  voice('de-a', 'Olivia', 'de-DE'),
];

// The filter 'vi' also finds Olivia and Victor, by their names; 'en_us' fits the tag 'en-US'.
it.each([
  ['', ['de-de: Olivia', 'en-us: Ada Victor', 'vi-vn: Zoe']],
  [' VI ', ['de-de: Olivia', 'en-us: Victor', 'vi-vn: Zoe']],
  ['en_us', ['en-us: Ada Victor']],
  ['fr', []],
])('groups the voices that fit "%s"', (filter, groups) => {
  const found = groupVoices(VOICES, filter);
  expect(found.map(({ language, data }) => `${language}: ${data.map(({ name }) => name).join(' ')}`)).toEqual(groups);
});

it('writes one line for each voice', () => {
  expect(voiceTable(groupVoices(VOICES, 'vi-'))).toBe('vi_VN\tZoe\tnormal\tnetwork\tvi-x-network');
});
