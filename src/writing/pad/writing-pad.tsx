/*
 * Draws one character's strokes and turns the pen's finished strokes into steps of the pad's
 * record. A stroke goes from `PenSurface` through `write` and `padStroke` to `commit`, which
 * stores the new record and reports it. Hints and wipes asked for through the ref take the same
 * way out. What is painted derives from the record, apart from a refused stroke, which
 * `useRefusal` holds for its short flash.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { Path } from 'react-native-svg';
import { clamp } from '@/core/numbers';
import { usePalette } from '@/ui/theme';
import { useNumeral } from '../use-numeral';
import { Box, PadGrid } from './drawing/box';
import { InkStroke, StrokeArrow, StrokeNumber } from './drawing/marks';
import type { Polyline } from './geometry';
import {
  expectedOf,
  isRefusal,
  type PadEvent,
  type PadRules,
  type PadState,
  padClear,
  padFinished,
  padHint,
  padStart,
  padStroke,
} from './pad-state';
import { PenSurface } from './pen-surface';
import { useRefusal } from './use-refusal';

const PAD_MIN = 160;
const PAD_MAX = 420;

/** The pad's side in so much width. */
export const padSize = (width: number) => clamp(Math.floor(width), PAD_MIN, PAD_MAX);

export type WritingPadHandle = {
  /** Shows the stroke that is due. */
  hint: () => void;
  /** Wipes the strokes and keeps the counts. It isn't reported. */
  clear: () => void;
};

type WritingPadProps = Pick<PadRules, 'medians' | 'tolerance'> & {
  ref?: Ref<WritingPadHandle>;
  strokes: readonly string[];
  size: number;
  strictOrder?: boolean;
  autoHintAfter?: number | null;
  /** Shows the unwritten strokes faded. */
  template?: boolean;
  /** Gives the due stroke an arrow and its number. */
  guide?: boolean;
  onStroke?: (event: PadEvent, state: PadState) => void;
  onComplete?: (state: PadState) => void;
  accessibilityLabel: string;
};

/** One attempt at one character: another attempt needs another `key`. */
export function WritingPad({
  ref,
  strokes,
  medians,
  tolerance,
  size,
  strictOrder = false,
  autoHintAfter = null,
  template = false,
  guide = false,
  onStroke,
  onComplete,
  accessibilityLabel,
}: WritingPadProps) {
  const { colors } = usePalette();
  const numeral = useNumeral();
  // The initialiser runs only on mount, so the record keeps the number of medians it began with.
  // That is why another character needs a new `key`.
  const [state, setState] = useState(() => padStart(medians.length));
  // A stroke may end before the one before it has been drawn.
  const newest = useRef(state);
  const { refused, refuse, shift } = useRefusal();

  // Steps that change nothing come back as the same record and end here, so a tap or a repeated
  // hint isn't reported. A wipe has `last` set to null and no stroke done, so it is stored without
  // calling either callback. The ref is written before the state, so that a stroke ending before
  // the next render builds on this one.
  function commit(next: PadState) {
    if (next === newest.current) return;
    newest.current = next;
    setState(next);
    if (next.last) onStroke?.(next.last, next);
    if (padFinished(next)) onComplete?.(next);
  }
  function write(points: Polyline) {
    const next = padStroke(newest.current, points, { medians, tolerance, strictOrder, autoHintAfter });
    // The comparison is needed because a tap hands back the old record, whose `last` may still be
    // an earlier miss: without it the tap would flash as refused.
    if (next !== newest.current && isRefusal(next.last)) refuse(points);
    commit(next);
  }
  // Without a dependency list the handle is rebuilt on each render, so its methods call the
  // current `onStroke` and `onComplete`.
  useImperativeHandle(ref, () => ({
    hint: () => commit(padHint(newest.current)),
    clear: () => commit(padClear(newest.current)),
  }));

  const isFinished = padFinished(state);
  const due = expectedOf(state);
  // When all strokes are done `due` is -1, which finds no median, and so the arrow and the number
  // vanish as well.
  const dueMedian = medians[due];
  const numberAt = guide || state.hint !== null ? dueMedian?.[0] : undefined;
  // A null paint leaves the outline out altogether, which is the case for an unwritten stroke with
  // neither hint nor template.
  function paintOf(index: number) {
    if (isFinished || state.done[index]) return { fill: colors.primary };
    if (index === state.hint) return { fill: colors.primaryHalo };
    return template ? { fill: colors.chip, stroke: colors.line, strokeWidth: 4 } : null;
  }
  // What is still to write lies lowest: it would cut through the written strokes that it crosses.
  const depthOf = (index: number) => (state.done[index] ? strokes.length + index : index);
  // Later paths are painted over earlier ones. With five strokes of which 0 and 2 are done, the
  // depths are 5, 1, 7, 3, 4, so the order is 1, 3, 4, 0, 2. The index is stored before sorting,
  // as paint and key depend on it.
  const layers = strokes
    .map((outline, index) => ({ outline, index, paint: paintOf(index) }))
    .sort((a, b) => depthOf(a.index) - depthOf(b.index));

  return (
    <PenSurface size={size} enabled={!isFinished} label={accessibilityLabel} onStroke={write}>
      <Animated.View style={{ transform: [{ translateX: shift }] }}>
        <Box size={size}>
          <PadGrid />
          {layers.map(({ outline, index, paint }) => paint && <Path key={index} d={outline} {...paint} />)}
          {guide && dueMedian && <StrokeArrow median={dueMedian} color={colors.primary} />}
          {numberAt && (
            <StrokeNumber at={numberAt} label={numeral(due + 1)} color={colors.primary} ink={colors.onPrimary} />
          )}
          {refused && <InkStroke points={refused} color={colors.danger} />}
        </Box>
      </Animated.View>
    </PenSurface>
  );
}
