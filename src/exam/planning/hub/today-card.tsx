/*
 * Shows the next lesson as one large coloured button, with a caption built from its minutes above
 * the title and a play icon at the end. The card knows no route: it calls onPress, which the hub
 * supplies, and the hub renders it only when there is a lesson for today.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ExamLessonRef } from '@/services/http/exam/exam.records';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

export function TodayCard({ lesson, onPress }: { lesson: ExamLessonRef; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Shared by the visible text and the spoken label, where it follows the title although it stands
  // first on screen.
  const caption = t('exam.hub.next', { count: lesson.minutes });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${lesson.title}. ${caption}`}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.card, { backgroundColor: colors.primary, opacity: pressed ? 0.9 : 1 }]}
    >
      <View style={styles.texts}>
        <Text variant="caption" tone="onPrimary">
          {caption}
        </Text>
        <Text variant="lead" weight="bold" tone="onPrimary">
          {lesson.title}
        </Text>
      </View>
      <View style={[styles.play, { backgroundColor: colors.onPrimary }]}>
        <Icon name="play" size={20} color={colors.primary} />
      </View>
    </Pressable>
  );
}

/**
 * The texts take the width left over, so a long title wraps instead of pushing the icon out. A
 * radius of 22 on a side of 44 makes the icon's background a circle.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: radii['2xl'] },
  texts: { flex: 1, gap: 2 },
  play: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
});
