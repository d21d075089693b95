// biome-ignore-all lint/suspicious/noArrayIndexKey: a stroke is known by its place in the order.
import { useId } from 'react';
import { View } from 'react-native';
import { ClipPath, Defs, G, Path } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { usePalette } from '@/ui/theme';
import { type Polyline, pathLength } from '../geometry';
import type { PadState } from '../pad-state';
import { Box, PadGrid } from './box';
import { InkStroke, PenLine, StrokeNumber } from './marks';

/** Wider than any stroke, which cuts it to its own shape. */
const REVEAL_WIDTH = 190;

type PictureProps = { size: number; accessibilityLabel?: string };

type GlyphProps = PictureProps & {
  strokes: readonly string[];
  /**
   * Runs parallel to strokes: the median at an index is the line along which the outline at that
   * index is uncovered, and its first point carries the number.
   */
  medians: readonly Polyline[];
  /** How many strokes show; 1.5 is half way through the second. */
  progress?: number;
  color?: string;
  grid?: boolean;
  /** Numbers the strokes that have begun, from 1. */
  numbers?: (place: number) => string;
};

/** The model of a character. */
export function Glyph({
  strokes,
  medians,
  size,
  progress,
  color,
  grid = true,
  numbers,
  accessibilityLabel,
}: GlyphProps) {
  const { colors } = usePalette();
  // React's ids hold signs that an address can't.
  const id = useId().replace(/[^\w-]/g, '');
  // Without progress the whole character shows. At 1.5 the slice keeps ceil(1.5) = 2 strokes, with
  // shares min(1, 1.5) = 1 and min(1, 0.5) = 0.5, so only the last one is partly drawn; at 0 none
  // is.
  const shown = progress ?? strokes.length;
  const ink = color ?? colors.ink;
  return (
    <View {...readAsOne(accessibilityLabel)}>
      <Box size={size}>
        {grid && <PadGrid />}
        {strokes.slice(0, Math.ceil(shown)).map((outline, index) => (
          <ModelStroke
            key={index}
            clip={`${id}c${index}`}
            outline={outline}
            median={medians[index]}
            share={Math.min(1, shown - index)}
            color={ink}
          />
        ))}
        {numbers &&
          medians
            .slice(0, Math.ceil(shown))
            .map(
              ([start], index) =>
                start && (
                  <StrokeNumber
                    key={index}
                    at={start}
                    label={numbers(index + 1)}
                    color={colors.primary}
                    ink={colors.onPrimary}
                  />
                ),
            )}
      </Box>
    </View>
  );
}

type ModelStrokeProps = { clip: string; outline: string; median?: Polyline; share: number; color: string };

/**
 * Uncovers a stroke by pulling a wide dashed line along its median, clipped to the outline. The
 * clip id has to differ for each stroke and glyph on the page, or one could be cut to another's
 * shape.
 */
function ModelStroke({ clip, outline, median, share, color }: ModelStrokeProps) {
  if (share === 1) return <Path d={outline} fill={color} />;
  // Only a partly drawn stroke needs the median; without one it stays hidden until its share is 1.
  if (!median) return null;
  // Dash and gap are both longer than the median, so no second dash comes into view. For a median
  // of 410 this is 600: at share 0.25 the offset is 450 and the first 150 units show.
  const length = pathLength(median) + REVEAL_WIDTH;
  return (
    <G>
      <Defs>
        <ClipPath id={clip}>
          <Path d={outline} />
        </ClipPath>
      </Defs>
      <PenLine
        points={median}
        clipPath={`url(#${clip})`}
        stroke={color}
        strokeWidth={REVEAL_WIDTH}
        strokeDasharray={[length, length]}
        strokeDashoffset={length * (1 - share)}
      />
    </G>
  );
}

/** A character as the learner wrote it. */
export function Drawing({ drawn, size, accessibilityLabel }: PictureProps & Pick<PadState, 'drawn'>) {
  // A place in drawn that holds nothing is skipped, and the others keep their index as key.
  const { colors } = usePalette();
  return (
    <View {...readAsOne(accessibilityLabel)}>
      <Box size={size}>
        <PadGrid />
        {drawn.map((points, index) => points && <InkStroke key={index} points={points} color={colors.ink} />)}
      </Box>
    </View>
  );
}
