import type { PlayEnd } from '@/sound/device.types';

/** One playing of a clip, a comic or some lines. */
export type Run = {
  /** Aborted when the run is called off. */
  signal: AbortSignal;
  /** Also false once another sound has taken over. To be asked after each wait. */
  isWanted: () => boolean;
};

export type Performance = (run: Run) => Promise<PlayEnd>;

/** Waits, but no longer than the run lasts. Answers whether it goes on. */
export function pause({ signal, isWanted }: Run, ms: number): Promise<boolean> {
  if (signal.aborted) return Promise.resolve(false);
  return new Promise((resolve) => {
    const over = () => {
      clearTimeout(timer);
      signal.removeEventListener('abort', over);
      resolve(isWanted());
    };
    const timer = setTimeout(over, ms);
    signal.addEventListener('abort', over);
  });
}
