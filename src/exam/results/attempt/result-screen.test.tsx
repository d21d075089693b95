/*
 * Opens the result screen on made-up finished attempts and reads the texts it shows. Profile, home
 * and readiness are mocked once for the whole run, while show() sets the attempt for each test.
 * The last table calls reasonText directly, without a screen.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { DEFAULT_EXAM_PROFILE, type ExamHome } from '@/services/http/exam/exam.records';
import type { ExamReadiness } from '@/services/http/exam/exam-planning.records';
import { Empty, open } from '@/shell/testing/walk';
import { reasonText } from '../readiness-card';
import { finishedAttempt } from '../testing';
import { ExamResultScreen } from './result-screen';

jest.spyOn(services.exam, 'profile').mockResolvedValue(DEFAULT_EXAM_PROFILE);
// The floor of 6 is what the skill bands below are measured against.
jest.spyOn(services.exam, 'home').mockResolvedValue({ goal: { targetBand: 7, floor: 6 } } as ExamHome);
const readiness: ExamReadiness = {
  ready: false,
  reasons: [],
  targetBand: 7,
  variant: null,
  requiredMocks: 2,
  skillGap: 0.5,
  mocks: [],
};
jest.spyOn(services.exam, 'readiness').mockResolvedValue(readiness);

/**
 * Opens the screen on an attempt with a reading section scored 3 of 8 and a listening section
 * without a score. The given result is spread last, so a test names just the fields it is about.
 */
async function show(result: object) {
  const sections = [
    { skill: 'reading', passages: [], score: { raw: 3, total: 8 } },
    { skill: 'listening', parts: [] },
  ];
  const attempt = finishedAttempt(sections, { result: { overall: {}, skills: {}, weak: [], next: null, ...result } });
  jest.spyOn(services.exam, 'attempt').mockResolvedValue(attempt);
  await open({ index: Empty, 'exam/result': () => <ExamResultScreen exam="e" id="a1" /> }, '/exam/result');
}

beforeEach(() => i18n.changeLanguage('en'));

// Reading at 5 is below the floor of 6 and makes the one area. Listening is capped at 5.5, shown
// as 5.5+, so the real level may be higher and it isn't counted.
it('has no overall band for a part of the skills, and blames no skill that the test could not measure', async () => {
  await show({ skills: { reading: { band: 5 }, listening: { band: 5.5, capped: true } } });
  expect(screen.queryByText('Estimated overall band')).toBeNull();
  expect(screen.queryByText('Test readiness')).toBeNull();
  for (const line of ['3/8 questions', '5.0', '5.5+', '1 area to work on first']) {
    expect(screen.getByText(line)).toBeTruthy();
  }
});

it('shows a total against its pass mark, and the readiness after a mock', async () => {
  // A score with a maximum brings up the overall card even though two skills were taken. Fields
  // are in snake case here, while the components read passMark and reachedMark.
  await show({ overall: { score: 170, max: 300, pass_mark: 180, reached_mark: false } });
  expect(screen.getByText(/^170.*\/300/)).toBeTruthy();
  expect(screen.getByText(/Pass mark: 180.*haven't reached it/)).toBeTruthy();
  expect(screen.getByText(/your 2 latest full mock tests all reach an overall 7.0 .* more than 0.5/)).toBeTruthy();
});

// Reading brings its own maximum and shows it; listening has none, so its score stands alone.
it("never sets a score over the maximum of the profile that stands in for the exam's own", async () => {
  await show({ skills: { reading: { score: 34, max: 100 }, listening: { score: 50 } } });
  for (const value of ['34.0/100.0', '50.0']) expect(screen.getByText(value)).toBeTruthy();
});

// Each row is a code, its params and a part of the expected text. Missing params matter as much as
// present ones: without a band the skill gets a wording that names none, and without a need, or
// with an unknown code, the general line appears. For capped, 0 counts as no and 1 as yes.
it.each<[string, ExamReadiness['reasons'][number]['params'], string]>([
  ['not_enough_mocks', { have: 0, need: 2 }, '0/2 full mock tests graded.'],
  ['not_enough_mocks', { have: 0 }, 'Not ready yet.'],
  ['skill_below', { skill: 'writing', band: 5, min: 5.5 }, 'Writing: 5.0, needs at least 5.5.'],
  ['skill_below', { skill: 'writing', min: 5.5 }, 'Writing is still below 5.5.'],
  ['overall_below', { band: 6, target: 7, capped: 0 }, 'Lowest overall level is 6.0; target 7.0.'],
  ['overall_below', { band: 6, target: 7, capped: 1 }, 'Overall level at least 6.0:'],
  ['new_rule', {}, 'Not ready yet.'],
])('words the reason %s %j', (code, params, text) => {
  expect(reasonText({ code, params }, i18n.t, { band: (band) => band.toFixed(1), context: 'level' })).toContain(text);
});
