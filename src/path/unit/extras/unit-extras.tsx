/*
 * Draws the extras of a unit under one heading, or nothing when there are none. The blocks go
 * through loadExtras for their details and the film list, then through pickExtras, which gives the
 * entries to show. An entry whose film is known becomes a film card and reports its press to the
 * caller; the others become link rows that navigate by themselves.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import type { UnitFilms } from '@/scenes';
import type { PathUnitBlock } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { BlockRow } from '@/ui';
import { Section } from '../../parts/section';
import { FilmExtra } from './film-extra';
import { loadExtras, pickExtras } from './pick-extras';

type UnitExtrasProps = {
  unitId: string;
  blocks: PathUnitBlock[];
  films: UnitFilms | null;
  onOpenFilm: (blockId: string, filmId: string) => void;
};

export function UnitExtras({ unitId, blocks, films, onOpenFilm }: UnitExtrasProps) {
  const { t } = useTranslation();
  const load = useAsync(() => loadExtras(unitId, blocks));

  // Loading and failure look alike here: the extras stay away without a message.
  if (load.status !== 'ready') return null;
  const { details, filmList } = load.data;
  const extras = pickExtras(blocks, details, (feature) => t(`blockLink.feature.${feature}.title`));
  if (extras.length === 0) return null;

  return (
    <View style={styles.extras}>
      <Section title={t('blockLink.extrasTitle')} />
      {extras.map(({ id, title, feature, ref, minutes, state }) => {
        // The ref is looked up as a film id for the scene feature alone. A film that the list
        // lacks falls through to the link row below, so the extra can still be opened.
        const film = feature === 'scene' ? filmList.find((entry) => entry.id === ref) : undefined;
        if (film) {
          // Zero while the unit's films are null, and for a film that isn't among them.
          const inUnit = films?.films.find((entry) => entry.id === film.id)?.words.length ?? 0;
          return (
            <FilmExtra
              key={id}
              film={film}
              done={state === 'done'}
              inUnit={inUnit}
              onPress={() => onOpenFilm(id, film.id)}
            />
          );
        }
        const standing = state === 'done' ? t('unit.done') : t('unit.minutes', { count: minutes });
        return (
          <BlockRow
            key={id}
            kind="link"
            title={title}
            caption={[t('blockLink.optional'), standing].join(t('path.sep'))}
            state={state}
            onPress={() => router.navigate(PATH_ROUTES.block(unitId, id))}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ extras: { gap: 8 } });
