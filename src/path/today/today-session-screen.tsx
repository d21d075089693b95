/*
 * Shows today's session: the minutes, the steps, the summary once there is one, and a footer
 * button to the next step. The screen loads the plan through loadPlan and passes it down only when
 * it is ready, so Body and Head never see a missing plan. What is next, done or left is worked out
 * in today-steps, which keeps the button, the pill and the bar on the same rules.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { TodayFilmCard } from '@/scenes';
import type { PathTodayPlan } from '@/services/http/path/path.records';
import { DataPending, PageTitle, PathButton, PathCard, PathPill, ProgressBar, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { CheckDueCard } from '../due/check-due-card';
import { RuledCard } from '../parts/ruled-card';
import { BackButton } from '../parts/way-back';
import { TodayExamLessonRow } from '../week/today-exam-lesson-row';
import { loadPlan } from './load-plan';
import { openStep } from './open-step';
import { SessionSummary } from './session-summary';
import { StepRow } from './step-row';
import { stepTitle } from './step-texts';
import { isAllDone, minutesLeft, nextStep, progressOf } from './today-steps';

export function TodaySessionScreen() {
  const { t } = useTranslation();
  const plan = useAsync(loadPlan);
  // Steps are worked through on other screens, so the plan held here may be out of date on the way
  // back.
  useRefreshOnFocus(plan.refresh);

  // No button while the plan isn't ready, nor when only the wrap-up is left, since nextStep skips
  // it and it leads nowhere from here.
  const next = plan.status === 'ready' ? nextStep(plan.data) : null;
  const footer = next && (
    <PathButton raised label={t('todaySession.go', { step: stepTitle(next, t) })} onPress={() => openStep(next)} />
  );
  return (
    <Screen spacing={16} footer={footer}>
      <BackButton />
      <DataPending load={plan} />
      {plan.status === 'ready' && <Body plan={plan.data} />}
    </Screen>
  );
}

function Body({ plan }: { plan: PathTodayPlan }) {
  const { t } = useTranslation();
  const { steps, summary, examLesson } = plan;
  // The note that a summary will follow needs a wrap-up in the plan, no summary so far and a step
  // that isn't done. With the review done and the wrap-up to do it still shows.
  const isSummaryToCome = !summary && !isAllDone(plan) && steps.some(({ kind }) => kind === 'wrapup');
  return (
    <>
      <Head plan={plan} />
      <CheckDueCard />
      {examLesson && <TodayExamLessonRow lesson={examLesson} />}
      {steps.length === 0 ? (
        <PathCard>
          <Text variant="small" tone="muted">
            {t('todaySession.empty')}
          </Text>
        </PathCard>
      ) : (
        <RuledCard>
          {steps.map((step) => (
            <StepRow key={step.id} step={step} />
          ))}
        </RuledCard>
      )}
      {summary && <SessionSummary summary={summary} />}
      {isSummaryToCome && (
        <Text variant="caption" tone="muted">
          {t('todaySession.summaryLater')}
        </Text>
      )}
      <TodayFilmCard />
    </>
  );
}

/**
 * A plan without steps doesn't count as all done, so it gets the pill with the minutes left.
 */
function Head({ plan }: { plan: PathTodayPlan }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const inMinutes = (count: number) => t('units.minutes', { count });
  // doneMinutes can be a fraction and is rounded for the text only: 12.4 of 20 reads as 12, while
  // the bar fills to 0.62.
  const line = t('todaySession.minutesLine', {
    minutes: inMinutes(plan.minutes),
    done: inMinutes(Math.round(plan.doneMinutes)),
  });
  return (
    <>
      <View style={styles.head}>
        <View style={styles.title}>
          <PageTitle title={t('todaySession.title')} sub={line} subVariant="small" gap={0} />
        </View>
        {isAllDone(plan) ? (
          <PathPill tone="solid" label={t('todaySession.allDone')} />
        ) : (
          <PathPill label={t('todaySession.left', { minutes: inMinutes(minutesLeft(plan)) })} />
        )}
      </View>
      <ProgressBar value={progressOf(plan)} label={line} track={colors.line} />
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 8 },
  title: { flex: 1 },
});
