/*
 * Draws a pill with the exam's name and the minutes of a session, which opens the goal screen when
 * pressed.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { PathOverview } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathPill } from '@/ui';
import { touch } from '@/ui/theme';

/**
 * The minutes are renamed to `count` because i18next picks the plural form by that name.
 */
export function GoalChip({ overview: { exam, sessionMinutes: count } }: { overview: PathOverview }) {
  const { t } = useTranslation();
  // An exam that is present but not chosen is treated like none, and the general label stands in.
  const name = exam?.chosen ? exam.name : t('path.goalChip');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('path.goalChipLabel', { name, minutes: t('units.minutes', { count }) })}
      onPress={() => router.navigate(PATH_ROUTES.goal)}
      style={({ pressed }) => [styles.chip, { opacity: pressed ? 0.7 : 1 }]}
    >
      <PathPill icon="flag" label={t('path.goalChipShort', { name, count })} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ chip: { minHeight: touch.min, justifyContent: 'center' } });
