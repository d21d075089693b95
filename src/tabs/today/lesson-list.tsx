/*
 * Lists the steps of the plan in order, below a heading with their total minutes. Steps come from
 * stepsOf and not straight from the plan, so the total and the rows rest on the same settled list.
 * Title, subtitle and link are worked out here, and LessonRow only has to draw them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { toTenths } from '@/core/formatters';
import { sum } from '@/core/numbers';
import type { TodayPlan } from '@/services/http/home/today.records';
import { Text } from '@/ui';
import { LessonRow } from './lesson-row';
import { stepHref, stepSubtitle, stepsOf, stepTitle } from './today-tab-steps';
import { useVocabTiers } from './use-vocab-tiers';

export function LessonList({ plan }: { plan: TodayPlan }) {
  const { t } = useTranslation();
  const tiers = useVocabTiers();
  const steps = stepsOf(plan);
  // The minutes of all steps are added, finished ones too, and brought to tenths only after that,
  // so roundings of single steps do not pile up. A locked step gets null as its link whatever
  // stepHref would say, and this is what keeps the row from being pressed.
  return (
    <View style={styles.list}>
      <View style={styles.head}>
        <Text variant="lead" weight="bold" accessibilityRole="header" style={styles.title}>
          {t('today.lessonsTitle')}
        </Text>
        <Text variant="small" tone="muted">
          {t('today.lessonsTotal', { count: toTenths(sum(steps.map(({ minutes }) => minutes))) })}
        </Text>
      </View>
      {steps.map((step, place) => (
        <LessonRow
          // biome-ignore lint/suspicious/noArrayIndexKey: steps have no id, and a kind may come twice.
          key={`${step.kind}-${place}`}
          index={place + 1}
          title={stepTitle(t, step)}
          subtitle={stepSubtitle(t, step, plan, tiers)}
          status={step.status}
          href={step.status === 'locked' ? null : stepHref(step)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { flex: 1 },
});
