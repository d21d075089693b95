/*
 * Lists the film scenes in which a word is spoken, as rows that open the scene. The hits come from
 * the films cache, which requests them after the panel has mounted and redraws it when they arrive
 * or when a scene has been watched meanwhile. The panel keeps no state of its own.
 */
import { Image } from 'expo-image';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { WordAppearance } from '@/services/http/vocabulary/vocab-scenes.records';
import { sceneHref } from '@/shell/navigation/scene-links';
import { Icon, Text } from '@/ui';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { radii, usePalette } from '@/ui/theme';
import { useFilmHits } from './films-cache';

export function InFilms({ wordId }: { wordId: string }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const hits = useFilmHits(wordId);
  // Covers both undefined, while the answer is unknown, and an empty list, so the panel appears
  // only when there is something to list.
  if (!hits?.length) return null;
  // One watched scene is enough for the badge, while each row tells its own state. The key joins
  // scene, shot and text because a word can be spoken more than once in the same scene.
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Text variant="overline" tone="muted">
          {t('scene.inFilm.title')}
        </Text>
        {hits.some(({ watched }) => watched) && (
          <View style={[styles.badge, { backgroundColor: colors.primarySoft }]}>
            <Icon name="film" size={14} color={colors.primaryInk} />
            <Text variant="micro" weight="bold" tone="primary">
              {t('scene.inFilm.badge')}
            </Text>
          </View>
        )}
      </View>
      {hits.map((hit) => (
        <HitRow key={`${hit.scene} ${hit.shot} ${hit.text}`} hit={hit} />
      ))}
      <Text variant="caption" tone="muted">
        {t('scene.inFilm.hint')}
      </Text>
    </View>
  );
}

/**
 * An empty title falls back to the scene's id just as null does, in the label for screen readers
 * and in the visible text alike.
 */
function HitRow({ hit: { scene, title, shot, speaker, text, imageUrl, watched } }: { hit: WordAppearance }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The picture comes before the play icon and so lies beneath it; without one, the soft
  // background shows instead. Its alt text is empty because the row's label already says what a
  // press opens. A line with a speaker gets a prefix: "Waiter" and "Tea?" become "Waiter: Tea?".
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('scene.inFilm.open', { title: title || scene })}
      onPress={() => router.navigate(sceneHref(scene, { shot }))}
      style={({ pressed }) => [styles.row, { opacity: pressed ? 0.85 : 1 }]}
    >
      <View style={[styles.thumbnail, { backgroundColor: colors.primarySoft }]}>
        {imageUrl ? (
          <Image source={{ uri: imageUrl }} alt="" contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : null}
        <View style={styles.play}>
          <Icon name="play" size={16} color={colors.onDark} />
        </View>
      </View>
      <View style={styles.texts}>
        <Text variant="bodyS" weight="bold">
          {title || scene}
        </Text>
        {text ? (
          <Text variant="small" tone="soft">
            {speaker ? `${speaker}: ${text}` : text}
          </Text>
        ) : null}
        <Text variant="caption" tone="muted">
          {t(watched ? 'scene.inFilm.watched' : 'scene.inFilm.notWatched')}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * The thumbnail's height follows from its width of 104 and the aspect ratio, so the row doesn't
 * jump when the picture loads. The picture is placed absolutely, and the hidden overflow clips it
 * to the rounded corners. A radius of 16 on a square of 32 makes the play badge a circle.
 */
const styles = StyleSheet.create({
  panel: { gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  thumbnail: {
    width: 104,
    aspectRatio: COMIC_ASPECT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.sm,
    overflow: 'hidden',
  },
  play: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  texts: { flex: 1, gap: 2 },
});
