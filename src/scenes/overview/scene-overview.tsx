/*
 * Shows one scene before it is played: its intro with the count of acts done, a row for each act,
 * and a footer that offers what comes next. A press on a row or on the footer's act button goes
 * through `open`, which either hands the act to `onOpen` or keeps it in `waiting` so that the
 * sheet can ask first. The sheet answers through its `onClose`, which clears `waiting` and passes
 * a chosen act on. Progress is only read here; the parent supplies it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SceneAct } from '@/services/constants';
import type { SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, BlockRow, Button, IconButton, Screen, Text } from '@/ui';
import { useWindowClass } from '@/ui/layout/window-class';
import { ACT_KIND, ACT_SKILL, isDone, needsWatchFirst, nextAct } from '../acts';
import { actCaption } from './act-caption';
import { SceneIntro } from './scene-intro';
import { skipsWatchFirst, WatchFirstSheet } from './watch-first-sheet';

type SceneOverviewProps = {
  scene: SceneDetail;
  acts: readonly SceneAct[];
  progress: SceneProgressRecord;
  onOpen: (act: SceneAct) => void;
  onSummary: () => void;
  /**
   * Null leaves the mission button out, and the summary button then becomes the primary one.
   */
  onMission: (() => void) | null;
};

export function SceneOverview({ scene, acts, progress, onOpen, onSummary, onMission }: SceneOverviewProps) {
  const { t, i18n } = useTranslation();
  const goBack = useGoBack('/');
  const isWide = useWindowClass() === 'expanded';
  // The act held back while the sheet asks; null keeps the sheet hidden.
  const [waiting, setWaiting] = useState<SceneAct | null>(null);
  // Null once the scene is finished, so the footer turns to mission and summary and no row is
  // marked as current.
  const next = progress.finished ? null : nextAct(progress, acts);
  const titleOf = (act: SceneAct) => t(`scene.acts.${act}.title`);

  function open(act: SceneAct) {
    // The sheet comes up only when the act needs watching first, `listen` isn't done, and the
    // learner hasn't ticked the question away. The stored tick is read at each press, so one made
    // a moment ago already counts.
    if (needsWatchFirst(act) && !isDone(progress, 'listen') && !skipsWatchFirst()) setWaiting(act);
    else onOpen(act);
  }

  const footer = next ? (
    <Button
      label={t(progress.done > 0 ? 'scene.overview.continue' : 'scene.overview.start', { act: titleOf(next) })}
      onPress={() => open(next)}
    />
  ) : (
    <>
      {onMission && <Button icon="chat" label={t('scene.end.mission')} onPress={onMission} />}
      <Button variant={onMission ? 'secondary' : 'primary'} label={t('scene.overview.summary')} onPress={onSummary} />
    </>
  );

  return (
    <Screen spacing={8} maxWidth={isWide ? 1120 : undefined} footer={footer}>
      <IconButton icon="chevronLeft" label={t('common.back')} onPress={goBack} style={styles.back} />
      <View style={[styles.blocks, isWide && styles.sideBySide]}>
        <View style={[styles.scene, isWide && styles.half]}>
          <SceneIntro scene={scene} done={progress.done} total={acts.length} />
        </View>
        <View style={[styles.acts, isWide && styles.half]}>
          {progress.finished && (
            <Banner variant="ok" message={t('scene.overview.finished', { count: scene.newWords.length })} />
          )}
          {acts.map((act, place) => (
            <BlockRow
              key={act}
              kind={ACT_KIND[act]}
              skill={ACT_SKILL[act]}
              title={t('scene.overview.actRow', { n: place + 1, name: titleOf(act) })}
              caption={actCaption(t, i18n.language, { scene, progress, act })}
              state={isDone(progress, act) ? 'done' : 'todo'}
              current={act === next}
              onPress={() => open(act)}
            />
          ))}
          <Text variant="caption" tone="muted">
            {t('scene.overview.anyOrder')}
          </Text>
        </View>
      </View>
      <WatchFirstSheet
        waiting={waiting}
        onClose={(choice) => {
          // The choice goes straight to `onOpen`: through `open`, an act picked in spite of the
          // advice would bring the same question up again. A null choice just closes the sheet.
          setWaiting(null);
          if (choice) onOpen(choice);
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  back: { alignSelf: 'flex-start', marginStart: -10 },
  blocks: { gap: 20 },
  sideBySide: { flexDirection: 'row', gap: 32 },
  half: { flex: 1 },
  scene: { gap: 14 },
  acts: { gap: 8 },
});
