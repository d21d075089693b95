/*
 * Shows how far the week has come: a ring with the minutes done, a line on what is left, and a
 * card for the streak. The figures come from `minutesDone` and `remaining`, which share the same
 * rounding, so the ring and the line below it can't contradict each other. Nothing here loads or
 * changes the goal.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { Card, GoalRing, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { minutesDone, remaining } from './remaining';

export function Progress({ goal }: { goal: WeeklyGoal }) {
  const { t } = useTranslation();
  const { minutes } = goal;
  const done = minutesDone(goal);
  // Read out in place of the separate figure and caption inside the ring. Without a goal there is
  // nothing to compare with, so it gives just the minutes.
  const label = minutes ? t('weeklyGoal.ringA11y', { done, goal: minutes }) : t('units.minutes', { count: done });
  return (
    <View style={styles.progress}>
      <GoalRing done={done} goal={minutes}>
        <View {...readAsOne(label)}>
          <Text variant="display" style={[styles.centred, styles.figure]}>
            {done}
          </Text>
          <Text variant="caption" tone="muted" style={styles.centred}>
            {minutes ? t('weeklyGoal.ofGoal', { count: minutes }) : t('weeklyGoal.minutesThisWeek', { count: done })}
          </Text>
        </View>
      </GoalRing>
      <WhatIsLeft goal={goal} />
    </View>
  );
}

function WhatIsLeft({ goal }: { goal: WeeklyGoal }) {
  const { t } = useTranslation();
  // Null means that no goal is set, which is different from 0, a goal that is reached. With 60
  // minutes as the goal, 59.7 done count as 59, so 1 is left and the praise waits.
  const rest = remaining(goal);
  if (rest === null) {
    return (
      <Text variant="bodyS" tone="muted" style={styles.centred}>
        {t('weeklyGoal.noGoal')}
      </Text>
    );
  }
  if (rest.left === 0) {
    return (
      <Text weight="bold" tone="ok" style={styles.centred}>
        {t('weeklyGoal.reached')}
      </Text>
    );
  }
  // With 35 minutes left and 3 days to go, `perDay` is 35 / 3 rounded up: 12. Minutes and days are
  // translated separately because each needs its own plural form.
  return (
    <View>
      <Text weight="bold" style={styles.centred}>
        {t('weeklyGoal.left', { count: rest.left })}
      </Text>
      <Text variant="caption" tone="muted" style={styles.centred}>
        {t('weeklyGoal.perDay', {
          minutes: t('units.minutes', { count: rest.perDay }),
          days: t('weeklyGoal.daysLeft', { count: goal.daysLeft }),
        })}
      </Text>
    </View>
  );
}

export function Streak({ weeks }: { weeks: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Card padding={12} style={styles.streak}>
      <View style={[styles.mark, { backgroundColor: colors.okBg }]}>
        <Icon name="check" size={18} color={colors.ok} strokeWidth={2.5} />
      </View>
      <Text variant="bodyS" weight="semibold" style={styles.fill}>
        {t('weeklyGoal.streak', { count: weeks })}
      </Text>
    </Card>
  );
}

/**
 * `tabular-nums` gives all digits the same width, so the figure doesn't shift as it changes. The
 * radius of `mark` is half its side, which makes it a circle.
 */
const styles = StyleSheet.create({
  progress: { alignItems: 'center', gap: 12 },
  centred: { textAlign: 'center' },
  figure: { fontVariant: ['tabular-nums'] },
  streak: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  mark: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  fill: { flex: 1 },
});
