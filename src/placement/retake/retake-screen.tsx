import { useRouter } from 'expo-router';
import { useGoBack } from '@/shell/navigation/go-back';
import { SCREENS } from '@/shell/navigation/screens';
import { useGuide } from '@/voice/guide/use-guide';
import { FormGate } from '../parts/form-gate';
import { FourSkillsRun } from '../parts/four-skills-run';
import { hasItems, partsOf, type Test } from '../whats-left';

// A test without a single item would end at once, and show the last result as a new one.
const asksAnything = (test: Test) => partsOf(test).some((part) => hasItems(part, test));

export function RetakeScreen() {
  const router = useRouter();
  useGuide('retake');
  // Whoever leaves from here keeps the open run: the next retake goes on with it.
  const leave = useGoBack('/');
  const finish = () => router.replace(SCREENS.retakeResult.href);

  return (
    <FormGate when={asksAnything} onSkip={leave} onExit={leave}>
      {(test) => <FourSkillsRun test={test} onDone={finish} onEarlyExit={finish} onSkip={leave} onExit={leave} />}
    </FormGate>
  );
}
