/*
 * Shows a film as a compact row that opens it when pressed. The caller supplies the overline and
 * caption as finished text, so the row can serve different lists; it handles only the link, the
 * look and the spoken label itself.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { sceneHref } from '@/shell/navigation/scene-links';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Cover } from '../cover';

/**
 * With a null `title` the id is shown and read out instead; with a null `coverUrl` the cover falls
 * back to its icon.
 */
type FilmRowProps = { id: string; title: string | null; coverUrl: string | null; overline: string; caption: string };

export function FilmRow({ id, title, coverUrl, overline, caption }: FilmRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The whole row is one button, so its label carries title and caption together, and the overline
  // follows as the hint.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('scene.film.open')}: ${title ?? id}. ${caption}`}
      accessibilityHint={overline}
      onPress={() => router.navigate(sceneHref(id))}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      <Cover uri={coverUrl} style={styles.cover} />
      <View style={styles.texts}>
        <Text variant="micro" weight="bold" tone="primary">
          {overline}
        </Text>
        <Text variant="bodyS" weight="bold">
          {title ?? id}
        </Text>
        <Text variant="caption" tone="muted">
          {caption}
        </Text>
      </View>
      <Icon name="chevronRight" size={20} color={colors.muted} />
    </Pressable>
  );
}

/**
 * The texts take all the width between cover and chevron, which keeps the chevron at the right
 * edge however short they are.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 10, borderWidth: 1, borderRadius: radii.lg },
  cover: { width: 80, borderRadius: radii.sm },
  texts: { flex: 1, minWidth: 0, gap: 1 },
});
