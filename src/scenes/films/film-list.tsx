/*
 * Lays out the films in rows of cards, with a card on top for a film in progress if there is one.
 * That top card links straight to the film's next act, while the cards below link to the film
 * itself. An empty list gets a message instead.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { sceneHref } from '@/shell/navigation/scene-links';
import { Banner } from '@/ui';
import { ContinueCard } from './continue-card';
import { FilmCard } from './film-card';
import { inProgressFilm, rowsOf } from './film-rules';

export function FilmList({ items, columns = 1 }: { items: readonly SceneListItem[]; columns?: number }) {
  const { t } = useTranslation();
  if (items.length === 0) return <Banner message={t('scene.film.empty')} />;

  // The film found here isn't taken out of `items`, so `rowsOf` still gets the complete list.
  const begun = inProgressFilm(items);
  // A slot without a film still renders its cell, keyed by column, so the cards beside it keep
  // their width instead of stretching across the row.
  return (
    <View style={styles.list}>
      {begun && (
        <ContinueCard film={begun} onPress={() => router.navigate(sceneHref(begun.id, { act: begun.progress.next }))} />
      )}
      {rowsOf(items, columns).map((row) => (
        <View key={row[0]?.id} style={styles.row}>
          {row.map((film, column) => (
            <View key={film?.id ?? column} style={styles.cell}>
              {film && <FilmCard film={film} onPress={() => router.navigate(sceneHref(film.id))} />}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * Cells share the row equally, whatever their content; `minWidth: 0` keeps a long word from
 * widening one at the cost of the others.
 */
const styles = StyleSheet.create({
  list: { gap: 16 },
  row: { flexDirection: 'row', gap: 16 },
  cell: { flex: 1, minWidth: 0 },
});
