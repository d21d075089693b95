import type { AudioPlayer, AudioPlayerOptions, PlayerStatus } from './player.types';

/**
 * On the page's own audio element: the library's player lets go of the answer to `play`, and so never tells that the
 * browser refused to make a sound before the learner's first tap.
 */
export function createAudioPlayer(address: string, { statusEveryMs = 500 }: AudioPlayerOptions = {}): AudioPlayer {
  const media = new Audio(address);
  media.preservesPitch = true;
  const listeners = new Set<(status: PlayerStatus) => void>();
  let ticker: ReturnType<typeof setInterval> | undefined;

  function report(event: Partial<PlayerStatus> = {}) {
    const status: PlayerStatus = {
      position: media.currentTime,
      duration: Number.isFinite(media.duration) ? media.duration : 0,
      playing: !media.paused && !media.ended,
      buffering: media.readyState < HTMLMediaElement.HAVE_FUTURE_DATA && !media.ended,
      finished: false,
      error: null,
      ...event,
    };
    for (const listener of [...listeners]) listener(status);
  }
  const fail = (reason: unknown) => report({ playing: false, error: String(reason) });

  media.onplaying = () => report({ buffering: false });
  media.onwaiting = () => report();
  media.onpause = () => report();
  media.onended = () => report({ playing: false, finished: true });
  media.onerror = () => fail(media.error?.message || 'the sound cannot be loaded');

  return {
    setRate(rate) {
      // Loading resets the one, the other survives it.
      media.defaultPlaybackRate = rate;
      media.playbackRate = rate;
    },
    onStatus(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    play() {
      ticker ??= setInterval(() => {
        if (!media.paused) report();
      }, statusEveryMs);
      media.play().catch((reason) => {
        // A pause before the first sound aborts the request, not the file.
        if (reason?.name !== 'AbortError') fail(reason);
      });
    },
    pause: () => media.pause(),
    remove() {
      clearInterval(ticker);
      listeners.clear();
      media.pause();
      media.removeAttribute('src');
      media.load();
    },
  };
}
