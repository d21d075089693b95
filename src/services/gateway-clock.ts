/** Dates come in whole seconds; a smaller difference between two clocks says nothing. */
const TOLERANCE_MS = 2000;

/** How far the gateway's time is ahead of `performance.now()`, a clock that nobody can set. */
let aheadMs: number | null = null;
/** That clock stands still while a phone sleeps: how far the phone's own was ahead of it at the latest answer. */
let phoneLeadMs = 0;
/** The sleep since that answer, by the phone's own clock. */
let sleptMs = 0;

const phoneLead = () => Date.now() - performance.now();

/** Takes the time from an answer's Date header. Browsers show that header only where the gateway exposes it. */
export function noteGatewayDate(date: string | null) {
  const sentAt = Date.parse(date ?? '');
  if (Number.isNaN(sentAt)) return;
  // Every date is old by the time it arrives, so the largest difference is the truest. It also makes up for a sleep.
  aheadMs = Math.max(aheadMs ?? Number.NEGATIVE_INFINITY, sentAt - performance.now());
  phoneLeadMs = phoneLead();
  sleptMs = 0;
}

/**
 * For when the app comes back. A phone that slept and one whose clock was set forward look alike from here, so the
 * gateway is asked; only where it stays silent does the phone's clock count, until the next answer.
 */
export async function catchUpGatewayClock(askGateway: () => Promise<void>): Promise<void> {
  const jumpMs = () => phoneLead() - phoneLeadMs;
  if (aheadMs === null || jumpMs() - sleptMs < TOLERANCE_MS) return;
  await askGateway();
  sleptMs = Math.max(sleptMs, jumpMs());
}

/** False while only the phone's own clock tells how long the phone slept: it may have been set forward instead. */
export const isGatewayTimeSure = () => sleptMs === 0;

/** The gateway's time in milliseconds, which counts for deadlines. A phone's own clock can be hours off. */
export const gatewayNow = () => (aheadMs === null ? Date.now() : Math.round(performance.now() + aheadMs + sleptMs));
