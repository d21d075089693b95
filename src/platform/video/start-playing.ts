import type { VideoPlayer, VideoView } from 'expo-video';

/** The phone's player gives up a connection that hangs by itself, and reports it. */
export const REPORTS_HANGING = true;

export function startPlaying(player: VideoPlayer, _view: VideoView | null, _onRefused: () => void) {
  player.play();
}
