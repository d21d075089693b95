import type { VideoPlayer, VideoView } from 'expo-video';

/** A browser waits for ever. */
export const REPORTS_HANGING = false;

/**
 * The player's own `play` drops the element's promise: a start that is cut short would be an uncaught error, and
 * nobody would hear that the browser plays nothing before the first tap.
 */
export function startPlaying(_player: VideoPlayer, view: VideoView | null, onRefused: () => void) {
  const element: HTMLVideoElement | null | undefined = view?.nativeRef.current;
  element?.play().catch((error: unknown) => {
    if (error instanceof DOMException && error.name === 'NotAllowedError') onRefused();
  });
}
