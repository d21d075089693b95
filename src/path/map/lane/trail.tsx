import { I18nManager, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { PATH_NODE_SLOT } from '@/ui';
import { usePalette } from '@/ui/theme';
import { LANE_GAP, LANE_STEP, nodeCenterX, trailPath } from './lane-geometry';
import type { UnitRow } from './lane-rows';
import { type RowHeights, useRowHeight } from './row-heights';

const WIDTH = 2 * LANE_STEP + PATH_NODE_SLOT;

/**
 * The trail from one node down to the next, whose row is drawn over its end. It comes in pieces: Android paints a
 * drawing into a bitmap of its size, and a whole lane's would be too large.
 */
export function Trail({ row, heights }: { row: UnitRow; heights: RowHeights }) {
  const { journey } = usePalette();
  const above = useRowHeight(heights, row.key) / 2;
  const below = useRowHeight(heights, row.nextKey) / 2;
  const length = above + LANE_GAP + below;
  const pointOf = (index: number, y: number) => ({ x: nodeCenterX(index, WIDTH, I18nManager.isRTL), y });
  return (
    <View aria-hidden style={[styles.trail, { top: above }]}>
      <Svg width={WIDTH} height={length}>
        <Path
          d={trailPath([pointOf(row.index, 0), pointOf(row.index + 1, length)])}
          stroke={row.isWalked ? journey.trail : journey.line}
          strokeWidth={9}
          strokeLinecap="round"
          fill="none"
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ trail: { position: 'absolute', start: 0, pointerEvents: 'none' } });
