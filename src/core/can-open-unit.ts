type UnitStanding = { state: string; lock: { reason: string } | null; blocksTotal?: number };

/** Whether a unit can be worked on, wherever it is offered. Another one that should come first is advice, not a bar. */
export const canOpenUnit = ({ blocksTotal, state, lock }: UnitStanding) =>
  blocksTotal !== 0 && (lock ? lock.reason === 'prereq' : state !== 'locked');
