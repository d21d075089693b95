/*
 * Draws one lesson as a framed row with a badge and two texts. Two inputs steer it separately: the
 * status sets the colours, the weight and the badge, while the link alone decides whether the row
 * is a button. The same content goes into both forms, so they look alike until pressed.
 */
import { type Href, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import type { TodayStep } from '@/services/http/home/today.records';
import { Icon, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

type LessonRowProps = {
  index: number;
  title: string;
  subtitle: string;
  status: TodayStep['status'];
  /**
   * Null makes a row that cannot be pressed, whatever its status.
   */
  href: Href | null;
};

export function LessonRow({ index, title, subtitle, status, href }: LessonRowProps) {
  const { colors } = usePalette();
  const router = useRouter();
  const isCurrent = status === 'current';
  // One label from title and subtitle serves both forms below, so a screen reader hears the same
  // words with or without a link.
  const label = spoken(title, subtitle);
  const frame = isCurrent
    ? [styles.row, styles.current, { backgroundColor: colors.primarySoft, borderColor: colors.primary }]
    : [styles.row, { backgroundColor: colors.surface, borderColor: colors.line }];
  const content = (
    <>
      <Badge index={index} status={status} />
      <View style={styles.texts}>
        <Text weight={isCurrent ? 'bold' : 'semibold'}>{title}</Text>
        <Text variant="caption" tone={isCurrent ? 'soft' : 'muted'}>
          {subtitle}
        </Text>
      </View>
    </>
  );

  // Without a link the row is read as one element and has no button role. It counts as disabled
  // only when locked, since a finished step that leads nowhere is not barred, just over.
  if (!href) {
    return (
      <View {...readAsOne(label)} aria-disabled={status === 'locked'} style={frame}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => router.navigate(href)}
      style={({ pressed }) => [frame, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
}

/**
 * Hidden from screen readers, so neither the number nor the icon is spoken; what a listener must
 * know has to be in the title or the subtitle.
 */
function Badge({ index, status }: Pick<LessonRowProps, 'index' | 'status'>) {
  const { colors } = usePalette();
  // Upcoming and locked steps share the neutral fill and show their number, while done and current
  // ones replace the number with an icon.
  const fill = status === 'done' ? colors.okBg : status === 'current' ? colors.primary : colors.chip;
  return (
    <View aria-hidden style={[styles.badge, { backgroundColor: fill }]}>
      {status === 'done' && <Icon name="check" size={18} color={colors.ok} strokeWidth={2.6} />}
      {status === 'current' && <Icon name="play" size={16} color={colors.onPrimary} />}
      {(status === 'upcoming' || status === 'locked') && (
        <Text variant="small" weight="bold" tone="soft">
          {index}
        </Text>
      )}
    </View>
  );
}

/**
 * Border and side padding add up to 15 in both frames: 1 + 14 in the plain row, 2 + 13 in the
 * current one. Whoever changes one of the four has to adjust the others.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: radii.lg,
  },
  // The thicker border takes its room from the inside, so that all badges stand in one line.
  current: { borderWidth: 2, paddingHorizontal: 13 },
  pressed: { opacity: 0.85 },
  texts: { flex: 1 },
  badge: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
