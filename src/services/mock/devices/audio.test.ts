/*
 * Checks the timing of the silent audio service and which sounds can stop which, on a fake clock
 * that also moves Date.now.
 */
import { createMockAudio } from './audio';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('tells of each word at the speech rate', async () => {
  const words: number[] = [];
  const startedAt = Date.now();
  const play = createMockAudio().playSample('One two three', { rate: 0.5, onProgress: (at) => words.push(at) });
  await jest.runAllTimersAsync();
  expect(await play).toBe('ended');
  // Progress is told as the offset of each word's first character, not as its number.
  expect(words).toEqual([0, 4, 8]);
  // Half speed doubles 320 ms to 640 ms a word, and three words take 1920 ms.
  expect(Date.now() - startedAt).toBe(1920);
});

it('keeps the guide apart from the other sounds', async () => {
  const audio = createMockAudio();
  const guide = audio.playGuide('Listen well', { language: 'en' });
  audio.stop();
  await jest.advanceTimersByTimeAsync(500);
  expect(await guide).toBe('ended');

  const sample = audio.playSample('One two');
  audio.stopGuide();
  // Lands in the second word, which lasts from 320 to 640 ms.
  await jest.advanceTimersByTimeAsync(400);
  audio.stop();
  expect(await sample).toBe('stopped');
});

it('lets a new sound end the one before', async () => {
  const audio = createMockAudio();
  const sample = audio.playSample('One two');
  const take = audio.playRecording(null);
  expect(await sample).toBe('stopped');
  await jest.advanceTimersByTimeAsync(2500);
  expect(await take).toBe('ended');
});
