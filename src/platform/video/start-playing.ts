import type { VideoPlayer, VideoView } from 'expo-video';

export function startPlaying(player: VideoPlayer, _view: VideoView | null, _onRefused: () => void) {
  player.play();
}
