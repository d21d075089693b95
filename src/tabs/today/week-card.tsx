/*
 * Shows the week's total beside a chart with one bar for each day. The total is a prop of its own
 * and isn't added up from the bars. The chart scales its bars to the busiest day and gives
 * `readAsOne` a single text for all of them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatAmount, toTenths } from '@/core/formatters';
import { targetName } from '@/core/i18n/lookup';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { TodayPlan } from '@/services/http/home/today.records';
import { Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { CardHead } from './card-head';

export function WeekCard({ plan, weekTotal }: { plan: TodayPlan; weekTotal: number }) {
  const { t, i18n } = useTranslation();
  return (
    <Card style={styles.card}>
      <CardHead title={t('today.week', { target: targetName(t, plan.target) })} />
      <View style={styles.figures}>
        <View style={styles.total}>
          <Text variant="display" tone="primary" style={styles.number}>
            {formatAmount(weekTotal, i18n.language)}
          </Text>
          <Text variant="small" tone="muted">
            {t('today.weekTotal')}
          </Text>
        </View>
        <WeekChart week={plan.week} todayIndex={plan.todayIndex} />
      </View>
    </Card>
  );
}

function WeekChart({ week, todayIndex }: Pick<TodayPlan, 'week' | 'todayIndex'>) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The floor of 1 keeps the division below from dividing by zero in a week without practice. It
  // also keeps a tiny week small: if the best day has half a minute, its bar grows by half of the
  // range, not all of it.
  const most = Math.max(1, ...week.map(({ minutes }) => minutes));
  const days = week.map(({ day, minutes }) =>
    t('today.dayA11y', { day: t(`today.days.${day}`), minutes: t('units.minutes', { count: toTenths(minutes) }) }),
  );
  return (
    <View {...readAsOne(days.join(', '))} style={styles.chart}>
      {week.map(({ day, minutes }, index) => {
        const isToday = index === todayIndex;
        // A day after today has the empty colour whatever its minutes, but its height still
        // follows them.
        const isEmpty = minutes <= 0 || index > todayIndex;
        const backgroundColor = isEmpty ? colors.track : isToday ? colors.primary : colors.primaryBar;
        // A bar is 6 high at zero and 44 at most: with 30 minutes on the busiest day, 15 minutes
        // give 6 + 0.5 * 38 = 25. The base of 6 keeps an empty day visible.
        return (
          <View key={day} style={styles.day}>
            <View style={[styles.bar, { height: 6 + (Math.max(0, minutes) / most) * 38, backgroundColor }]} />
            <Text
              weight={isToday ? 'bold' : 'regular'}
              tone={isToday ? 'primary' : 'muted'}
              maxFontSizeMultiplier={1.1}
              style={styles.dayName}
            >
              {t(`today.days.${day}`)}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The heights depend on each other: the tallest bar of 44, the gap of 4 and a day name of 14 make
 * 62 of the chart's 64. The names may grow by 1.1 at most, which brings the sum to about 63.4.
 * Raise the chart's height together with any of these.
 */
const styles = StyleSheet.create({
  card: { gap: 8 },
  // On a narrow phone the chart goes below the total, before its day names touch.
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 12, rowGap: 4 },
  total: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  number: { fontSize: 44, lineHeight: 48 },
  chart: { flexGrow: 1, flexBasis: 176, flexDirection: 'row', alignItems: 'flex-end', height: 64 },
  day: { flex: 1, alignItems: 'center', gap: 4 },
  bar: { width: 14, borderRadius: 4 },
  dayName: { fontSize: 11, lineHeight: 14 },
});
