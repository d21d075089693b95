/*
 * Asks how well the learner knows the target language and enrols them with the answer. The chosen
 * level lives in local state until the button is pressed; `saveAnswer` then sends it with the
 * target, and the level is stored only if that doesn't throw. A refusal shows the banner and
 * leaves the learner on this step.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { getSelfReport } from '@/core/storage';
import { useTarget } from '@/core/target';
import type { LearnerLevel } from '@/services/constants';
import { Banner, Button, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { targetInSentence } from '../languages/language-names';
import { useStillHere } from '../navigation/still-here';
import { useAction } from '../use-action';
import { LevelChoices } from './level-choices';
import { OnboardingHeader } from './onboarding-header';
import { saveAnswer } from './pending-saves';
import { chooseLevel, hasTestAhead } from './steps';
import { useContinue } from './use-continue';

export function SelfLevelScreen() {
  const { t } = useTranslation();
  useGuide('selfLevel');
  const [target] = useTarget();
  const isStillHere = useStillHere();
  const { continueFrom } = useContinue();
  // React calls `getSelfReport` once, on the first render, so a learner who returns finds the
  // earlier level chosen. Null means no choice yet and keeps the button disabled; 0 is a valid
  // level.
  const [level, setLevel] = useState<LearnerLevel | null>(getSelfReport);
  const { busy: isBusy, failed: isRejected, run } = useAction();

  const enrol = (selfReport: LearnerLevel) =>
    run('onboarding.level', async () => {
      await saveAnswer('enrolment', { target, selfReport });
      // If the learner has left during the wait, the level isn't stored here, though the enrolment
      // may have reached the gateway.
      if (isStillHere()) {
        // Stored before going on, because the steps after the microphone depend on the level.
        chooseLevel(selfReport);
        continueFrom('level');
      }
    });

  // The note below the levels shows for level 0, and for the others only while a test lies ahead.
  // Someone who has skipped the test for this language and level isn't told about it again.
  return (
    <Screen
      footer={
        <Button
          label={t('common.continue')}
          disabled={level === null || isBusy}
          onPress={() => level !== null && void enrol(level)}
        />
      }
    >
      <OnboardingHeader step="level" />
      <PageTitle
        gap={8}
        title={t('selfLevel.title', { target: targetInSentence(t, target) })}
        sub={t('selfLevel.sub')}
      />
      <LevelChoices
        selected={level}
        onSelect={setLevel}
        nextNote={level === 0 || (level !== null && hasTestAhead(level))}
      />
      {isRejected && <Banner variant="warn" message={t('selfLevel.rejected')} />}
    </Screen>
  );
}
