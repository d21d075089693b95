/*
 * Invites the user to go on with a film, showing its title, its progress and one button.
 * `progress.next` decides the wording: with a next act, the card says where the user is and the
 * button names that act; without one, the button just offers to open the film. Where the press
 * leads is up to the caller.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { Button, Card, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Cover } from '../cover';
import { DoneBar } from '../done-bar';
import { whereText } from './film-texts';

export function ContinueCard({ film, onPress }: { film: SceneListItem; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // `next` is also part of a translation key, so each value it can take needs a title under
  // `scene.acts`.
  const { done, total, next } = film.progress;
  return (
    <Card style={[styles.card, { borderColor: colors.primary }]}>
      <View style={styles.row}>
        {film.coverUrl ? <Cover uri={film.coverUrl} style={styles.cover} /> : null}
        <View style={styles.texts}>
          <Text variant="micro" weight="bold" tone="primary">
            {t('scene.film.continueLabel')}
          </Text>
          <Text weight="bold">{film.title ?? film.id}</Text>
          {next && (
            <Text variant="caption" tone="muted">
              {whereText(t, film.progress)}
            </Text>
          )}
        </View>
      </View>
      <DoneBar done={done} total={total} height={6} />
      <Button
        size="sm"
        label={next ? t('scene.overview.continue', { act: t(`scene.acts.${next}.title`) }) : t('scene.film.open')}
        onPress={onPress}
      />
    </Card>
  );
}

/**
 * The texts take the width left beside the cover, and `minWidth: 0` lets long titles wrap instead
 * of pushing the row wider.
 */
const styles = StyleSheet.create({
  card: { gap: 12, borderWidth: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  cover: { width: 88, borderRadius: radii.sm },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
