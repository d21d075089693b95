/*
 * Draws one row of the map's list by its kind. Topics and headings take the full width, while
 * units and checkpoints are set along the zigzag lane. Those nodes report their heights to the
 * shared `heights`, which each unit's trail gets as well.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathOverview } from '@/services/http/path/path.records';
import { Text } from '@/ui';
import { TopicCheckpoint } from './checkpoints';
import { LANE_GAP, laneOffset } from './lane-geometry';
import type { MapRow } from './lane-rows';
import type { RowHeights } from './row-heights';
import { TopicHeading } from './topic-heading';
import { TopicRow } from './topic-row';
import { Trail } from './trail';
import { UnitNode } from './unit-node';

export type RowSetting = {
  overview: PathOverview;
  /** The topic whose title the stage's header shows. */
  headerTopicId?: string | null;
  /**
   * Without it, a press on a topic does nothing.
   */
  onOpen?: (topicId: string) => void;
  onCollapse?: () => void;
};

type MapRowViewProps = RowSetting & { row: MapRow; heights: RowHeights };

export function MapRowView({ row, heights, overview, headerTopicId, onOpen, onCollapse }: MapRowViewProps) {
  const { t } = useTranslation();
  switch (row.kind) {
    case 'topic':
      return (
        <View style={styles.topic}>
          <TopicRow topic={row.topic} selected={row.isSelected} onPress={() => onOpen?.(row.topic.id)} />
        </View>
      );
    case 'heading':
      return (
        <View style={styles.topic}>
          <TopicHeading topic={row.topic} inHeader={row.topic.id === headerTopicId} onCollapse={onCollapse} />
        </View>
      );
    // The trail comes first because later siblings are painted over earlier ones, so the node
    // stays on top where they overlap.
    case 'unit':
      return (
        <View style={styles.node}>
          <Trail row={row} heights={heights} />
          <Measured rowKey={row.key} index={row.index} heights={heights}>
            <UnitNode unit={row.unit} overview={overview} />
          </Measured>
        </View>
      );
    // It takes the index after the last unit, the same that `laneRows` puts in its key. With 3
    // units that is 3, an offset of 22. A topic without units has just this node, and the text
    // explains the gap.
    case 'checkpoint':
      return (
        <View style={styles.node}>
          <Measured rowKey={row.key} index={row.topic.units.length} heights={heights}>
            <TopicCheckpoint overview={overview} topic={row.topic} />
          </Measured>
          {row.topic.units.length === 0 && (
            <Text variant="small" tone="muted">
              {t('common.noContent')}
            </Text>
          )}
        </View>
      );
  }
}

type MeasuredProps = { rowKey: string; index: number; heights: RowHeights; children: ReactNode };

/**
 * Reports the height of the node alone: the padding below the row lies outside this view. `rowKey`
 * must be the row's own key, since a unit's `nextKey` refers to the row after it by that key.
 */
function Measured({ rowKey, index, heights, children }: MeasuredProps) {
  return (
    <View
      onLayout={({ nativeEvent }) => heights.report(rowKey, nativeEvent.layout.height)}
      style={{ paddingStart: laneOffset(index) }}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ topic: { paddingBottom: 8 }, node: { paddingBottom: LANE_GAP, gap: 8 } });
