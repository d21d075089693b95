import type { PathOverview, PathTopic, PathUnitItem } from '@/services/http/path/path.records';
import { checkpointNode, nodeState, topicCheckpoint } from '../path-model';
import { walkedCount } from './lane-geometry';

export type UnitRow = {
  kind: 'unit';
  key: string;
  unit: PathUnitItem;
  index: number;
  /** The row to which the trail leads on from this one. */
  nextKey: string;
  isWalked: boolean;
};

/** One row of the map's list. An opened topic is spread into its rows, so that a long one is drawn only where it is seen. */
export type MapRow =
  | { kind: 'topic'; key: string; topic: PathTopic; isSelected?: boolean }
  | { kind: 'heading'; key: string; topic: PathTopic }
  | { kind: 'checkpoint'; key: string; topic: PathTopic }
  | UnitRow;

export const topicRow = (topic: PathTopic, isSelected?: boolean): MapRow => ({
  kind: 'topic',
  key: `topic/${topic.id}`,
  topic,
  isSelected,
});

export function laneRows(overview: PathOverview, topic: PathTopic): MapRow[] {
  const { units } = topic;
  const walked = walkedCount([...units.map(nodeState), checkpointNode(topicCheckpoint(overview, topic))]);
  const keyOf = (index: number) => `node/${topic.id}/${index}`;
  return [
    { kind: 'heading', key: `topic/${topic.id}`, topic },
    ...units.map(
      (unit, index): UnitRow => ({
        kind: 'unit',
        key: keyOf(index),
        unit,
        index,
        nextKey: keyOf(index + 1),
        isWalked: index + 1 < walked,
      }),
    ),
    { kind: 'checkpoint', key: keyOf(units.length), topic },
  ];
}
