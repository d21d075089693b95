import { router } from 'expo-router';
import { useState } from 'react';
import { useGoal } from '@/core/storage';
import { examHref, goalQueue } from '@/exam';
import { services } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { PathGoal, PathGoalInput } from '@/services/http/path/path.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useStillHere } from '@/shell/navigation/still-here';
import { useAction } from '@/shell/use-action';
import { saveGoal } from './exam-goal';
import { goalInput, isChanged, isComplete, valuesOf, withExam, withKnownKind } from './goal-rules';

type StageChange = { from: string; to: string };

/** Saves, and answers the change of stage that waits for a yes. `agreed` is the one that the learner said yes to. */
async function send(input: PathGoalInput, agreed: StageChange | null, isForHub: boolean): Promise<StageChange | null> {
  try {
    const saved = await saveGoal(agreed ? { ...input, confirmStage: true } : input, isForHub);
    return saved.stageChange ?? null;
  } catch (error) {
    const overview = agreed && leavesDoubt(error) ? await services.path.overview().catch(() => null) : null;
    if (!overview || overview.stage !== agreed?.to) throw error;
    return null;
  }
}

export type GoalRequest = {
  goal: PathGoal;
  /** The form begins with that exam. */
  forExam: string | null;
  /** It stands in the place of the exam's hub, and ends there. */
  isForHub: boolean;
};

export function useGoalForm({ goal, forExam, isForHub }: GoalRequest) {
  const goBack = useGoBack(PATH_ROUTES.home);
  const isStillHere = useStillHere();
  const [toldBefore] = useGoal();
  const [values, setValues] = useState(() =>
    forExam ? withExam(valuesOf(goal), forExam, goal) : withKnownKind(valuesOf(goal), toldBefore, goal),
  );
  const [question, setQuestion] = useState<StageChange | null>(null);
  const [sentBefore, setSentBefore] = useState<readonly PathGoalInput[]>([]);
  const [mayHaveMoved, setMayHaveMoved] = useState(false);
  const { busy, failure, run } = useAction();

  function leaveSaved() {
    if (!isStillHere()) return;
    if (isForHub && values.exam) router.dismissTo(examHref.hub(values.exam));
    else goBack();
  }
  const save = () =>
    void run('path.saveGoal', async () => {
      const input = goalInput(values, goal, sentBefore);
      setSentBefore([...sentBefore, input]);
      // After one that is late on its way, or that would undo this one.
      const change = await goalQueue
        .send(() => send(input, question, isForHub))
        .catch((error: unknown) => {
          if (question && leavesDoubt(error)) setMayHaveMoved(true);
          throw error;
        });
      if (change) setQuestion(change);
      else leaveSaved();
    });

  // The exam may lack its goal though the path has one, and a save that failed may have arrived.
  const isWorthSaving = isChanged(values, goal) || forExam !== null || sentBefore.length > 0;
  const canSave = !busy && isWorthSaving && isComplete(values, goal);
  // "Keep my current stage" is no promise to make to a learner who may have been moved.
  const keepStage = mayHaveMoved ? null : leaveSaved;
  return { values, setValues, question, busy, failure, canSave, save, keepStage };
}
