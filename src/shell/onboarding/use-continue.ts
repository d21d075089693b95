/*
 * Stores the finished step, then goes to the next active one or ends onboarding. Ending doesn't
 * wait for saveCompletion, but unless path access is off it waits briefly for the refreshed
 * access, which helps decide whether the goal comes first.
 */
import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { getConfig } from '@/core/remote-config';
import { waitBriefly } from '@/core/wait';
import { finishOnboarding } from '../auth/account-state';
import { markGoalFirst } from '../navigation/home-routing';
import { isPathEnabled, refreshPathAccess } from '../navigation/path-access';
import { useStillHere } from '../navigation/still-here';
import { saveCompletion } from './pending-saves';
import { markStepDone, nextStep, type StepId } from './steps';

/** The action behind every step's Continue: on to the next step, or out of onboarding after the last one. */
export function useContinue(): { continueFrom: (id: StepId) => void; isFinishing: boolean } {
  const router = useRouter();
  const isStillHere = useStillHere();
  const [isFinishing, setFinishing] = useState(false);
  // A ref changes at once, while state waits for a render, so a quick second tap is already turned
  // away.
  const isUnderWay = useRef(false);

  const finish = async () => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setFinishing(true);
    void saveCompletion();
    if (getConfig().path.access !== 'off') {
      const hasAnswer = await waitBriefly(refreshPathAccess());
      // Released before the focus check, so that a learner who left during the wait can come back
      // and finish.
      isUnderWay.current = false;
      setFinishing(false);
      if (!isStillHere()) return;
      // The path may still open a moment later.
      if (isPathEnabled() || !hasAnswer) markGoalFirst();
    }
    finishOnboarding();
  };

  const continueFrom = (id: StepId) => {
    markStepDone(id);
    const next = nextStep(id);
    if (next === null) void finish();
    else router.navigate(next);
  };
  return { continueFrom, isFinishing };
}
