import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { mergeProgress, useSessionProgress } from '@/blocks';
import { useAsync } from '@/core/use-async';
import { UnitFilmsSection } from '@/scenes';
import { services } from '@/services';
import { openTab } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathTopBar, Screen } from '@/ui';
import { PathPending } from '../parts/path-pending';
import { loadPlan } from '../today/load-plan';
import { NextSession, ResultHead, TrainedSkills } from './result-sections';
import { summarize, type UnitSummary } from './unit-summary';

const toPath = () => openTab(PATH_ROUTES.home);

export function UnitResultScreen({ unitId }: { unitId: string }) {
  const { path, microSkills } = services;
  const load = useAsync(() => Promise.all([path.unit(unitId), microSkills.map(), path.overview(), loadPlan()]));
  const progress = useSessionProgress(unitId);

  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        <CloseBar />
        <PathPending load={load} />
      </Screen>
    );
  }
  const [detail, map, overview, today] = load.data;
  const summary = summarize({ ...detail, blocks: mergeProgress(detail.blocks, progress) }, map, overview, today);
  return (
    <Screen spacing={16} footer={<Footer unitId={unitId} summary={summary} />}>
      <CloseBar title={detail.unit.topic.title} />
      <ResultHead title={detail.unit.title} summary={summary} />
      <TrainedSkills micro={summary.micro} />
      <UnitFilmsSection unitId={unitId} blocks={detail.blocks} />
      <NextSession summary={summary} />
    </Screen>
  );
}

function CloseBar({ title }: { title?: string }) {
  const { t } = useTranslation();
  return <PathTopBar leading="close" leadingLabel={t('unitResult.close')} onLeadingPress={toPath} title={title} />;
}

function Footer({ unitId, summary }: { unitId: string; summary: UnitSummary }) {
  const { t } = useTranslation();
  const next = summary.allDone ? summary.next : null;
  // The unit's screen mostly lies below this one: the way leads back to it, or else one takes this screen's place.
  const backToUnit = () => router.dismissTo(PATH_ROUTES.unit(unitId));
  // Back from the next lesson lies the map, not this one.
  const toNext = (nextId: string) => {
    toPath();
    router.navigate(PATH_ROUTES.unit(nextId));
  };
  return (
    <View style={styles.buttons}>
      {!summary.allDone && <PathButton variant="secondary" label={t('unitResult.continueUnit')} onPress={backToUnit} />}
      {next && (
        <PathButton label={t('unitResult.nextUnit', { title: next.title })} onPress={() => toNext(next.unitId)} />
      )}
      <PathButton variant={next ? 'quiet' : 'primary'} label={t('unitResult.backToPath')} onPress={toPath} />
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 8 } });
