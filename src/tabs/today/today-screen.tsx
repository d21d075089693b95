/*
 * Puts the Today tab together from the plan and the weekly goal, which are loaded by hooks. As
 * long as there is no plan, the state of its load fills the page; once there is one, the cards
 * appear. The footer button leads on to the current step, and it is taken from the same stepsOf as
 * the lesson list, so the two agree on which step that is.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { toTenths } from '@/core/formatters';
import { sum } from '@/core/numbers';
import { TodayFilmCard } from '@/scenes';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import type { TodayPlan } from '@/services/http/home/today.records';
import { UpdateNote } from '@/shell/updates/update-note';
import { Banner, Button, DataPending, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { Greeting } from './greeting';
import { LessonList } from './lesson-list';
import { TierCard } from './tier-card';
import { stepHref, stepShortTitle, stepsOf } from './today-tab-steps';
import { usePlacementSuggestion } from './use-placement-suggestion';
import { useTodayPlan } from './use-today-plan';
import { useWeeklyGoal } from './use-weekly-goal';
import { WeekCard } from './week-card';
import { WeeklyGoalCard } from './weekly-goal-card';

export function TodayScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  useGuide('today');
  const { goal, load: loadGoal } = useWeeklyGoal();
  // The goal's loader is handed to the plan's hook, which is why useWeeklyGoal has to be called
  // first.
  const today = useTodayPlan(loadGoal);
  const { plan } = today;
  // Called on each render, as hooks must be, and given undefined until a plan is there.
  usePlacementSuggestion(plan?.placementSuggestion);

  const current = plan && stepsOf(plan).find(({ status }) => status === 'current');
  const href = current && stepHref(current);
  // There is no button without a plan, without a current step, or when that step has no link.
  const footer = href && (
    <Button label={t('today.continue', { title: stepShortTitle(t, current) })} onPress={() => router.navigate(href)} />
  );
  // The plan is asked for before the load's state, so a plan that was kept stays on the page even
  // when a later load has failed.
  return (
    <Screen spacing={14} gap={footer ? 12 : 16} safeBottom={false} footer={footer}>
      {plan ? <Loaded plan={plan} goal={goal} /> : <DataPending load={today} layout="cards" />}
    </Screen>
  );
}

function Loaded({ plan, goal }: { plan: TodayPlan; goal: WeeklyGoal | null }) {
  const { t } = useTranslation();
  // The days are added before the sum is brought to tenths, and both cards get this one figure. A
  // foundation plan without tier progress falls back to the week card.
  const weekTotal = toTenths(sum(plan.week.map(({ minutes }) => minutes)));
  return (
    <>
      <UpdateNote />
      <Greeting plan={plan} />
      {plan.track === 'foundation' && plan.tierProgress ? (
        <TierCard progress={plan.tierProgress} weekTotal={weekTotal} />
      ) : (
        <WeekCard plan={plan} weekTotal={weekTotal} />
      )}
      <WeeklyGoalCard goal={goal} />
      {plan.vocabPaused && <Banner message={t(`todayV2.paused.${plan.vocabPaused}`)} />}
      <LessonList plan={plan} />
      <TodayFilmCard />
    </>
  );
}
