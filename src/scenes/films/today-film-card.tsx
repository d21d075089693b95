/*
 * Loads the films, lets `suggestFilm` pick one, and draws it as a row under a heading. The reason
 * given with the pick decides both the line above the title and the caption.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';
import { FilmRow } from './film-row';
import { type FilmSuggestion, suggestFilm } from './film-rules';
import { whereText } from './film-texts';
import { useFilms } from './use-films';

/** One film for the end of the day's session. An extra: when it can't be loaded, it just isn't there. */
export function TodayFilmCard() {
  const { t } = useTranslation();
  const films = useFilms();

  // Loading and failure both end as null here, as does a list without a film to suggest, so the
  // card takes up no space in these cases.
  const suggestion = films.status === 'ready' ? suggestFilm(films.data) : null;
  if (!suggestion) return null;
  const { film, reason } = suggestion;
  return (
    <View style={styles.card}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {t('scene.promo.todayTitle')}
      </Text>
      <FilmRow
        id={film.id}
        title={film.title}
        coverUrl={film.coverUrl}
        overline={t(reason === 'continue' ? 'scene.film.continueLabel' : 'scene.promo.suggested')}
        caption={captionOf(t, suggestion)}
      />
      <Text variant="caption" tone="muted">
        {t('scene.promo.todayNote')}
      </Text>
    </View>
  );
}

/**
 * A film that goes on but has no next act gets null from `whereText`, so its caption falls through
 * to the count of its words, the same as for a new film.
 */
function captionOf(t: TFunction, { film, reason }: FilmSuggestion): string {
  if (reason === 'known') return t('scene.promo.known', { count: film.learned });
  return (reason === 'continue' && whereText(t, film.progress)) || t('scene.promo.new', { count: film.words });
}

const styles = StyleSheet.create({ card: { gap: 8 } });
