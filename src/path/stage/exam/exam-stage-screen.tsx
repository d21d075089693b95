/*
 * Lays out the stage of an exam branch. A stage with an exam that can be entered gets the full set
 * of cards, and any other gets a short notice. In the open case one choice of the next step
 * decides which lesson is marked, while an unfinished attempt gets a highlighted card above the
 * lessons. The cards below receive the same exam id, so that their links and scores belong to one
 * exam.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { examHref, ReadinessCard, useExamProfile } from '@/exam';
import type { StageDetail } from '@/services/http/path/path.records';
import { PageTitle, PathButton, PathCard, PathPill, Screen, Text } from '@/ui';
import { LinkCard } from '../../parts/link-card';
import { scoreText } from '../../parts/score-text';
import { Section } from '../../parts/section';
import { BackBar } from '../../parts/way-back';
import { WeekPlanCard } from '../../week/week-plan-card';
import { examNext } from '../exam-stage-rules';
import { StageLessons } from '../stage-lessons';
import { EstimateCard } from './estimate-card';
import { MeasureAgain } from './measure-again';

/**
 * Both conditions are needed: the exam can be null even when the entry is available. The key on
 * the open part mounts it afresh when the exam changes, so no state of the former exam stays
 * behind.
 */
export function ExamStageScreen({ detail }: { detail: StageDetail }) {
  const { t } = useTranslation();
  const { stage, exam, entry } = detail;
  const title = exam ? t('examStage.examTitle', { title: stage.title, exam: exam.name }) : stage.title;
  return (
    <Screen>
      <BackBar />
      <PageTitle variant="h2" title={title} />
      {exam && entry.available ? (
        <Open key={exam.id} exam={exam.id} detail={detail} />
      ) : (
        <Closed summary={stage.summary} />
      )}
    </Screen>
  );
}

/**
 * The summary may be empty, and then its line is left out instead of taking up a gap.
 */
function Closed({ summary }: { summary: string }) {
  const { t } = useTranslation();
  return (
    <PathCard style={styles.group}>
      <PathPill tone="neutral" label={t('path.examSoon')} />
      <Text variant="bodyS">{t('examStage.closedBody')}</Text>
      {summary ? (
        <Text variant="caption" tone="muted">
          {summary}
        </Text>
      ) : null}
    </PathCard>
  );
}

/**
 * Split from the screen so that the hook for the exam profile runs only when there is an exam to
 * load.
 */
function Open({ exam, detail }: { exam: string; detail: StageDetail }) {
  const { t, i18n } = useTranslation();
  // The readiness card writes its scores on the scale of the active exam.
  useExamProfile(exam);
  const { openAttempt, step, lessons } = detail;
  // A lesson is marked as current only if the next step is a lesson. With an open attempt or a
  // diagnostic to take, no row is marked, so the screen doesn't point to two things at once.
  const next = examNext(detail);
  // Without a current step the title names no scores.
  const lessonsTitle = step
    ? t('examStage.stepTitle', { from: scoreText(step.from, i18n.language), to: scoreText(step.to, i18n.language) })
    : t('examStage.lessonsTitle');

  return (
    <>
      <EstimateCard exam={exam} detail={detail} />
      <ReadinessCard exam={exam} />
      {openAttempt && (
        <LinkCard
          highlight
          icon="play"
          title={t('examStage.resume', { title: openAttempt.title })}
          sub={t('examStage.resumeSub')}
          onPress={() => router.navigate(examHref.attempt(exam, openAttempt.id))}
        />
      )}
      <View style={styles.group}>
        <Section title={lessonsTitle} />
        <StageLessons exam={exam} lessons={lessons} currentId={next?.kind === 'lesson' ? next.id : undefined} />
        {lessons.length === 0 && (
          <Text variant="caption" tone="muted">
            {t('examStage.noLessons')}
          </Text>
        )}
      </View>
      <WeekPlanCard exam={exam} />
      <MeasureAgain exam={exam} detail={detail} />
      <PathButton
        variant="secondary"
        label={t('examStage.seeAll')}
        onPress={() => router.navigate(examHref.hub(exam))}
      />
    </>
  );
}

const styles = StyleSheet.create({ group: { gap: 8 } });
