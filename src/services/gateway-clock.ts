/** The gateway's time less `performance.now()`, a clock that nobody can set: where one answer allows it to lie. */
type Reading = { from: number; to: number };

/** So many that one server of several whose clock is wrong gives the smaller part. */
const LATEST_READINGS = 9;
/** The phone's own clock and the steady one part by more only when the phone has slept, or its clock was set. */
const JUMP_MS = 1000;

let readings: readonly Reading[] = [];
let aheadMs = 0;
let phoneLeadMs = 0;

const phoneLead = () => Date.now() - performance.now();

/** The steady clock stands still while a phone sleeps: how far the phone's own has left it since the latest answer. */
const jumpMs = () => (readings.length === 0 ? 0 : phoneLead() - phoneLeadMs);

/** False while only the phone's own clock tells how long it slept: that one may have been set instead. */
export const isGatewayTimeSure = () => Math.abs(jumpMs()) < JUMP_MS;

/**
 * Takes the time from an answer's Date header: in whole seconds, a moment between `sentAt`, when the request left, and
 * now. Browsers show that header only where the gateway exposes it.
 */
export function noteGatewayDate(date: string | null, sentAt = performance.now()) {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  const reading = { from: told - performance.now(), to: told + 1000 - sentAt };
  readings = [reading, ...(isGatewayTimeSure() ? readings : [])].slice(0, LATEST_READINGS);
  phoneLeadMs = phoneLead();

  const agreeing = (ms: number) => readings.filter(({ from, to }) => from <= ms && ms <= to).length;
  // Where as many speak for one time as for another, the earlier: what is handed in too soon is lost.
  [aheadMs = 0] = readings.map(({ from }) => from).sort((a, b) => agreeing(b) - agreeing(a) || a - b);
}

/** The gateway's time in milliseconds, which counts for deadlines. A phone's own clock can be hours off. */
export const gatewayNow = () =>
  readings.length === 0 ? Date.now() : Math.round(performance.now() + aheadMs + Math.max(0, jumpMs()));
