import { getSelfReport, KEYS, storage } from '@/core/storage';
import { getTarget, setLearnerL1, setTarget } from '@/core/target';
import type { LearnerLevel } from '@/services/constants';
import type { OnboardingAnswers } from '@/services/http/account/auth.records';
import { SCREENS, type ScreenId } from '../navigation/screens';

/** The facts that decide which steps a learner sees. */
type FlowContext = {
  selfReport: LearnerLevel | null;
  skipped: boolean;
  /** Where the test has placed them. Without one, what they say of themselves holds. */
  track?: string;
};

export type StepId =
  | 'l1'
  | 'target'
  | 'level'
  | 'goal'
  | 'mic'
  | 'placementListen'
  | 'placement'
  | 'placementAnswer'
  | 'placementSkipped'
  | 'result'
  | 'foundation';

type OnboardingStep = {
  id: StepId;
  screen: ScreenId;
  /** Whether the header counts it. */
  counted: boolean;
  when?: (context: FlowContext) => boolean;
};

const STEPS: readonly OnboardingStep[] = [
  { id: 'l1', screen: 'l1Pick', counted: true },
  { id: 'target', screen: 'targetPick', counted: true },
  { id: 'level', screen: 'selfLevel', counted: true },
  { id: 'goal', screen: 'goal', counted: true },
  { id: 'mic', screen: 'mic', counted: true },
  {
    id: 'placementListen',
    screen: 'placementListen',
    counted: false,
    when: ({ selfReport, skipped }) => !skipped && selfReport === 1,
  },
  {
    id: 'placement',
    screen: 'placement',
    counted: false,
    when: ({ selfReport, skipped }) => !skipped && selfReport !== 0 && selfReport !== 1,
  },
  {
    id: 'placementAnswer',
    screen: 'placementAnswer',
    counted: false,
    when: ({ selfReport, skipped }) => !skipped && selfReport === 3,
  },
  {
    id: 'placementSkipped',
    screen: 'placementSkipped',
    counted: false,
    when: ({ skipped }) => skipped,
  },
  {
    id: 'result',
    screen: 'result',
    counted: false,
    when: ({ selfReport, skipped }) => !skipped && selfReport !== 0,
  },
  {
    id: 'foundation',
    screen: 'foundationWelcome',
    counted: false,
    when: ({ selfReport, skipped, track }) =>
      track && !skipped ? track === 'foundation' : selfReport === 0 || selfReport === 1,
  },
];

const PLACEMENT_TEST: readonly StepId[] = ['placementListen', 'placement', 'placementAnswer'];

const isStepId = (id: string | undefined): id is StepId => STEPS.some((step) => step.id === id);
const addressOf = (step: OnboardingStep | undefined) => (step ? SCREENS[step.screen].href : null);

export function readFlowContext(): FlowContext {
  return {
    selfReport: getSelfReport(),
    skipped: storage.getBoolean(KEYS.placementSkipped) ?? false,
    track: storage.getText(KEYS.placementTrack),
  };
}

export function activeSteps(context = readFlowContext()): OnboardingStep[] {
  return STEPS.filter((step) => step.when?.(context) ?? true);
}

// A learner takes or skips one test. Another language or level has another, which they are offered.
function forgetTest() {
  storage.remove(KEYS.placementSkipped);
  storage.remove(KEYS.placementTrack);
}

export function chooseTarget(code: string) {
  if (code !== getTarget()) forgetTest();
  setTarget(code);
}

export function chooseLevel(selfReport: LearnerLevel) {
  if (selfReport !== getSelfReport()) forgetTest();
  storage.set(KEYS.selfReport, selfReport);
}

/** Whether a test follows for a learner who says to be at this level. */
export function hasTestAhead(selfReport: LearnerLevel) {
  const stored = readFlowContext();
  const skipped = stored.skipped && selfReport === stored.selfReport;
  return activeSteps({ selfReport, skipped }).some(({ id }) => PLACEMENT_TEST.includes(id));
}

const firstStep = (context = readFlowContext()) => addressOf(activeSteps(context)[0]) ?? SCREENS.l1Pick.href;

/** The address after a step, or null when onboarding ends with it. */
export function nextStep(id: StepId, context = readFlowContext()) {
  const place = STEPS.findIndex((step) => step.id === id);
  return addressOf(activeSteps(context).find((step) => STEPS.indexOf(step) > place));
}

/** The address before a step, or null for the first one. */
export function previousStep(id: StepId, context = readFlowContext()) {
  const place = STEPS.findIndex((step) => step.id === id);
  return addressOf(activeSteps(context).findLast((step) => STEPS.indexOf(step) < place));
}

export const hrefOf = (id: StepId) => addressOf(STEPS.find((step) => step.id === id)) ?? SCREENS.l1Pick.href;

export const markStepDone = (id: StepId) => storage.set(KEYS.onboardingStep, id);

export function markTestDone(track: 'foundation' | 'core' | null) {
  if (track) storage.set(KEYS.placementTrack, track);
  else storage.remove(KEYS.placementTrack);
  markStepDone('result');
}

/** Where an interrupted onboarding goes on. A placement test always starts over. */
export function resumeStep(context = readFlowContext(), stored = storage.getText(KEYS.onboardingStep)) {
  const known = isStepId(stored) ? stored : null;
  const from = known ?? (context.selfReport === null ? null : 'level');
  const after = from && (PLACEMENT_TEST.includes(from) ? 'mic' : from);
  return (after && nextStep(after, context)) || firstStep(context);
}

/**
 * Where the app opens for a learner in the middle of onboarding. When the last step was done but never left, it opens
 * again: closing the app there must not send the learner back to the beginning.
 */
export function reopenStep() {
  const stored = storage.getText(KEYS.onboardingStep);
  if (isStepId(stored) && nextStep(stored) === null) return hrefOf(stored);
  return resumeStep();
}

/** Writes back what the account said in an earlier onboarding. */
export function restoreAnswers(saved: OnboardingAnswers) {
  if (saved.l1) setLearnerL1(saved.l1);
  setTarget(saved.target);
  storage.set(KEYS.selfReport, saved.selfReport);
  if (saved.goal) storage.set(KEYS.goal, saved.goal);
}

export function restoreOnboarding(saved: OnboardingAnswers) {
  restoreAnswers(saved);
  markStepDone(saved.goal ? 'goal' : 'level');
}

export function stepPosition(id: StepId, context = readFlowContext()): { current: number; total: number } | null {
  const counted = activeSteps(context).filter((step) => step.counted);
  const place = counted.findIndex((step) => step.id === id);
  return place < 0 ? null : { current: place + 1, total: counted.length };
}
