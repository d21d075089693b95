/*
 * Draws a full circle as the track and, over it, an arc for the share that is done, with the
 * children in the middle. The arc is the same circle, drawn with a single dash as long as that
 * share.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { usePalette } from '../theme';

type GoalRingProps = { done: number; goal: number | null; size?: number; stroke?: number; children?: ReactNode };

/** How much of a goal is done, clockwise from the top. What it means is for its children to say. */
export function GoalRing({ done, goal, size = 168, stroke = 14, children }: GoalRingProps) {
  const { colors } = usePalette();
  // No goal, or a goal of 0, gives an empty ring instead of a division by zero. 90 of 60 minutes
  // count as 1, which also switches the arc to the colour of a full ring.
  const share = goal ? Math.min(1, done / goal) : 0;
  const centre = size / 2;
  // A stroke lies half on each side of its radius, so half of it is taken off: size 168 and stroke
  // 14 give a radius of 77 and an outer edge at 84, just inside the drawing.
  const circle = { cx: centre, cy: centre, r: centre - stroke / 2, strokeWidth: stroke, fill: 'none' };
  const length = 2 * Math.PI * circle.r;
  // The gap after the dash is a whole turn, so no second dash appears. At a share of 0 the arc is
  // left out, because its round caps could still show as a dot.
  return (
    <View style={[styles.ring, { width: size, height: size, padding: stroke }]}>
      <View aria-hidden style={styles.arcs}>
        <Svg width={size} height={size}>
          <Circle {...circle} stroke={colors.track} />
          {share > 0 && (
            <Circle
              {...circle}
              stroke={share === 1 ? colors.okBar : colors.primary}
              strokeLinecap="round"
              strokeDasharray={[share * length, length]}
            />
          )}
        </Svg>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  // A circle's line begins on its right.
  arcs: { ...StyleSheet.absoluteFill, transform: [{ rotate: '-90deg' }] },
});
