import { useTranslation } from 'react-i18next';
import { markTestDone } from '@/shell/onboarding/steps';
import { Button, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { FormGate } from '../parts/form-gate';
import { FourSkillsRun } from '../parts/four-skills-run';
import { MoveError } from '../result/move-error';
import { StartingPoint, StartingPointTitle } from '../result/starting-point';
import { useOutcome } from '../result/use-outcome';
import { MendButton, WaitCard } from '../result/waiting';
import { OnboardingTest, useResultWays, type Ways } from './walk';

export const ResultScreen = () => <OnboardingTest step="result">{(ways) => <Result {...ways} />}</OnboardingTest>;

function Result({ onSkip, onExit, onRedo }: Ways) {
  const { t } = useTranslation();
  const { accept, goOn, isBusy, failure } = useResultWays();
  const { result, parts, wait, askAgain } = useOutcome('first', ({ outcome }) => markTestDone(outcome.track));
  useGuide('result', { when: result !== null });

  if (parts) {
    return (
      <FormGate onSkip={onSkip} onExit={onExit}>
        {(test) => <FourSkillsRun test={test} parts={parts} onDone={askAgain} onSkip={onSkip} onExit={onExit} />}
      </FormGate>
    );
  }
  return (
    <Screen
      spacing={16}
      footer={
        !result && wait.needsLearner ? (
          <MendButton wait={wait} onRedo={onRedo} onRetry={askAgain}>
            <Button variant="text" label={t('placementV2.skipA11y')} onPress={onSkip} />
          </MendButton>
        ) : (
          <>
            {result && failure && (
              <>
                <MoveError error={failure.error} />
                <Button variant="text" label={t('placementV2.retake.keep')} onPress={goOn} />
              </>
            )}
            <Button
              label={t('placementV2.result.see')}
              disabled={!result || isBusy}
              onPress={() => result && void accept(result.outcome)}
            />
          </>
        )
      }
    >
      <StartingPointTitle />
      {result ? <StartingPoint {...result} /> : <WaitCard wait={wait} />}
    </Screen>
  );
}
