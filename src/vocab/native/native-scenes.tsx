/*
 * Lays out a list of scenes under one heading for each level, lowest level first, with a pressable
 * card for each scene that leads to that scene. The levels are derived from the scenes passed in,
 * so a level without scenes gets no heading, and an empty list shows a banner instead.
 */
import { router } from 'expo-router';
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { sceneHref } from '@/shell/navigation/scene-links';
import { Banner, Pill, Text } from '@/ui';
import { levelKey } from './level-key';
import { PressableCard } from './pressable-card';

export function NativeScenes({ scenes }: { scenes: readonly SceneListItem[] }) {
  const { t } = useTranslation();
  // The Set keeps one of each level and the comparator sorts them as numbers: levels 2, 1, 2 give
  // [1, 2]. Within a level, the scenes keep the order in which they were passed.
  const levels = [...new Set(scenes.map(({ level }) => level))].sort((a, b) => a - b);
  return (
    <View style={styles.list}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {t('native.scenesTitle')}
      </Text>
      {scenes.length === 0 && <Banner message={t('scene.list.empty')} />}
      {levels.map((level) => (
        <Fragment key={level}>
          <Text variant="small" weight="semibold" tone="soft" accessibilityRole="header">
            {t(levelKey(level))}
          </Text>
          {scenes.map((scene) => scene.level === level && <SceneCard key={scene.id} scene={scene} />)}
        </Fragment>
      ))}
    </View>
  );
}

/**
 * A scene without a title shows its id. The pill needs words > 0, because a scene with no words
 * would otherwise pass learned >= words as 0 >= 0 and look done.
 */
function SceneCard({ scene: { id, title, intro, words, learned } }: { scene: SceneListItem }) {
  const { t } = useTranslation();
  return (
    <PressableCard
      onPress={() => router.navigate(sceneHref(id))}
      head={
        <>
          <Text variant="lead" weight="bold" style={styles.title}>
            {title ?? id}
          </Text>
          {words > 0 && learned >= words && <Pill tone="ok" label={t('native.sceneDone')} />}
        </>
      }
    >
      {intro ? (
        <Text variant="small" tone="muted">
          {intro}
        </Text>
      ) : null}
      <Text variant="caption" tone="muted">
        {t('scene.list.progress', { learned, total: words })}
      </Text>
    </PressableCard>
  );
}

const styles = StyleSheet.create({ list: { gap: 10 }, title: { flex: 1 } });
