import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { getConfig } from '@/core/remote-config';
import { useOnboarded } from '@/core/storage';
import { markGoalFirst } from '../home-routing';
import { isPathEnabled, refreshPathAccess } from '../path-access';
import { currentSession } from '../session-end';
import { saveCompletion } from './pending-saves';
import { markStepDone, nextStep, type StepId } from './steps';

/** The action behind every step's Continue: on to the next step, or out of onboarding after the last one. */
export function useContinue(): { continueFrom: (id: StepId) => void; isFinishing: boolean } {
  const router = useRouter();
  const [, setOnboarded] = useOnboarded();
  const [isFinishing, setFinishing] = useState(false);
  const hasFinished = useRef(false);

  const finish = async () => {
    if (hasFinished.current) return;
    hasFinished.current = true;
    setFinishing(true);
    const session = currentSession();
    void saveCompletion();
    if (getConfig().path.access !== 'off') {
      await refreshPathAccess();
      if (session !== currentSession()) return;
      if (isPathEnabled()) markGoalFirst();
    }
    // Opens the app's own routes; where the learner lands is decided at the start address.
    setOnboarded(true);
  };

  const continueFrom = (id: StepId) => {
    markStepDone(id);
    const next = nextStep(id);
    if (next === null) void finish();
    else router.navigate(next);
  };
  return { continueFrom, isFinishing };
}
