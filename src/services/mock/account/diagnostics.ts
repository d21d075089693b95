/*
 * Collects events and timings in two growing arrays, which are exposed as they are, so a test sees
 * later additions too.
 */
import type { DiagnosticsEvent, DiagnosticsService, TurnTiming } from '../../diagnostics.types';

/** Keeps what it is sent. */
export function createMockDiagnostics(): DiagnosticsService & { sent: DiagnosticsEvent[]; timings: TurnTiming[] } {
  const sent: DiagnosticsEvent[] = [];
  const timings: TurnTiming[] = [];
  return {
    sent,
    timings,
    send: async (events) => {
      sent.push(...events);
    },
    timing: async (timing) => {
      timings.push(timing);
    },
  };
}
