import type { VideoPlayer, VideoView } from 'expo-video';
import { hangUp, startPlaying } from './start-playing';
import type { Video, VideoEvent } from './video.types';

const TIME_REPORT_S = 0.25;

/** A player that the phone has released throws at every touch. */
function safely<T>(touch: () => T): T | undefined {
  try {
    return touch();
  } catch {
    return undefined;
  }
}

/** An unknown length is NaN in a browser and far below zero on Android. */
const seconds = (value = 0) => (Number.isFinite(value) && value > 0 ? value : 0);

export function videoOf(player: VideoPlayer) {
  const listeners = new Set<(event: VideoEvent) => void>();
  let view: VideoView | null = null;
  const tell = (event: VideoEvent) => {
    for (const listener of [...listeners]) listener(event);
  };

  const video: Video = {
    play(rate) {
      safely(() => {
        player.playbackRate = rate;
        startPlaying(player, view, () => tell('refused'));
      });
    },
    pause: () => safely(() => player.pause()),
    seek(to) {
      safely(() => {
        player.currentTime = to;
      });
      tell('sought');
    },
    position: () => seconds(safely(() => player.currentTime)),
    length: () => seconds(safely(() => player.duration)),
    isAtRest: () => safely(() => player.status === 'readyToPlay' && !player.playing) ?? false,
    hangUp: () => hangUp(view),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };

  /** Passes the player's events on until the returned function is called. */
  function connect(shownIn: VideoView | null) {
    view = shownIn;
    player.loop = false;
    // Android would lower the voices along with the rate.
    player.preservesPitch = true;
    player.timeUpdateEventInterval = TIME_REPORT_S;
    const subscriptions = [
      player.addListener('playingChange', ({ isPlaying }) => tell(isPlaying ? 'playing' : 'paused')),
      player.addListener('timeUpdate', () => tell('time')),
      player.addListener('playToEnd', () => tell('ended')),
      player.addListener('statusChange', ({ status }) => {
        if (status === 'readyToPlay') tell('ready');
        if (status === 'error') tell('failed');
      }),
    ];
    // A missing file can be reported before anybody listens.
    const early = setTimeout(() => {
      const status = safely(() => player.status);
      if (status === 'readyToPlay') tell('ready');
      if (status === 'error') tell('failed');
    }, 0);
    return () => {
      clearTimeout(early);
      for (const subscription of subscriptions) safely(() => subscription.remove());
      // In a browser nothing else ever ends the reports.
      safely(() => {
        player.timeUpdateEventInterval = 0;
      });
    };
  }

  return { video, connect };
}
