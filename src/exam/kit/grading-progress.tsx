/*
 * Shows a spinner, a title and a running clock while an exam is being graded. The elapsed seconds
 * come from `useElapsed` and are put into the translated text as a formatted clock. The spinner is
 * hidden from screen readers, since the text already says what is going on.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatClock } from '@/core/formatters';
import { LiveView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useElapsed } from './use-elapsed';

/**
 * `performance.now()` doesn't count from the same origin as `Date.now()`, so a timestamp of the
 * latter would give a meaningless wait. Leaving `since` out and passing null mean the same.
 */
type GradingProgressProps = { onDark?: boolean; since?: number | null };

/** `since`: when the wait began, by `performance.now()`, if that was before this came up. */
export function GradingProgress({ onDark = false, since }: GradingProgressProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const seconds = useElapsed(since ?? null);
  return (
    <LiveView style={styles.row}>
      <ActivityIndicator aria-hidden color={onDark ? colors.onDark : colors.primary} />
      <View style={styles.texts}>
        <Text variant="bodyS" weight="semibold" tone={onDark ? 'onDark' : 'ink'}>
          {t('exam.grading.title')}
        </Text>
        <Text variant="caption" tone={onDark ? 'onDarkMuted' : 'muted'}>
          {t('exam.grading.body', { clock: formatClock(seconds) })}
        </Text>
      </View>
    </LiveView>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 4 },
  texts: { flex: 1 },
});
