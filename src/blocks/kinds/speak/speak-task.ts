import type { PathBlockOf } from '@/services/http/path/blocks.records';

/** A block without a scenario of its own is one itself, to the gateway. */
export const speakScenarioOf = ({ scenarioId, unit, id }: PathBlockOf<'speak'>) => scenarioId ?? `block:${unit}:${id}`;
