/** The gateway's time less `performance.now()`, a clock that nobody can set: where one answer allows it to lie. */
type Reading = { from: number; to: number };

const LATEST_READINGS = 20;
/** Of so many answers one may be old, or come from a server that is behind. */
const ANSWERS_TO_ONE_LATE = 5;
/** The phone's own clock and the steady one part by more only when the phone has slept, or its clock was set. */
const JUMP_MS = 1000;

let readings: readonly Reading[] = [];
let aheadMs = 0;
let phoneLeadMs = 0;

const phoneLead = () => Date.now() - performance.now();

/** A moment by the steady clock, which stands still while a phone sleeps, and the lead that the phone's own has then. */
export const moment = () => ({ steadyMs: performance.now(), leadMs: phoneLead() });

/** How far the phone's own clock has left the steady one since the latest answer. */
const jumpMs = () => (readings.length === 0 ? 0 : phoneLead() - phoneLeadMs);

/** False while only the phone's own clock tells how long it slept: that one may have been set instead. */
export const isGatewayTimeSure = () => Math.abs(jumpMs()) < JUMP_MS;

/**
 * Takes the time from an answer's Date header: in whole seconds, a moment between `sentAt`, when the request left, and
 * now. Browsers show that header only where the gateway exposes it.
 */
export function noteGatewayDate(date: string | null, sentAt = moment()) {
  const told = Date.parse(date ?? '');
  const { steadyMs, leadMs } = moment();
  // An answer that waited until the phone woke up tells when it fell asleep.
  if (Number.isNaN(told) || Math.abs(leadMs - sentAt.leadMs) >= JUMP_MS) return;
  const reading = { from: told - steadyMs, to: told + 1000 - sentAt.steadyMs };
  readings = [reading, ...(isGatewayTimeSure() ? readings : [])].slice(0, LATEST_READINGS);
  phoneLeadMs = leadMs;

  // What is handed in too soon is lost. So of several servers those whose clocks are ahead don't count, however many.
  const limits = readings.map(({ to }) => to).sort((a, b) => a - b);
  const limit = limits[Math.floor(readings.length / ANSWERS_TO_ONE_LATE)] ?? reading.to;
  aheadMs = Math.max(...readings.map(({ from }) => from).filter((from) => from <= limit));
}

/** The gateway's time in milliseconds, which counts for deadlines. A phone's own clock can be hours off. */
export const gatewayNow = () =>
  readings.length === 0 ? Date.now() : Math.round(performance.now() + aheadMs + Math.max(0, jumpMs()));
