/*
 * Records each feedback in `sent` once the simulated delay is over, so that a caller can look at
 * what was sent.
 */
import type { Feedback, FeedbackService } from '../../http/account/feedback';
import { delay, type Latency } from '../delay';

/** Keeps what it is sent. */
export function createMockFeedback({ latencyMs = 500 }: Latency = {}): FeedbackService & { sent: Feedback[] } {
  const sent: Feedback[] = [];
  return {
    sent,
    async send(feedback) {
      await delay(latencyMs);
      sent.push(feedback);
    },
  };
}
