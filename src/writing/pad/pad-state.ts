import type { HandwriteTolerance } from '@/services/http/path/blocks.records';
import type { Polyline } from './geometry';
import { matchStroke } from './match-stroke';

export type PadEvent =
  | { kind: 'ok'; index: number }
  | { kind: 'order'; index: number; expected: number; accepted: boolean }
  | { kind: 'miss'; expected: number }
  | { kind: 'hint'; index: number; auto: boolean };

/** One attempt at one character. A change that changes nothing hands back the very same record. */
export type PadState = {
  done: readonly boolean[];
  /** The learner's ink for each stroke that is done. */
  drawn: readonly (Polyline | null)[];
  /** Failed strokes since the last one that was written in order. */
  fails: number;
  /** The stroke that is shown as a hint. */
  hint: number | null;
  mistakes: number;
  orderErrors: number;
  hints: number;
  last: PadEvent | null;
};

export type PadRules = {
  medians: readonly Polyline[];
  tolerance: HandwriteTolerance;
  /** Refuses a stroke that comes too early. */
  strictOrder: boolean;
  /** After so many failed strokes the due one is shown. */
  autoHintAfter: number | null;
};

export const padStart = (strokes: number): PadState => ({
  done: Array<boolean>(strokes).fill(false),
  drawn: Array<null>(strokes).fill(null),
  fails: 0,
  hint: null,
  mistakes: 0,
  orderErrors: 0,
  hints: 0,
  last: null,
});

/** The stroke that is due, or -1. */
export const expectedOf = (state: PadState) => state.done.indexOf(false);
export const padFinished = (state: PadState) => state.done.length > 0 && expectedOf(state) < 0;
export const strokesDone = (state: PadState) => state.done.filter(Boolean).length;
export const isRefusal = (event: PadEvent | null) =>
  event?.kind === 'miss' || (event?.kind === 'order' && !event.accepted);

export function padHint(state: PadState, auto = false): PadState {
  const index = expectedOf(state);
  if (index < 0 || state.hint === index) return state;
  return { ...state, hint: index, hints: state.hints + 1, last: { kind: 'hint', index, auto } };
}

/** Wipes the strokes; what went wrong so far still counts. */
export function padClear({ done, mistakes, orderErrors, hints }: PadState): PadState {
  return { ...padStart(done.length), mistakes, orderErrors, hints };
}

const withStroke = (state: PadState, index: number, ink: Polyline): PadState => ({
  ...state,
  done: state.done.map((isDone, place) => isDone || place === index),
  drawn: state.drawn.map((before, place) => (place === index ? ink : before)),
});

function withFailure(state: PadState, last: PadEvent, { autoHintAfter }: PadRules): PadState {
  const failed = { ...state, fails: state.fails + 1, mistakes: state.mistakes + 1 };
  const needsHint = autoHintAfter !== null && failed.fails >= autoHintAfter;
  // The failure stays the last event, also when it brings a hint.
  return { ...(needsHint ? padHint(failed, true) : failed), last };
}

export function padStroke(state: PadState, drawn: Polyline, rules: PadRules): PadState {
  const expected = expectedOf(state);
  if (expected < 0) return state;
  const match = matchStroke(drawn, rules.medians, expected, rules.tolerance, { done: state.done });
  if (match.tap) return state;
  const index = match.matchedIndex;
  if (index === null) return withFailure(state, { kind: 'miss', expected }, rules);
  if (!match.orderError) {
    const hint = state.hint === index ? null : state.hint;
    return { ...withStroke(state, index, drawn), fails: 0, hint, last: { kind: 'ok', index } };
  }
  const counted = { ...state, orderErrors: state.orderErrors + 1 };
  const last = { kind: 'order', index, expected, accepted: !rules.strictOrder } as const;
  return last.accepted ? { ...withStroke(counted, index, drawn), last } : withFailure(counted, last, rules);
}
