/*
 * Shows the result of one attempt, and has the attempt graded first if it is still open. Loading
 * yields the check and its result together; until then a pending view stands in their place. A
 * check without a result gets a message and a way to a new attempt, and one with a result gets the
 * full page and its footer. Closing leads to the home tab in each of these cases.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { openTab } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathError, PathTopBar, Screen } from '@/ui';
import { PathPending } from '../../parts/path-pending';
import { finishCheck } from '../check-requests';
import { SkippedSkills } from '../skill-row';
import { BySkill, ChangedSkills, ResultHead } from './result-sections';

const toPath = () => openTab(PATH_ROUTES.home);

/**
 * An attempt that is still open is finished here, so this screen may be opened before grading. A
 * failed attempt is let through without a result, and the screen has its own view for it. In any
 * other status a missing result becomes an error, so it lands in the pending view and not among
 * the started-over checks.
 */
async function loadGraded(attemptId: string) {
  const found = await services.checks.get(attemptId);
  const check = found.status === 'open' ? await finishCheck(attemptId) : found;
  if (!check.result && check.status !== 'failed') throw new ServiceError('bad_response', 'the check has no result');
  return { check, result: check.result };
}

export function CheckResultScreen({ attemptId }: { attemptId: string }) {
  const { t } = useTranslation();
  const load = useAsync(() => loadGraded(attemptId));

  // Takes in loading and failure alike. The bar has no title yet, since the kind of check is known
  // only from the loaded attempt.
  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        <CloseBar />
        <PathPending load={load} />
      </Screen>
    );
  }
  const { check, result } = load.data;
  // Only an attempt that was started over has none.
  if (!result) {
    // The button goes by kind and `ref`, not by this attempt's id, which would lead back to the
    // same missing result.
    return (
      <Screen spacing={16}>
        <CloseBar title={t(`checks.kind.${check.kind}`)} />
        <PathError
          message={t('checks.result.startedOver')}
          retryLabel={t('checks.result.openNew')}
          onRetry={() => router.replace(PATH_ROUTES.check(check.kind, check.ref))}
        />
      </Screen>
    );
  }
  const isStage = check.kind === 'stage';
  // For a stage check, `ref` is the stage that the footer links to. Without a pass the stage
  // screen becomes the main way on; after one, the way back to the path does.
  const footer = <Footer stage={isStage ? check.ref : null} isStageAhead={isStage && !result.passed} />;
  return (
    <Screen spacing={16} footer={footer}>
      <CloseBar title={t(`checks.kind.${check.kind}`)} />
      <ResultHead check={check} result={result} />
      <BySkill scores={result.bySkill} />
      <ChangedSkills changes={result.microSkillsChanged} />
      <SkippedSkills skills={check.skippedSkills} />
    </Screen>
  );
}

function CloseBar({ title }: { title?: string }) {
  const { t } = useTranslation();
  return <PathTopBar leading="close" leadingLabel={t('common.close')} onLeadingPress={toPath} title={title} />;
}

/**
 * A null `stage` leaves out the first button. The two variants are swapped together, so there is
 * one primary button in either case.
 */
function Footer({ stage, isStageAhead }: { stage: string | null; isStageAhead: boolean }) {
  const { t } = useTranslation();
  return (
    <View style={styles.buttons}>
      {stage ? (
        <PathButton
          variant={isStageAhead ? 'primary' : 'secondary'}
          label={t('checks.result.stagePass')}
          // The check mostly began there: the way leads back to that screen, or else one takes this screen's place.
          onPress={() => router.dismissTo(PATH_ROUTES.stagePass(stage))}
        />
      ) : null}
      <PathButton
        variant={isStageAhead ? 'secondary' : 'primary'}
        label={t('checks.result.backToPath')}
        onPress={toPath}
      />
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 8 } });
