import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import type { PathOverview, PathStage, PathTopic } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathNode } from '@/ui';
import { checkpointNode, finalCheckpoint, topicCheckpoint } from '../path-model';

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

export function FinalCheckpoint({ overview, stage }: { overview: PathOverview; stage: PathStage }) {
  const { t } = useTranslation();
  const { state, left } = finalCheckpoint(overview, stage);
  const captions = {
    passed: t('path.checkPassed'),
    ready: t('path.finalCheckReady'),
    locked: t('path.finalCheckLeft', { count: left }),
  };
  return (
    <PathNode
      kind="checkpoint"
      state={checkpointNode(state)}
      label={t('path.finalCheck')}
      caption={captions[state]}
      onPress={() => router.navigate(PATH_ROUTES.stagePass(stage.id))}
    />
  );
}
