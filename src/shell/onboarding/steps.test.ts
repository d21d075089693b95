/*
 * Pins down the order of the onboarding and how it is resumed. The steps after the microphone
 * depend on the level, on whether the test was skipped and on where it placed the learner; the
 * tables cover these cases one by one. Most tests store answers through the choosing functions and
 * then ask for the next address, while the first two tables pass the state in directly.
 */
import { KEYS, storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import type { LearnerLevel } from '@/services/constants';
import {
  activeSteps,
  chooseLevel,
  chooseTarget,
  hasTestAhead,
  markTestDone,
  nextStep,
  reopenStep,
  restoreOnboarding,
  resumeStep,
  stepPosition,
} from './steps';

beforeEach(() => {
  // Answers and the last step live in the storage, so one case would otherwise decide the path of
  // the next.
  for (const key of storage.keys()) storage.remove(key);
});

// The columns are the level, the steps after the microphone with the test, and those after
// skipping it. Levels 0 and 1 end in the foundation when it is skipped, the others don't, and an
// unknown level is treated like 2.
it.each<[LearnerLevel | null, string[], string[]]>([
  [0, ['foundation'], ['placementSkipped', 'foundation']],
  [1, ['placementListen', 'result', 'foundation'], ['placementSkipped', 'foundation']],
  [2, ['placement', 'result'], ['placementSkipped']],
  [3, ['placement', 'placementAnswer', 'result'], ['placementSkipped']],
  [null, ['placement', 'result'], ['placementSkipped']],
])('leads a learner of level %s from the microphone to the end', (selfReport, tested, untested) => {
  const walk = (skipped: boolean) => activeSteps({ selfReport, skipped }).map((step) => step.id);
  expect(walk(false)).toEqual(['l1', 'target', 'level', 'goal', 'mic', ...tested]);
  expect(walk(true)).toEqual(['l1', 'target', 'level', 'goal', 'mic', ...untested]);
});

// Without a usable stored step the level decides: if there is one, the languages count as answered
// and the goal comes next. A test broken off halfway, as in the last row, starts again from its
// first part.
it.each<[string | undefined, LearnerLevel | null, string]>([
  [undefined, null, '/l1'],
  [undefined, 2, '/goal'],
  ['nonsense', 2, '/goal'],
  ['goal', 2, '/mic'],
  ['l1', null, '/target'],
  ['mic', 1, '/placement-listen'],
  ['placementAnswer', 3, '/placement'],
])('resumes after the stored step %s with level %s at %s', (stored, selfReport, address) => {
  expect(resumeStep({ selfReport, skipped: false }, stored)).toBe(address);
});

// A skipped test counts only for the language and level it was skipped at. Only the first row
// keeps both, so only there does the skip still stand; level 0 has no test in any case.
it.each<[string, LearnerLevel, string]>([
  ['en', 2, '/placement-skipped'],
  ['es', 2, '/placement'],
  ['en', 1, '/placement-listen'],
  ['en', 0, '/foundation'],
])(
  'leads a learner who skipped the test for en at level 2, and now chooses %s at %i, to %s',
  (target, level, address) => {
    chooseTarget('en');
    chooseLevel(2);
    storage.set(KEYS.placementSkipped, true);
    chooseTarget(target);
    // Asked before the level is stored, as the level screen does while the learner is still
    // choosing.
    expect(hasTestAhead(level)).toBe(address === '/placement' || address === '/placement-listen');
    chooseLevel(level);
    expect(nextStep('mic')).toBe(address);
  },
);

it.each<[LearnerLevel, 'foundation' | 'core' | null, string | null]>([
  [1, 'core', null],
  [1, null, '/foundation'],
  [3, 'foundation', '/foundation'],
])('leads a learner of level %i whom the test has placed in %s on to %s', (level, track, address) => {
  chooseLevel(level);
  markTestDone(track);
  // After "core" nothing follows the result, so the app opens on the result again; otherwise it
  // opens on the foundation.
  expect([nextStep('result'), reopenStep()]).toEqual([address, address ?? '/result']);
  // Another level has another test.
  chooseLevel(0);
  // The placement from the earlier test no longer counts, so even the "core" row now leads to the
  // foundation.
  expect(nextStep('result')).toBe('/foundation');
});

it('opens the last step again when the app was closed on it', () => {
  storage.set(KEYS.selfReport, 2);
  storage.set(KEYS.onboardingStep, 'result');
  expect(reopenStep()).toBe('/result');
});

it('goes on where the account left off on another phone', () => {
  // Language, level and goal are all known here, so the microphone is the first step left to do.
  restoreOnboarding({ l1: 'vi', goal: 'travel', target: 'es', selfReport: 1 });
  expect([getTarget(), storage.getText(KEYS.goal), reopenStep()]).toEqual(['es', 'travel', '/mic']);
  restoreOnboarding({ l1: null, goal: null, target: 'en', selfReport: 2 });
  // The missing goal leads back to that step, even though "travel" was restored just before. The
  // missing first language doesn't, as a known level puts the learner past it.
  expect([getTarget(), reopenStep()]).toEqual(['en', '/goal']);
});

it('counts the five steps that everybody takes', () => {
  // The foundation depends on the level and lies outside the count, so it has no position.
  expect([stepPosition('l1'), stepPosition('mic'), stepPosition('foundation')]).toEqual([
    { current: 1, total: 5 },
    { current: 5, total: 5 },
    null,
  ]);
});
