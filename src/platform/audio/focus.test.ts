/*
 * Tests how the silent player takes and gives back Android's audio focus. The mocked library logs
 * the calls made on its player and hands its status listener and source to the tests, which play
 * the part of the device.
 */
import { Platform } from 'react-native';
import { holdAudioFocus } from './focus';

const mockLog: string[] = [];
/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with "mock".
 */
let mockReport: (status: object) => void;
let mockSource: string;
jest.mock('expo-audio', () => ({
  createAudioPlayer({ uri }: { uri: string }) {
    mockSource = uri;
    const note = (name: string) => () => mockLog.push(name);
    return {
      addListener(_: string, listener: typeof mockReport) {
        mockReport = listener;
        return { remove() {} };
      },
      play: note('play'),
      pause: note('pause'),
      remove: note('remove'),
      release: note('release'),
    };
  },
}));
// On any other system `holdAudioFocus` returns at once without a player.
jest.replaceProperty(Platform, 'OS', 'android');

it('gives the focus back only through a player that has really played', () => {
  const release = holdAudioFocus();
  // Still buffering, so the release below has to wait for the next status.
  mockReport({ playing: true, isBuffering: true });
  release();
  expect(mockLog).toEqual(['play']);
  mockReport({ playing: true, isBuffering: false });
  expect(mockLog).toEqual(['play', 'pause', 'remove', 'release']);
});

it('plays a whole WAV file of silence', () => {
  holdAudioFocus();
  const file = Uint8Array.from(atob(mockSource.split(',')[1] ?? ''), (byte) => byte.charCodeAt(0));
  // In a plain WAV header, bytes 40 to 43 hold the little-endian length of the sound data, which
  // begins at byte 44.
  expect(new DataView(file.buffer).getUint32(40, true)).toBe(file.length - 44);
  expect(file.subarray(44).every((byte) => byte === 0)).toBe(true);
});
