/*
 * Accepts problem reports in memory: each joins `sent`, the very array the caller holds, once the
 * delay is over.
 */
import type { ProblemReport, ReportService } from '../http/report';
import { delay } from './delay';

/** Keeps what it is sent. */
export function createMockReport({ latencyMs = 500 }: { latencyMs?: number } = {}): ReportService & {
  sent: ProblemReport[];
} {
  const sent: ProblemReport[] = [];
  return {
    sent,
    async submit(report) {
      await delay(latencyMs);
      sent.push(report);
    },
  };
}
