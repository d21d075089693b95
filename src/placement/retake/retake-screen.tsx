import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useGoBack } from '@/shell/navigation/go-back';
import { SCREENS } from '@/shell/navigation/screens';
import { useGuide } from '@/voice/guide/use-guide';
import { FormGate } from '../parts/form-gate';
import { FourSkillsRun } from '../parts/four-skills-run';
import { endRun } from '../placement-session';
import { hasItems, partsOf, type Test } from '../whats-left';

// A test without a single item would end at once, and show the last result as a new one.
const asksAnything = (test: Test) => partsOf(test).some((part) => hasItems(part, test));

export function RetakeScreen() {
  const router = useRouter();
  useGuide('retake');
  const goBack = useGoBack('/');
  const [hasLeft, setHasLeft] = useState(false);

  const finish = () => router.replace(SCREENS.retakeResult.href);
  const leave = () => {
    setHasLeft(true);
    goBack();
    endRun();
  };

  // The gate would load the next form while the screen is still closing.
  if (hasLeft) return null;
  return (
    <FormGate when={asksAnything} onSkip={leave} onExit={leave}>
      {(test) => <FourSkillsRun test={test} onDone={finish} onEarlyExit={finish} onSkip={leave} onExit={leave} />}
    </FormGate>
  );
}
