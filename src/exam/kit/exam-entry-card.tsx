/*
 * Shows a card that leads to the hub of the first exam in the service's list. The list is loaded
 * first; its first exam's id then goes to the profile hook, which makes that profile the active
 * one while the screen has focus. The profile's unit decides the wording of the body, and a press
 * navigates with the exam's id.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { Pressable } from '@/platform/pressable';
import { EXAM_SKILLS, services } from '@/services';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { examHref } from '../exam-href';
import { scaleContext, useExamProfile } from './band/exam-profile';
import { SKILL_NAME } from './exam-labels';

/**
 * Translation keys, not texts: they are translated at each render, so the chips follow the app's
 * language.
 */
const CHIPS = [...EXAM_SKILLS.map((skill) => SKILL_NAME[skill]), 'exam.entry.mock'] as const;

/** The way into exam preparation, for a tab to show. It draws nothing where the target language has no exam. */
export function ExamEntryCard() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const router = useRouter();
  const exams = useAsync(() => services.exam.list());
  // Asks for the list again when the screen regains focus.
  useRefreshOnFocus(exams.refresh);
  // An empty list gives undefined here, just as loading and failure do.
  const exam = exams.status === 'ready' ? exams.data[0] : undefined;
  // This hook has to run before the early return below, so it also runs without an id and then
  // loads nothing.
  const profile = useExamProfile(exam?.id);
  if (!exam) return null;

  const title = t('exam.entry.title', { name: exam.name });
  // For the unit "band" the context is undefined and the plain text is used; "level" picks the
  // `_level` variant.
  const body = t('exam.entry.body', { context: scaleContext(profile.scale.unit) });
  // The label covers title and body only, so the chips' words are given as the hint.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}. ${body}`}
      accessibilityHint={CHIPS.map((key) => t(key)).join(', ')}
      onPress={() => router.navigate(examHref.hub(exam.id))}
      style={({ pressed }) => [styles.card, { backgroundColor: colors.primary, opacity: pressed ? 0.9 : 1 }]}
    >
      <View style={styles.head}>
        <Icon name="graduation" color={colors.onPrimary} />
        <Text variant="lead" weight="bold" tone="onPrimary" style={styles.title}>
          {title}
        </Text>
        <Icon name="chevronRight" size={20} color={colors.onPrimary} />
      </View>
      <Text variant="small" tone="onPrimary">
        {body}
      </Text>
      <View style={styles.chips}>
        {CHIPS.map((key) => (
          <View key={key} style={styles.chip}>
            <Text variant="micro" weight="semibold" tone="onPrimary">
              {t(key)}
            </Text>
          </View>
        ))}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 16, borderRadius: radii['2xl'] },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
});
