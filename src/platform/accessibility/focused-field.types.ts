/**
 * All that callers need of a field: its place and size in the window, told through a callback.
 */
export type MeasuredView = {
  measureInWindow: (onMeasured: (x: number, y: number, width: number, height: number) => void) => void;
};
