/*
 * Passes uncaught errors and unhandled promise rejections to two callbacks. Errors come through
 * React Native's global handler, rejections through the tracker of the Hermes engine; where the
 * runtime lacks one of them, that half is skipped without a word.
 */
import type { UncaughtHandlers } from './uncaught.types';

type ErrorUtils = {
  getGlobalHandler: () => (error: unknown, isFatal?: boolean) => void;
  setGlobalHandler: (handler: (error: unknown, isFatal?: boolean) => void) => void;
};
type HermesInternal = {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, error: unknown) => void;
  }) => void;
};
type Runtime = { ErrorUtils?: ErrorUtils; HermesInternal?: HermesInternal };

/** Hears of every error and rejected promise that nobody took; the system's own handling goes on afterwards. */
export function watchUncaught({ onError, onRejection }: UncaughtHandlers) {
  const { ErrorUtils, HermesInternal } = globalThis as unknown as Runtime;
  // Must be read before the next statement replaces it, or the new handler would call itself. A
  // second call of `watchUncaught` wraps the first, so both would hear of an error.
  const system = ErrorUtils?.getGlobalHandler();
  ErrorUtils?.setGlobalHandler((error, isFatal = false) => {
    onError(error, isFatal);
    system?.(error, isFatal);
  });
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, error) => onRejection(error),
  });
}
