/*
 * Runs `usePlayback` in bare hooks, each standing for one screen, and checks what is shown as
 * playing against the app-wide count of held sounds. The player is replaced by one that ends the
 * latest sound on a stop, and the router by an effect whose focus and blur the tests call by hand.
 * That latest sound, the count and the newest play outlive a test, so a sound left running still
 * counts in the tests after it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { audioPlayingCount, holdAudioPlaying, subscribeAudioPlaying } from '@/sound/guide-gate';
import { usePlayback } from './playback';

/** The one sound of the app; a stop ends it, as the player does. */
let mockSound: { end: () => void } | undefined;
jest.mock('@/services', () => ({ services: { audio: { stop: () => mockSound?.end() } } }));

let mockFocus: () => () => void;
let mockBlur: () => void;
// Focus comes with mounting here. Both variables hold the functions of the screen that mounted
// last.
jest.mock('expo-router', () => ({
  useFocusEffect(effect: () => () => void) {
    require('react').useEffect(() => {
      mockFocus = effect;
      mockBlur = effect();
      return mockBlur;
    }, [effect]);
  },
}));

const sound = () =>
  new Promise<void>((resolve) => {
    mockSound = { end: resolve };
  });
const screen = () => renderHook(usePlayback).result;

it('stops a sound when it is pressed again', async () => {
  const control = screen();
  await act(async () => void control.current.play('a', sound));
  expect([control.current.playing, audioPlayingCount()]).toEqual(['a', 1]);
  await act(async () => void control.current.play('a', sound));
  expect([control.current.playing, audioPlayingCount()]).toEqual([null, 0]);
});

it('lets a newer sound of the same screen take over', async () => {
  const control = screen();
  const alive: (() => boolean)[] = [];
  const run = (isAlive: () => boolean) => {
    alive.push(isAlive);
    return sound();
  };
  await act(async () => void control.current.play('a', run));
  await act(async () => void control.current.play('b', run));
  // Starting b ends a's sound, but a's cleanup finds that it is no longer current, so it gives
  // back its hold without clearing b.
  expect([control.current.playing, audioPlayingCount()]).toEqual(['b', 1]);
  expect(alive.map((isAlive) => isAlive())).toEqual([false, true]);
  await act(async () => mockSound?.end());
  expect(control.current.playing).toBeNull();
});

it('lets another screen take over, and counts the old sound until it has ended', async () => {
  const [first, second] = [screen(), screen()];
  let end = () => {};
  // A stop can't end this one, because it isn't kept in `mockSound`. So the overtaken play stays
  // counted until its own promise settles.
  const slow = () =>
    new Promise<void>((resolve) => {
      end = resolve;
    });
  await act(async () => void first.current.play('a', slow));
  await act(async () => void second.current.play('b', sound));
  expect([first.current.playing, second.current.playing, audioPlayingCount()]).toEqual(['a', 'b', 2]);
  await act(async () => end());
  expect([first.current.playing, second.current.playing, audioPlayingCount()]).toEqual([null, 'b', 1]);
  await act(async () => mockSound?.end());
});

it('stops with its screen, unless another screen plays by then', async () => {
  const first = screen();
  // Taken before the second screen mounts and overwrites them.
  const [focusFirst, blurFirst] = [mockFocus, mockBlur];
  const second = screen();
  await act(async () => void first.current.play('a', sound));
  await act(async () => blurFirst());
  expect(first.current.playing).toBeNull();
  await act(async () => void first.current.play('late', sound));
  expect(first.current.playing).toBeNull();

  focusFirst();
  // This promise never settles, so its hold is still counted in the tests below, which therefore
  // compare with a count taken first.
  await act(async () => void first.current.play('a', () => new Promise(() => {})));
  await act(async () => void second.current.play('b', sound));
  // The first screen still has a current play, but not the newest one, so leaving it must not stop
  // b.
  await act(async () => blurFirst());
  expect(second.current.playing).toBe('b');
  await act(async () => mockSound?.end());
});

it('passes a failure on and is ready again', async () => {
  const control = screen();
  const before = audioPlayingCount();
  await act(async () => {
    await expect(control.current.play('a', () => Promise.reject(new Error('broken')))).rejects.toThrow('broken');
  });
  expect([control.current.playing, audioPlayingCount()]).toEqual([null, before]);
});

it('counts a held sound once', () => {
  const before = audioPlayingCount();
  const listener = jest.fn();
  const unsubscribe = subscribeAudioPlaying(listener);
  const release = holdAudioPlaying();
  expect(audioPlayingCount()).toBe(before + 1);
  release();
  release();
  expect(audioPlayingCount()).toBe(before);
  // Once for the hold and once for the first release; the second release changes nothing and tells
  // nobody.
  expect(listener).toHaveBeenCalledTimes(2);
  unsubscribe();
});
