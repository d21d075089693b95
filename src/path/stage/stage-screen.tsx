/*
 * Loads one stage and hands it to the exam layout or the units layout.
 */
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { Screen } from '@/ui';
import { PathPending } from '../parts/path-pending';
import { BackBar } from '../parts/way-back';
import { ExamStageScreen } from './exam/exam-stage-screen';
import { UnitsStage } from './units-stage';

export function StageScreen({ stageId }: { stageId: string }) {
  const { t } = useTranslation();
  const load = useAsync(() => services.path.stage(stageId));
  // Brings the figures up to date when the learner comes back from a lesson or a check.
  useRefreshOnFocus(load.refresh);

  const detail = load.status === 'ready' ? load.data : undefined;
  // The exam layout has its own screen and back bar, so it must replace this one and not sit
  // inside it.
  if (detail?.stage.examBranch) return <ExamStageScreen detail={detail} />;
  return (
    <Screen spacing={16}>
      <BackBar
        title={detail && t('examStage.overline', { cefrFrom: detail.stage.cefrFrom, cefrTo: detail.stage.cefrTo })}
      />
      <PathPending load={load} />
      {detail && <UnitsStage detail={detail} />}
    </Screen>
  );
}
