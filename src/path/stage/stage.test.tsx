/*
 * Tests the stage screens and the rules behind them. The pure rules are called directly with small
 * records, while the screens are opened through a test router with the services spied on. What a
 * screen shows is checked by its English texts, so a change of wording can break a test here.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import type { StageDetail } from '@/services/http/path/path.records';
import { createMockGoal } from '@/services/mock/path/goal';
import { mockStage } from '@/services/mock/path/stage';
import { Empty, fullAddress, open, press } from '@/shell/testing/walk';
import { overviewOf, skillMapOf, stageOfWire } from '../testing/records';
import { examNext, stepProgress } from './exam-stage-rules';
import { stagePassModel } from './pass/pass-model';
import { StagePassScreen } from './pass/stage-pass-screen';
import { StageScreen } from './stage-screen';

/**
 * The query throws when several elements match, so this suits texts that appear once.
 */
const shows = (text: string | RegExp) => screen.queryByText(text) !== null;
/**
 * The stage id has no effect here, as the spy answers with the same detail for any id. The attempt
 * route is an empty screen, there so that a press has somewhere to lead.
 */
async function openStage(detail: StageDetail) {
  jest.spyOn(services.path, 'stage').mockResolvedValue(detail);
  await open({ index: Empty, stage: () => <StageScreen stageId="s" />, 'exam/attempt': Empty }, '/stage');
}

// The promise is returned, so each test waits for the language.
beforeEach(() => i18n.changeLanguage('en'));
// Puts the real service methods back, so that no answer leaks into the next test.
afterEach(() => jest.restoreAllMocks());

it('lists first what is being learned and weakest, of this stage only', () => {
  // The last two are solid but must not count: one belongs to an exam, the other to another stage.
  const map = skillMapOf([
    ['new', 'new', 0],
    ['strong', 'learning', 0.7],
    ['weak', 'learning', 0.2],
    ['solid', 'solid', 1],
    ['exam', 'solid', 1, { exam: true }],
    ['later', 'solid', 1, { stage: 's2' }],
  ]);
  // Weak at 0.2 comes before strong at 0.7, and the new skill comes last although its mastery is
  // 0.
  const missing = [{ id: 'weak' }, { id: 'strong' }];
  // Three of the four skills aren't solid, so a limit of 2 leaves 1 more.
  expect(stagePassModel(map, 's1', null, 2)).toMatchObject({
    solid: 1,
    total: 4,
    needed: 1,
    enough: false,
    missing,
    more: 1,
  });
  // A ratio given by the caller wins over the map's: a quarter of 4 skills is the 1 that is solid.
  expect(stagePassModel(map, 's1', 0.25).enough).toBe(true);
  // Nothing is needed in an empty stage, yet it doesn't count as enough.
  expect(stagePassModel(map, 'none')).toMatchObject({ needed: 0, enough: false });
});

// A current stage needs both its own passed check and enough solid skills. One that is done stays
// passed whatever its skills, and the score decides how: 3 reaches no later stage, 3.5 reaches the
// second, and 5 reaches the third, which is still ahead and so doesn't count.
it.each([
  ['current', 'solid', { stage: 's1', state: 'passed' }, 5, true, true],
  ['current', 'new', { stage: 's1', state: 'passed' }, null, true, false],
  ['current', 'solid', { stage: 's2', state: 'passed' }, 5, false, false],
  ['done', 'new', { stage: 's2', state: 'todo' }, null, true, true],
  ['done', 'new', { stage: 's2', state: 'todo' }, 3, true, true],
  ['done', 'new', { stage: 's2', state: 'todo' }, 3.5, false, true],
  // The learner didn't go to the stage that the score would open.
  ['done', 'new', { stage: 's2', state: 'todo' }, 5, true, true],
])(
  'a %s stage with a %s skill, the check %j and the real score %s: check passed %s, stage passed %s',
  async (state, skill, check, value, isCheckPassed, isPassed) => {
    const declaredScore = value === null ? null : { value, takenAt: null };
    jest.spyOn(services.path, 'goal').mockResolvedValue({ ...createMockGoal().view(), declaredScore });
    // The scales start at 3.5 and 5, the two scores at which the rows above change.
    const stages = [
      stageOfWire({ state }),
      stageOfWire({ id: 's2', order: 2, title: 'Second', scale: { from: 3.5, to: 5 } }),
      stageOfWire({ id: 's3', order: 3, state: 'ahead', scale: { from: 5, to: 9 } }),
    ];
    const overview = overviewOf({ stages, checks: { stage: check } });
    jest.spyOn(services.path, 'overview').mockResolvedValue(overview);
    jest.spyOn(services.checks, 'next').mockResolvedValue(overview.checks);
    jest.spyOn(services.microSkills, 'map').mockResolvedValue(skillMapOf([['a', skill, 0]]));
    await open({ index: Empty, pass: () => <StagePassScreen stageId="s1" /> }, '/pass');
    // The line about the real score may appear only when the stage is passed and its check isn't.
    expect([
      shows('Retake the check'),
      shows('You passed the First stage.'),
      shows('You can move on to the Second stage.'),
      shows(/^Your real exam score/),
    ]).toEqual([isCheckPassed, isPassed, isPassed, isPassed && !isCheckPassed]);
  },
);

it.each([
  ['units', true],
  ['exam', false],
])('names the next stage only where it opens: %s, %s', async (kind, available) => {
  // The availability of the second stage is what counts, not that of the stage on the screen.
  const entry = { kind, available, reason: null };
  const overview = overviewOf({ stages: [stageOfWire(), stageOfWire({ id: 's2', order: 2, title: 'Second', entry })] });
  jest.spyOn(services.path, 'overview').mockResolvedValue(overview);
  jest.spyOn(services.microSkills, 'map').mockResolvedValue(skillMapOf([['a', 'new', 0]]));
  await open({ index: Empty, pass: () => <StagePassScreen stageId="s1" /> }, '/pass');
  expect(shows('Even without passing, the Second stage is open.')).toBe(available);
});

it('tells what a stage of units still needs', async () => {
  // Twelve is more than the eight that are shown by name, which leaves 4 for the line below.
  const missing = Array.from({ length: 12 }, (_, at) => ({ id: `${at}`, title: 'Missing', status: 'new' as const }));
  await openStage({ ...mockStage('core'), exam: null, passRatio: 0.7, total: 20, solid: 11, weeksLeft: 0, missing });
  // 70% of 20 is 14, and 11 are solid, so 3 remain. The 0 weeks must be told too.
  screen.getByText('You need 70% (14 skills). 3 to go. · about 0 weeks left (estimate)');
  // Without an exam the section of exam lessons has to stay away.
  expect([screen.getAllByText('Missing').length, shows('and 4 more skills'), shows(/^Exam-style/)]).toEqual([
    8,
    true,
    false,
  ]);
});

it('finds the next thing to do for the exam, and how far the step has come', () => {
  const stage = mockStage('goal');
  expect(examNext(stage)).toEqual({ kind: 'lesson', id: 'mock.w.02' });
  expect(examNext({ ...stage, score: null })).toEqual({ kind: 'diagnostic' });
  // The diagnostic isn't offered here, because this stage already has a score.
  expect(examNext({ ...stage, lessons: [] })).toBeNull();
  const at = (value: number) => stepProgress({ ...stage, score: { value, lo: 0, hi: 9, notReady: false } });
  // The step runs from 5 to 5.5, so 4 and 6 lie outside it and are held at 0 and 1.
  expect([4, 5.25, 6].map(at)).toEqual([0, 0.5, 1]);
});

it('puts an unfinished test before the lessons, and loads the exam’s own scale', async () => {
  const profile = jest.spyOn(services.exam, 'profile');
  await openStage({ ...mockStage('goal'), openAttempt: { id: 'a1', kind: 'mock', title: 'Test 1' } });
  screen.getByText('Current step: 5.0 → 5.5');
  expect(profile).toHaveBeenCalledWith('ielts');
  // With a test open, no lesson may be marked as the current one.
  expect(screen.queryByRole('button', { selected: true })).toBeNull();
  await press('Continue: Test 1. Unfinished test');
  expect(fullAddress()).toBe('/exam/attempt?exam=ielts&id=a1');
});

// The stage is still of the exam branch, so this reaches the exam screen and its closed notice.
it('shows nothing of an exam stage that has no exam', async () => {
  await openStage({ ...mockStage('goal'), exam: null });
  expect([shows('Coming soon'), shows('Estimated score')]).toEqual([true, false]);
});
