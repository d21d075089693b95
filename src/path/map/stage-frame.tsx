/*
 * Draws what frames a stage's topics: strip, due check and progress above them, final checkpoint
 * and exam lessons below. Both layouts of the map pass these parts to their list as head and foot,
 * so they scroll with the rows. When a stage has no topics, the foot carries the way on, or a note
 * that there is nothing yet.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { PathOverview, PathStage } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { StageHeader, Text } from '@/ui';
import { CheckDueCard } from '../due/check-due-card';
import { LinkCard } from '../parts/link-card';
import { StageExamLessons } from './cards/stage-exam-lessons';
import { GoalChip } from './goal-chip';
import { FinalCheckpoint } from './lane/checkpoints';
import { stageRatio } from './path-model';
import { StageStrip } from './stage-strip';

type StageProps = { overview: PathOverview; stage: PathStage };

/** What stands above the topics of a stage. */
export function StageHead({ overview, stage, title }: StageProps & { title: string }) {
  const { t } = useTranslation();
  const { order, solid, total, weeksLeft } = stage;
  // One fraction feeds both the bar and the percentage: 13 solid of 25 gives 0.52 and is shown as
  // 52.
  const progress = stageRatio(stage);
  const caption = [t('path.cefrRange', { from: stage.cefrFrom, to: stage.cefrTo })];
  // Compared with null and not by truthiness, so that a stage with 0 weeks left still says so.
  if (weeksLeft !== null) caption.push(t('path.weeksLeft', { count: weeksLeft }));
  return (
    <>
      <StageStrip overview={overview} />
      <CheckDueCard />
      <StageHeader
        overline={t('path.stageOverline', { order, title: stage.title })}
        title={title}
        caption={caption.join(t('path.sep'))}
        progress={progress}
        progressLabel={t('path.stageSolid', { order, solid, total })}
        percentLabel={t('path.percent', { value: Math.round(progress * 100) })}
        trailing={<GoalChip overview={overview} />}
      />
    </>
  );
}

/** What stands below them. */
export function StageFoot({
  overview,
  stage,
  hasTopics,
  indent = 0,
}: StageProps & { hasTopics: boolean; indent?: number }) {
  // Topics decide first: an exam stage that does have some gets the checkpoint and no link. The
  // indent is there for the one-column map, where the checkpoint has to line up with a lane. The
  // key gives each stage fresh exam lessons, so no state carries over from the stage before.
  return (
    <>
      {hasTopics ? (
        <View style={{ paddingStart: indent }}>
          <FinalCheckpoint overview={overview} stage={stage} />
        </View>
      ) : stage.examBranch ? (
        <ExamStageLink stage={stage} />
      ) : (
        <NoContent />
      )}
      <StageExamLessons key={stage.id} stageId={stage.id} examName={overview.exam?.name ?? ''} />
    </>
  );
}

/** An exam stage has no topics: its lessons and tests are on its own screen. */
function ExamStageLink({ stage }: { stage: PathStage }) {
  // Availability changes only the caption and the highlight. The link can be pressed either way
  // and leads to the same screen.
  const { t } = useTranslation();
  return (
    <LinkCard
      icon="graduation"
      title={t('path.examStageOpen')}
      sub={t(stage.entry.available ? 'path.examStageCaption' : 'path.examSoon')}
      highlight={stage.entry.available}
      onPress={() => router.navigate(PATH_ROUTES.stage(stage.id))}
    />
  );
}

/**
 * Also used by the path screen, for a path that has no stages.
 */
export function NoContent() {
  const { t } = useTranslation();
  return (
    <Text variant="bodyS" tone="muted">
      {t('common.noContent')}
    </Text>
  );
}
