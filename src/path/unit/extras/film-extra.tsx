/*
 * Draws a film that goes with a unit as a card to press, with its cover, title, status and the
 * number of the unit's words in it. The caller brings the film, the counts and the press handler;
 * the card keeps no state and derives the two texts, which serve both the screen and the
 * accessibility props.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Cover } from '@/scenes';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { Icon, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

type FilmExtraProps = {
  film: SceneListItem;
  /**
   * False doesn't rule out a done card, as the film's own progress counts too.
   */
  done: boolean;
  /** How many of the unit's words the film holds. */
  inUnit: number;
  onPress: () => void;
};

export function FilmExtra({ film: { id, title, coverUrl, progress }, done, inUnit, onPress }: FilmExtraProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isDone = done || progress.finished;
  // Three of ten done passes 3 as done and 10 as count, the value i18next picks the plural by. At
  // 0 the card just says that the film is optional.
  const unfinished =
    progress.done > 0
      ? t('blockLink.film.started', { done: progress.done, count: progress.total })
      : t('blockLink.optional');
  // At 0 there is no text, and the line under the title is left out.
  const words = inUnit > 0 ? t('blockLink.film.inUnit', { count: inUnit }) : undefined;
  const status = isDone ? t('blockLink.film.done') : unfinished;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('blockLink.film.open')}: ${title ?? id}`}
      accessibilityValue={{ text: status }}
      accessibilityHint={spoken(t('blockLink.film.label'), words)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      {coverUrl ? <Cover uri={coverUrl} /> : null}
      <View style={styles.texts}>
        <View style={styles.line}>
          <Icon name="film" size={16} color={colors.primaryInk} />
          <Text variant="micro" weight="bold" tone="primary">
            {t('blockLink.film.label')}
          </Text>
          <Text variant="micro" weight="semibold" tone={isDone ? 'ok' : 'muted'} style={styles.status}>
            {status}
          </Text>
        </View>
        <Text weight="bold">{title ?? id}</Text>
        {words && (
          <Text variant="caption" tone="muted">
            {words}
          </Text>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The auto margin pushes the status to the far end of its line, and shrinking lets a long one
 * wrap. The hidden overflow clips the cover to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: radii.lg, overflow: 'hidden' },
  texts: { padding: 12, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  status: { flexShrink: 1, marginStart: 'auto' },
});
