import { KEYS, storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import type { LearnerLevel } from '@/services/constants';
import {
  activeSteps,
  nextStep,
  type OnboardingStep,
  reopenStep,
  restoreOnboarding,
  resumeStep,
  STEPS,
  stepPosition,
} from './steps';

const allSteps: OnboardingStep[] = STEPS.map((step) => ({ ...step, ready: true }));

beforeEach(() => {
  for (const key of storage.keys()) storage.remove(key);
});

it.each<[LearnerLevel | null, string[], string[]]>([
  [0, ['foundation'], ['placementSkipped', 'foundation']],
  [1, ['placementListen', 'result', 'foundation'], ['placementSkipped', 'foundation']],
  [2, ['placement', 'result'], ['placementSkipped']],
  [3, ['placement', 'placementAnswer', 'result'], ['placementSkipped']],
  [null, ['placement', 'result'], ['placementSkipped']],
])('leads a learner of level %s from the microphone to the end', (selfReport, tested, untested) => {
  const walk = (skipped: boolean) => activeSteps({ selfReport, skipped }, allSteps).map((step) => step.id);
  expect(walk(false)).toEqual(['l1', 'target', 'level', 'goal', 'mic', ...tested]);
  expect(walk(true)).toEqual(['l1', 'target', 'level', 'goal', 'mic', ...untested]);
});

it('ends for every level while the placement test is switched off', () => {
  const after = (selfReport: LearnerLevel | null) => nextStep('mic', { selfReport, skipped: false });
  expect([null, 0, 1, 2, 3].map((level) => after(level as LearnerLevel | null))).toEqual([
    null,
    '/foundation',
    '/foundation',
    null,
    null,
  ]);
});

it.each<[string | undefined, LearnerLevel | null, string]>([
  [undefined, null, '/l1'],
  [undefined, 2, '/goal'],
  ['nonsense', 2, '/goal'],
  ['goal', 2, '/mic'],
  ['l1', null, '/target'],
])('resumes after the stored step %s with level %s at %s', (stored, selfReport, address) => {
  expect(resumeStep({ selfReport, skipped: false }, stored)).toBe(address);
});

it('opens the last step again when the app was closed on it', () => {
  storage.set(KEYS.selfReport, 2);
  storage.set(KEYS.onboardingStep, 'mic');
  expect(reopenStep()).toBe('/mic');
});

it('goes on where the account left off on another phone', () => {
  restoreOnboarding({ l1: 'vi', goal: 'travel', target: 'es', selfReport: 1 });
  expect([getTarget(), storage.getText(KEYS.goal), reopenStep()]).toEqual(['es', 'travel', '/mic']);
  restoreOnboarding({ l1: null, goal: null, target: 'en', selfReport: 2 });
  expect([getTarget(), reopenStep()]).toEqual(['en', '/goal']);
});

it('counts the five steps that everybody takes', () => {
  expect([stepPosition('l1'), stepPosition('mic'), stepPosition('foundation')]).toEqual([
    { current: 1, total: 5 },
    { current: 5, total: 5 },
    null,
  ]);
});
