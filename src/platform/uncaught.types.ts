/**
 * The callbacks for what nobody caught; in a browser `isFatal` is always false.
 */
export type UncaughtHandlers = {
  onError: (error: unknown, isFatal: boolean) => void;
  onRejection: (error: unknown) => void;
};
