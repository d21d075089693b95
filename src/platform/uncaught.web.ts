import type { UncaughtHandlers } from './uncaught.types';

/** The browser goes on after any error, so none is fatal. */
export function watchUncaught({ onError, onRejection }: UncaughtHandlers) {
  window.addEventListener('error', (event) => onError(event.error ?? event.message, false));
  window.addEventListener('unhandledrejection', (event) => onRejection(event.reason));
}
