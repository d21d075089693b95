/*
 * Renders the remaining seconds as a small timer pill, or nothing when `seconds` is null, which
 * stands for a section without a clock. It only displays: the counting is left to whoever passes
 * `seconds`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatClock } from '@/core/formatters';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

const CLOCK_WARN_SECONDS = 300;

export function ClockPill({ seconds, onDark = false }: { seconds: number | null; onDark?: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  if (seconds === null) return null;

  const calm = onDark
    ? { fill: 'rgba(255,255,255,0.14)', color: colors.onDark }
    : { fill: colors.chip, color: colors.inkSoft };
  // The limit is included: 301 seconds still look calm, while 300 and everything down to 0 get the
  // warning colours, which replace the `onDark` ones too.
  const { fill, color } = seconds <= CLOCK_WARN_SECONDS ? { fill: colors.warnBg, color: colors.warn } : calm;
  const clock = formatClock(seconds);
  return (
    <View
      accessible
      accessibilityRole="timer"
      accessibilityLabel={t('exam.clockA11y', { clock })}
      style={[styles.pill, { backgroundColor: fill }]}
    >
      <Icon name="clock" size={14} color={color} />
      <Text variant="caption" weight="bold" style={[styles.digits, { color }]}>
        {clock}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
  digits: { fontVariant: ['tabular-nums'] },
});
