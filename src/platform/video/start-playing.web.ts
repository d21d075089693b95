import type { VideoPlayer, VideoView } from 'expo-video';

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

/** A browser waits for ever, and lets the next player of the same clip wait for the same answer. */
export function hangUp(view: VideoView | null): boolean {
  const element: HTMLVideoElement | null | undefined = view?.nativeRef.current;
  element?.removeAttribute('src');
  element?.load();
  return true;
}
