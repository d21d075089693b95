/*
 * Sums up the day's plan in one pressable card: its minutes, its steps, a tally and what comes
 * next. The first step still to do decides where a press leads and what the last line says;
 * without one, the card turns to the day's summary, if the plan has it.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { PathTodayPlan, PathTodayStep } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathCard, PathPill, Text } from '@/ui';
import { firstTodo, isAllDone, stepHrefByKind, stepsDone } from '../../today/today-steps';

/**
 * Both limits must hold for the line of steps to be shown.
 */
const ROOMY_WIDTH = 360;
const ROOMY_FONT_SCALE = 1.15;

/**
 * A unit goes by its title, and `trim` tidies the text when there is none. A review with a count
 * of 12 names 12 cards; with 0, or a count that is no number, it falls through to the minutes.
 */
function stepText(t: TFunction, { kind, unit, minutes, reason }: PathTodayStep): string {
  if (kind === 'unit') return t('path.step.unit', { title: unit?.title ?? '' }).trim();
  const { count } = reason.params;
  // A finished review has no cards left to name.
  if (kind === 'review' && typeof count === 'number' && count > 0) return t('path.step.reviewCount', { count });
  return t(`path.step.${kind}`, { count: minutes });
}

export function TodayCard({ plan }: { plan: PathTodayPlan }) {
  const { t } = useTranslation();
  const { width, fontScale } = useWindowDimensions();
  const next = firstTodo(plan);
  // A finished day has no step left that would lead to its summary.
  const href = next ? stepHrefByKind(next) : plan.summary && PATH_ROUTES.today;
  const title = t('path.todayTitle', { minutes: t('units.minutes', { count: plan.minutes }) });
  const steps = plan.steps.map((step) => stepText(t, step)).join(t('path.sep'));
  // Used only when no step is left. `filter` drops the second part when there is no summary, so no
  // separator is left dangling.
  const ending = [t('path.todayDone'), href && t('todaySession.summary.title')].filter(Boolean).join(t('path.sep'));
  const action = next ? t('path.todayGo', { step: stepText(t, next) }) : ending;
  const tally = t('path.stepsDone', { done: stepsDone(plan), total: plan.steps.length });
  // A width of 360 at font scale 1 shows the line; a width of 359 or a scale of 1.2 hides it. The
  // accessibility label names the steps either way.
  const hasStepLine = steps !== '' && width >= ROOMY_WIDTH && fontScale <= ROOMY_FONT_SCALE;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={[title, steps, action].filter(Boolean).join('. ')}
      accessibilityValue={{ text: tally }}
      disabled={!href}
      onPress={() => href && router.navigate(href)}
      style={({ pressed }) => ({ opacity: pressed ? 0.85 : 1 })}
    >
      <PathCard raised padding={12}>
        <View style={styles.head}>
          <Text variant="bodyS" weight="bold" style={styles.title}>
            {title}
          </Text>
          <PathPill label={tally} tone={isAllDone(plan) ? 'solid' : 'primary'} />
        </View>
        {hasStepLine && (
          <Text variant="micro" tone="muted" numberOfLines={2}>
            {steps}
          </Text>
        )}
        <Text variant="small" weight="bold" tone={next ? 'primary' : 'ok'} style={styles.action}>
          {action}
        </Text>
      </PathCard>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  action: { marginTop: 2 },
});
