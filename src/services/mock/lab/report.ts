/*
 * Accepts problem reports and collects them in memory, one list per mock.
 */
import type { ReportService } from '../../http/lab/report';
import type { ProblemReport } from '../../http/lab/report.types';
import { delay, type Latency } from '../delay';

/** Keeps what it is sent. */
export function createMockReport({ latencyMs = 500 }: Latency = {}): ReportService & {
  /**
   * The live list, not a copy: it grows with later submits.
   */
  sent: ProblemReport[];
} {
  const sent: ProblemReport[] = [];
  return {
    sent,
    async submit(report) {
      await delay(latencyMs);
      // Comes after the delay, so a report is listed only once its submit is about to resolve.
      sent.push(report);
    },
  };
}
