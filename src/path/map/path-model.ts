/*
 * Derives what the map shows from the path's records: order, progress, topic states, the topic to
 * open and the checkpoints. Everything here is a pure function of its arguments, so the results
 * follow each new overview without any stored state. Unit states lead to topic states, and these
 * in turn decide the focus and the topic checkpoints.
 */
import { needToPass } from '@/core/pass-rule';
import type { PathOverview, PathStage, PathTopic, PathUnitItem } from '@/services/http/path/path.records';
import type { PathNodeState } from '@/ui/path/path-node';

type TopicState = 'done' | 'current' | 'open' | 'locked';
type CheckpointState = 'passed' | 'ready' | 'locked';

/**
 * `sort` works in place, so the copy keeps the loaded overview in the order it came in.
 */
const inOrder = <Entry extends { order: number }>(entries: readonly Entry[]) =>
  [...entries].sort((a, b) => a.order - b.order);

export const stageOf = ({ stages }: PathOverview, stageId: string) => stages.find(({ id }) => id === stageId);

export const stageStrip = ({ stages }: PathOverview) => inOrder(stages);

export const orderedTopics = (topics: readonly PathTopic[]): PathTopic[] =>
  inOrder(topics).map((topic) => ({ ...topic, units: inOrder(topic.units) }));

export const topicsOfStage = ({ topics }: PathOverview, stageId: string) =>
  orderedTopics(topics.filter(({ stage }) => stage === stageId));

/**
 * A stage with nothing to learn yields 0 instead of dividing by zero, and more solid than total is
 * held at 1.
 */
export const stageRatio = ({ solid, total }: Pick<PathStage, 'solid' | 'total'>) =>
  total > 0 ? Math.min(1, solid / total) : 0;

export const unitsDone = ({ units }: PathTopic) => units.filter(({ state }) => state === 'done').length;

const hasCurrentUnit = ({ units }: PathTopic) => units.some(({ state }) => state === 'current');

export function topicState(topic: PathTopic): TopicState {
  const done = unitsDone(topic);
  // Without `done > 0` an empty topic would match as 0 of 0 and count as done.
  if (done > 0 && done === topic.units.length) return 'done';
  if (done > 0 || hasCurrentUnit(topic)) return 'current';
  return topic.units.some(({ state }) => state !== 'locked') ? 'open' : 'locked';
}

/** The topic to open first. */
export function focusTopicId(topics: readonly PathTopic[]): string | null {
  const firstThatIs = (state: TopicState) => topics.find((topic) => topicState(topic) === state);
  // Each search takes the first match, so the topics have to come in order already, as
  // `topicsOfStage` returns them. `hasCurrentUnit` goes first because `topicState` also calls a
  // partly done topic current. Only an empty list gives null.
  return (topics.find(hasCurrentUnit) ?? firstThatIs('current') ?? firstThatIs('open') ?? topics[0])?.id ?? null;
}

export function unitTitle({ topics }: PathOverview, unitId: string): string | null {
  for (const { units } of topics) {
    const unit = units.find(({ id }) => id === unitId);
    if (unit) return unit.title;
  }
  return null;
}

export const nodeState = ({ state }: PathUnitItem): PathNodeState => (state === 'open' ? 'next' : state);

function checkpointOf(check: 'todo' | 'due' | 'passed' | undefined, isEarned: boolean): CheckpointState {
  if (check === 'passed') return 'passed';
  // A due check is ready even when the units or skills behind it are not finished.
  return check === 'due' || isEarned ? 'ready' : 'locked';
}

export const topicCheckpoint = ({ checks }: PathOverview, topic: PathTopic) =>
  checkpointOf(checks.topics.find((check) => check.topic === topic.id)?.state, topicState(topic) === 'done');

/** `left` is the number of micro-skills that still have to become solid. */
export function finalCheckpoint({ checks }: PathOverview, stage: PathStage) {
  const { left } = needToPass(stage);
  // The overview holds one stage check at most, and it may belong to a stage other than this one.
  const check = checks.stage?.stage === stage.id ? checks.stage.state : undefined;
  // A stage with a total of 0 has nothing left to do, yet must stay locked.
  return { state: checkpointOf(check, left === 0 && stage.total > 0), left };
}

const CHECKPOINT_NODES = { passed: 'done', ready: 'next', locked: 'locked' } as const;

export const checkpointNode = (state: CheckpointState): PathNodeState => CHECKPOINT_NODES[state];
