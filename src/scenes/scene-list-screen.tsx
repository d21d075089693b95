/*
 * Lists the scenes of the video track as cards that lead to each scene. `loadScenes` first gives
 * waiting acts and reviews a chance to go out, so that the counts on the cards can take in what
 * was only just done. The banner and the cards both wait for the status `ready`, which keeps an
 * empty list apart from one that is still loading.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAsync } from '@/core/use-async';
import { Pressable } from '@/platform/pressable';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { sceneHref } from '@/shell/navigation/scene-links';
import { Banner, Card, DataPending, PageTitle, Screen, Text } from '@/ui';
import { radii } from '@/ui/theme';
import { keepLesson, VocabHeader } from '@/vocab';
import { useGuide } from '@/voice/guide/use-guide';
import { loadScenes } from './unsent-acts';

export function SceneListScreen() {
  const { t } = useTranslation();
  const scenes = useAsync(() => loadScenes('video'));
  useGuide('sceneList');

  return (
    <Screen spacing={16}>
      <VocabHeader onExit={keepLesson} />
      <PageTitle title={t('scene.list.title')} />
      <DataPending load={scenes} layout="cards" />
      {scenes.status === 'ready' && scenes.data.length === 0 && <Banner message={t('scene.list.empty')} />}
      {scenes.status === 'ready' && scenes.data.map((scene) => <SceneCard key={scene.id} scene={scene} />)}
    </Screen>
  );
}

/**
 * A scene without a title goes by its id, and one without an intro simply has a shorter card. The
 * progress line counts words, not acts: with `learned` at 3 and `words` at 8 it is given 3 and a
 * total of 8.
 */
function SceneCard({ scene: { id, title, intro, learned, words } }: { scene: SceneListItem }) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => router.navigate(sceneHref(id))}
      style={({ pressed }) => [styles.button, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Card style={styles.card}>
        <Text variant="h3">{title ?? id}</Text>
        {intro ? (
          <Text variant="small" tone="muted">
            {intro}
          </Text>
        ) : null}
        <Text variant="caption" weight="semibold" tone="primary">
          {t('scene.list.progress', { learned, total: words })}
        </Text>
      </Card>
    </Pressable>
  );
}

const styles = StyleSheet.create({ button: { borderRadius: radii['2xl'] }, card: { gap: 6 } });
