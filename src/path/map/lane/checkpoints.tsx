/*
 * Draws the two kinds of checkpoint on the map, one for a topic and one for a whole stage. Both
 * take their state from the path model, turn it into a node state with `checkpointNode`, and pick
 * a caption by it.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import type { PathOverview, PathStage, PathTopic } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathNode } from '@/ui';
import { checkpointNode, finalCheckpoint, topicCheckpoint } from '../path-model';

/**
 * Indexed by the state of a topic's checkpoint, so a new state there needs a caption here.
 */
const TOPIC_CAPTIONS = {
  passed: 'path.checkPassed',
  ready: 'path.checkpointReady',
  locked: 'path.checkpointLocked',
} as const;

export function TopicCheckpoint({ overview, topic }: { overview: PathOverview; topic: PathTopic }) {
  const { t } = useTranslation();
  const state = topicCheckpoint(overview, topic);
  return (
    <PathNode
      kind="checkpoint"
      state={checkpointNode(state)}
      label={t('path.checkpoint')}
      caption={t(TOPIC_CAPTIONS[state])}
      onPress={() => router.navigate(PATH_ROUTES.check('topic', topic.id))}
    />
  );
}

/**
 * `left` matters only while the check is locked: locked with 3 left gives the caption for a count
 * of 3. A state that is neither locked nor ready reads as passed.
 */
export function finalCheckCaption(t: TFunction, { state, left }: ReturnType<typeof finalCheckpoint>): string {
  if (state === 'locked') return t('path.finalCheckLeft', { count: left });
  return t(state === 'ready' ? 'path.finalCheckReady' : 'path.checkPassed');
}

export function FinalCheckpoint({ overview, stage }: { overview: PathOverview; stage: PathStage }) {
  const { t } = useTranslation();
  const check = finalCheckpoint(overview, stage);
  return (
    <PathNode
      kind="checkpoint"
      state={checkpointNode(check.state)}
      label={t('path.finalCheck')}
      caption={finalCheckCaption(t, check)}
      onPress={() => router.navigate(PATH_ROUTES.stagePass(stage.id))}
    />
  );
}
