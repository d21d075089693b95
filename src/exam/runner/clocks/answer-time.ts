/** The gateway tells its time in whole seconds, so it can be that much later there than the app believes. */
const UNKNOWN_MS = 1000;
const LONGEST_LEAD_MS = 2000;

let answerMs = 0;

/** Notes how long the gateway takes over a request that needs no grading: work is handed in so much earlier. */
export async function noteAnswerTime<Answer>(request: Promise<Answer>): Promise<Answer> {
  const sentAt = performance.now();
  const answer = await request;
  answerMs = performance.now() - sentAt;
  return answer;
}

/** How long before a deadline the answers must leave to arrive in time. Time that is over doesn't come back. */
export const sendingLeadMs = (isOver = false) =>
  isOver ? LONGEST_LEAD_MS : Math.min(LONGEST_LEAD_MS, UNKNOWN_MS + answerMs);
