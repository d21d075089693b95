/*
 * Shows whether a stage is passed and what is still missing, with a button to take its check.
 * Skill map, checks and overview load together, and the page waits for all three. The pass model
 * is worked out first, because the standing needs to know from it whether enough skills are solid.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, Screen, Text } from '@/ui';
import { stageOf } from '../../map/path-model';
import { PathPending } from '../../parts/path-pending';
import { BackBar } from '../../parts/way-back';
import { CheckCard, NotSolidList, SolidCard } from './pass-cards';
import { passStanding, stagePassModel } from './pass-model';

export function StagePassScreen({ stageId }: { stageId: string }) {
  const { t } = useTranslation();
  // The goal is loaded as an extra: the page reads it as possibly absent, and then reckons without
  // a real score.
  const load = useAsync(
    () => Promise.all([services.microSkills.map(), services.checks.next(), services.path.overview()]),
    () => ({ goal: services.path.goal() }),
  );
  // Must stay above the early return, as hooks have to run in the same order on each render.
  useRefreshOnFocus(load.refresh);

  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        <BackBar />
        <PathPending load={load} />
      </Screen>
    );
  }
  const [map, checks, overview] = load.data;
  const stage = stageOf(overview, stageId);
  // An id that the overview doesn't know still gets a title, the id itself.
  const name = stage?.title ?? stageId;
  // Takes the first stage in the list with a higher order, so the list has to be sorted by order.
  const next = stage && overview.stages.find(({ order }) => order > stage.order);
  // For an unknown stage the ratio is undefined, and the model falls back to the one in the map.
  const model = stagePassModel(map, stageId, stage?.passRatio);
  const { isCheckPassed, isPassed } = passStanding(
    stageId,
    overview.stages,
    checks,
    model.enough,
    load.extras.goal?.declaredScore?.value ?? null,
  );

  // The label follows the check alone: a stage passed by a score still says take, not retake, but
  // its button is secondary.
  const footer = (
    <>
      <PathButton
        variant={isCheckPassed || isPassed ? 'secondary' : 'primary'}
        label={t(isCheckPassed ? 'checks.stagePass.retake' : 'checks.stagePass.take')}
        onPress={() => router.navigate(PATH_ROUTES.check('stage', stageId))}
      />
      {next?.entry.available && (
        <Text variant="caption" tone="muted" style={styles.centred}>
          {t(isPassed ? 'checks.stagePass.nextOpen' : 'checks.stagePass.stillOpen', { stage: next.title })}
        </Text>
      )}
    </>
  );
  return (
    <Screen spacing={16} footer={footer}>
      <BackBar title={t('checks.stagePass.title', { stage: name })} />
      <SolidCard model={model} isPassed={isPassed} />
      <NotSolidList model={model} />
      <CheckCard isPassed={isCheckPassed} isStagePassed={isPassed} />
      {isPassed && (
        <Text weight="bold" tone="ok" style={styles.centred}>
          {t('checks.stagePass.passed', { stage: name })}
        </Text>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ centred: { textAlign: 'center' } });
