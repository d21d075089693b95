/*
 * Draws the head of a scene's overview from its props alone: the cover if there is one, the title
 * with the intro, and the progress as figures and as a bar. Both take the same `done` and `total`,
 * which the caller counts, so they agree.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { PageTitle, Text } from '@/ui';
import { radii } from '@/ui/theme';
import { Cover } from '../cover';
import { DoneBar } from '../done-bar';

/** What the scene is, and how many of its acts are done. */
export function SceneIntro({ scene, done, total }: { scene: SceneDetail; done: number; total: number }) {
  // The language is needed to format `done`; `total` is passed as `count`, the number i18next uses
  // to choose a plural form.
  const { t, i18n } = useTranslation();
  // A scene may lack a title; the cover's label and the heading then both get an empty text.
  const title = scene.title ?? '';
  return (
    <>
      {scene.coverUrl ? (
        <Cover uri={scene.coverUrl} label={t('scene.overview.cover', { title })} style={styles.cover} />
      ) : null}
      <PageTitle variant="h2" title={title} sub={scene.intro} subVariant="bodyS" />
      <View style={styles.progress}>
        <View style={styles.figures}>
          <Text variant="caption" tone="muted">
            {t('scene.overview.progressLabel')}
          </Text>
          <Text variant="caption" weight="bold">
            {t('scene.overview.progress', { done: formatInteger(done, i18n.language), count: total })}
          </Text>
        </View>
        <DoneBar done={done} total={total} height={8} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  cover: { width: '100%', borderRadius: radii.xl },
  progress: { gap: 6 },
  figures: { flexDirection: 'row', justifyContent: 'space-between' },
});
