/*
 * Builds the progress page as one list whose rows are micro-skills. The panels stand in the list's
 * header and the toggle and update note in its footer, all fed from a single loaded map. The map
 * is null until the load is ready, which leaves just the title with a waiting block or an error
 * panel. Most calculation lies in the progress model; the screen itself keeps one piece of state,
 * whether other stages are shown.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatShortDate } from '@/core/formatters';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import { Button, PageTitle, Text, WaitBlock } from '@/ui';
import { ListScreen } from '../list-screen';
import { CefrBoard } from './cefr-board';
import { MapPanelBottom, MapPanelRow, MapPanelTop } from './map-panel';
import { MinutesPanel } from './minutes-panel';
import { Note, Panel } from './panel';
import { groupByDomain, hasScale, otherStageCount, weakestRows } from './progress-model';
import { ScaleBoard } from './scale-board';
import { StagePanel } from './stage-panel';
import { WeakPanel } from './weak-panel';

export function ProgressScreen() {
  const { t, i18n } = useTranslation();
  // The map is the main load and the path overview an extra. The extra may be absent while the map
  // is ready, so the stages are read through an optional chain and StagePanel must cope without
  // them.
  const progress = useAsync(
    () => services.microSkills.map(),
    // It only lends the stages their names.
    () => ({ overview: services.path.overview() }),
  );
  useRefreshOnFocus(progress.refresh);
  // Starts with the current stage alone; MapPanelBottom flips it.
  const [showsAll, setShowsAll] = useState(false);

  const map = progress.status === 'ready' ? progress.data : null;
  // Passing undefined as the stage turns the filter off in groupByDomain.
  const groups = map ? groupByDomain(map.microSkills, showsAll ? undefined : map.stage) : [];
  // Flattens the groups into list rows and marks where each domain begins. Groups of 2 and 3 rows
  // give five rows, with opensDomain true at positions 0 and 2. The flag must be set here, since a
  // row drawn by the list doesn't know its neighbours.
  const rows = groups.flatMap(({ rows }) => rows.map((skill, place) => ({ skill, opensDomain: place === 0 })));
  // Null without a map, so no panel bottom appears under a page that has no panel.
  const end = map && (
    <View style={styles.end}>
      <MapPanelBottom others={otherStageCount(map)} showsAll={showsAll} onToggle={() => setShowsAll(!showsAll)} />
      <Note>
        {map.updatedAt
          ? t('progress.updated', { date: formatShortDate(map.updatedAt, i18n.language) })
          : t('progress.noData')}
      </Note>
    </View>
  );

  return (
    <ListScreen
      safeBottom={false}
      data={rows}
      keyExtractor={({ skill }) => `${skill.stage} ${skill.id}`}
      renderItem={({ item }) => <MapPanelRow {...item} />}
      end={end}
    >
      <PageTitle title={t('progress.title')} />
      {progress.status === 'loading' && (
        <WaitBlock layout="cards" label={t('progress.loading')} onRetry={progress.reload} />
      )}
      {progress.status === 'error' && (
        <Panel>
          <Text variant="bodyS" aria-live="polite">
            {t(failureText(progress.error, 'loading', { network: 'progress.failed' }))}
          </Text>
          <Button variant="secondary" size="sm" label={t('common.retry')} onPress={progress.reload} />
        </Panel>
      )}
      {map && (
        <>
          <StagePanel map={map} stages={progress.extras.overview?.stages} />
          {hasScale(map) ? <ScaleBoard map={map} /> : <CefrBoard skills={map.skills} />}
          <MinutesPanel map={map} />
          <WeakPanel rows={weakestRows(map)} />
          <MapPanelTop isEmpty={rows.length === 0} />
        </>
      )}
    </ListScreen>
  );
}

const styles = StyleSheet.create({ end: { gap: 16 } });
