import type { TakeVerdict } from '@/sound/device.types';
import type { ErrorParams } from './errors';

/** One recorded failure, as it is queued and sent. */
export type DiagnosticsEvent = {
  where: string;
  code?: string;
  status?: number;
  message: string;
  params?: ErrorParams;
  take?: { durationMs: number; verdict: TakeVerdict; noiseDb?: number; speechDb?: number; hasUri: boolean };
  at: string;
};

/** How long one spoken turn of a conversation took, in milliseconds from the end of the learner's take. */
export type TurnTiming = {
  requestId: string;
  /** Until the turn was handed to the upload. */
  takeMs: number;
  /** Until it was uploaded. */
  sentMs?: number;
  /** Until the answer was there. */
  responseMs: number;
  /** Until the answer could be heard. */
  playMs?: number;
  play?: 'ai' | 'device' | 'none';
};

export type DiagnosticsService = {
  send: (events: readonly DiagnosticsEvent[]) => Promise<void>;
  timing: (timing: TurnTiming) => Promise<void>;
};
