// The way through the test during onboarding. Its screens replace one another, so that only one of them lies above
// the microphone step: "back" leads there from each, and no finished part wakes up again. Only the offer to stop
// early lies on top of the sentences, to which its "back" returns.
import { type Href, Redirect, useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useCallback, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { waitBriefly } from '@/core/wait';
import type { PlacementOutcome } from '@/services/http/placement/placement.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { SCREENS } from '@/shell/navigation/screens';
import { useStillHere } from '@/shell/navigation/still-here';
import { hrefOf, nextStep, readFlowContext, type StepId } from '@/shell/onboarding/steps';
import { useContinue } from '@/shell/onboarding/use-continue';
import { useAction } from '@/shell/use-action';
import { Screen } from '@/ui';
import { WaitLine } from '../parts/form-gate';
import type { TakeKind } from '../placement-queue';
import { resetPlacementSession } from '../placement-session';
import { applyOutcome, mayApply } from '../result/apply-outcome';
import { runStanding } from '../run-standing';
import { clearSkipReason, type SkipReason, sendSkip, takeBackSkip } from './skip';
import { SkipQuestion } from './skip-question';

/** Replaces the screen. Only the first call counts: a second would replace the screen that the first has opened. */
function useLeave() {
  const router = useRouter();
  const isStillHere = useStillHere();
  const hasLeft = useRef(false);
  return (href: Href, before?: () => void) => {
    if (hasLeft.current || !isStillHere()) return;
    hasLeft.current = true;
    before?.();
    router.replace(href);
  };
}

export type Ways = {
  onDone: () => void;
  onSkip: () => void;
  onCantRead: () => void;
  onEarlyExit: () => void;
  onExit: () => void;
  /** Back to the part whose take was refused. */
  onRedo: (kind: TakeKind) => void;
};

/** Where a learner belongs for whom this step is over. */
function stepInPlaceOf(step: StepId): StepId | null {
  if (readFlowContext().skipped) return 'placementSkipped';
  return step !== 'result' && runStanding.isHandedIn() ? 'result' : null;
}

/** Gives a step of the test its ways out, and takes it away from the moment the learner skips. */
export function OnboardingTest({ step, children }: { step: StepId; children: (ways: Ways) => ReactNode }) {
  const { t } = useTranslation();
  const router = useRouter();
  const leave = useLeave();
  const onExit = useGoBack(hrefOf('mic'));
  const [instead] = useState(() => stepInPlaceOf(step));
  const [isSkipping, setSkipping] = useState(false);
  const [asked, setAsked] = useState<SkipReason | null>(null);
  // Another screen may come up over the question, such as the offer to stop early.
  useFocusEffect(useCallback(() => () => setAsked(null), []));

  const askToSkip = (reason: SkipReason) => (runStanding.hasAnswers() ? setAsked(reason) : void skip(reason));

  async function skip(reason: SkipReason) {
    if (readFlowContext().skipped) return;
    setSkipping(true);
    await waitBriefly(sendSkip(reason));
    leave(hrefOf('placementSkipped'));
  }

  if (instead) return <Redirect href={hrefOf(instead)} />;
  if (isSkipping) {
    return (
      <Screen>
        <WaitLine>{t('common.loading')}</WaitLine>
      </Screen>
    );
  }
  return (
    <>
      {children({
        onDone: () => leave(nextStep(step) ?? hrefOf('result')),
        onSkip: () => askToSkip('later'),
        onCantRead: () => askToSkip('cant_read'),
        onEarlyExit: () => router.navigate(SCREENS.placementExit.href),
        onExit,
        onRedo: (kind) => leave(hrefOf(kind === 'read' ? 'placement' : 'placementAnswer')),
      })}
      <SkipQuestion isAsked={asked !== null} onStay={() => setAsked(null)} onSkip={() => asked && void skip(asked)} />
    </>
  );
}

export function useEarlyExitWays() {
  const router = useRouter();
  const leave = useLeave();
  return {
    goOn: useGoBack(hrefOf('placement')),
    stop: () =>
      leave(hrefOf('result'), () => {
        runStanding.stop();
        // The result takes the place of the sentences below.
        if (router.canDismiss()) router.dismiss();
      }),
  };
}

export function useSkippedWays() {
  const leave = useLeave();
  const { continueFrom, isFinishing } = useContinue();
  return {
    isFinishing,
    goOn() {
      clearSkipReason();
      continueFrom('placementSkipped');
    },
    testNow: () =>
      leave(nextStep('mic', { ...readFlowContext(), skipped: false }) ?? hrefOf('placement'), takeBackSkip),
  };
}

export function useResultWays() {
  const isStillHere = useStillHere();
  const { continueFrom, isFinishing } = useContinue();
  const applying = useAction();

  function goOn() {
    resetPlacementSession();
    continueFrom('result');
  }

  // To the gateway the test of a second level is a retake, whose higher result waits for the learner's consent.
  async function accept(outcome: PlacementOutcome) {
    if (mayApply(outcome)) {
      const isApplied = await applying.run('placement.apply', () => applyOutcome(outcome));
      if (!isApplied || !isStillHere()) return;
    }
    goOn();
  }

  return { accept, goOn, isBusy: isFinishing || applying.busy, failure: applying.failure };
}
