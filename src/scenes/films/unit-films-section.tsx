/*
 * Lists the first films that hold words of a unit, with the learner's progress in each and the
 * number of the unit's words it holds. `useUnitFilms` loads them; nothing is drawn until it has
 * some.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';
import { FilmRow } from './film-row';
import { statusText } from './film-texts';
import { type UnitBlocks, useUnitFilms } from './use-unit-films';

/**
 * Cuts the list in the order the service gave it: of five films the first two are shown.
 */
const FILMS_SHOWN = 2;

export function UnitFilmsSection({ unitId, blocks }: { unitId: string; blocks: UnitBlocks }) {
  const { t } = useTranslation();
  const films = useUnitFilms(unitId, blocks)?.films ?? [];
  if (films.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {t('scene.promo.unitTitle')}
      </Text>
      {films.slice(0, FILMS_SHOWN).map((film) => (
        <FilmRow
          key={film.id}
          id={film.id}
          title={film.title}
          coverUrl={film.coverUrl}
          overline={statusText(t, film.progress)}
          caption={t('scene.promo.unitWords', { count: film.words.length })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 8 } });
