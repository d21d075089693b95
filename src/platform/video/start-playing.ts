import type { VideoPlayer, VideoView } from 'expo-video';

export function startPlaying(player: VideoPlayer, _view: VideoView | null, _onRefused: () => void) {
  player.play();
}

/** The phone's player gives up a connection that hangs by itself, and reports it. */
export const hangUp = (_view: VideoView | null): boolean => false;
