/*
 * Puts the library's player behind the app's own `AudioPlayer`. Status events pass through a
 * listener that renames their fields, and the other calls go straight to the library's player.
 */
import { createAudioPlayer as createExpoPlayer } from 'expo-audio';
import type { AudioPlayer, AudioPlayerOptions } from './player.types';

export function createAudioPlayer(address: string, { statusEveryMs }: AudioPlayerOptions = {}): AudioPlayer {
  // Without an interval, or with 0, the library's default applies.
  const player = createExpoPlayer({ uri: address }, statusEveryMs ? { updateInterval: statusEveryMs } : {});
  return {
    setRate: (rate) => player.setPlaybackRate(rate),
    onStatus(listener) {
      const subscription = player.addListener('playbackStatusUpdate', (status) =>
        listener({
          position: status.currentTime ?? 0,
          duration: status.duration ?? 0,
          playing: status.playing,
          buffering: status.isBuffering,
          finished: status.didJustFinish,
          error: status.error,
        }),
      );
      return () => subscription.remove();
    },
    play: () => player.play(),
    pause: () => player.pause(),
    remove() {
      // Goes first, since a released player can't be called any more.
      player.remove();
      // Or the phone would keep the player and its decoder until some later garbage collection.
      player.release();
    },
  };
}
