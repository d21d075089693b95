/*
 * Shows how a unit went and where to go from there. It loads the unit and the path overview, lays
 * the progress of this session over the unit's blocks, and has summarize turn it all into the one
 * summary that the sections and the footer read. Until the load is ready, the close bar and the
 * pending view stand in, so the learner can always leave.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { mergeProgress, useSessionProgress } from '@/blocks';
import { useAsync } from '@/core/use-async';
import { UnitFilmsSection } from '@/scenes';
import { services } from '@/services';
import { openHome } from '@/shell/navigation/go-back';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathTopBar, Screen } from '@/ui';
import { PathPending } from '../parts/path-pending';
import { loadPlan } from '../today/load-plan';
import { NextSession, ResultHead, TrainedSkills } from './result-sections';
import { summarize, type UnitSummary } from './unit-summary';

export function UnitResultScreen({ unitId }: { unitId: string }) {
  const { path, microSkills } = services;
  // Promise.all fails as soon as the unit or the overview does, and then the screen shows the
  // error. The skill map and today's plan are passed separately and read from load.extras, outside
  // that promise.
  const load = useAsync(
    () => Promise.all([path.unit(unitId), path.overview()]),
    () => ({ map: microSkills.map(), today: loadPlan() }),
  );
  // Both hooks have to stay above the early return, since React needs the same hooks in the same
  // order on every render.
  const progress = useSessionProgress(unitId);
  const isOnPath = usePathEnabled();

  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        <CloseBar />
        <PathPending load={load} />
      </Screen>
    );
  }
  // The order is that of the Promise.all above. The films get the blocks as loaded, the summary
  // those with the session's progress.
  const [detail, overview] = load.data;
  const { map, today } = load.extras;
  const summary = summarize({ ...detail, blocks: mergeProgress(detail.blocks, progress) }, map, overview, today);
  return (
    <Screen spacing={16} footer={<Footer unitId={unitId} summary={summary} />}>
      <CloseBar title={detail.unit.topic.title} />
      <ResultHead title={detail.unit.title} summary={summary} />
      <TrainedSkills micro={summary.micro} />
      <UnitFilmsSection unitId={unitId} blocks={detail.blocks} />
      {/* Without the path Today has a plan of its own, and its review lacks the path's cards. */}
      {isOnPath && <NextSession summary={summary} />}
    </Screen>
  );
}

/**
 * The title is missing until the unit is loaded. Whether the path is enabled changes the label,
 * not where the button leads.
 */
function CloseBar({ title }: { title?: string }) {
  const { t } = useTranslation();
  const isOnPath = usePathEnabled();
  return (
    <PathTopBar
      leading="close"
      leadingLabel={t(isOnPath ? 'unitResult.close' : 'unitResult.backToToday')}
      onLeadingPress={openHome}
      title={title}
    />
  );
}

/**
 * An unfinished unit gets a button to continue it, a finished one a button to the next unit if
 * there is one, never both. The button home is always there and turns quiet beside a next unit, so
 * that one button leads.
 */
function Footer({ unitId, summary }: { unitId: string; summary: UnitSummary }) {
  const { t } = useTranslation();
  const isOnPath = usePathEnabled();
  const next = summary.allDone ? summary.next : null;
  // The unit's screen mostly lies below this one, and the next unit takes its place there. Else one takes this screen's.
  const toUnit = (id: string) => router.dismissTo(PATH_ROUTES.unit(id));
  return (
    <View style={styles.buttons}>
      {!summary.allDone && (
        <PathButton variant="secondary" label={t('unitResult.continueUnit')} onPress={() => toUnit(unitId)} />
      )}
      {next && (
        <PathButton label={t('unitResult.nextUnit', { title: next.title })} onPress={() => toUnit(next.unitId)} />
      )}
      <PathButton
        variant={next ? 'quiet' : 'primary'}
        label={t(isOnPath ? 'unitResult.backToPath' : 'unitResult.backToToday')}
        onPress={openHome}
      />
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 8 } });
