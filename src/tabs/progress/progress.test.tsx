/*
 * Checks the progress tab in three layers: the pure calculations, the geometry of the charts, and
 * the screen opened through the router. The mock skill map is loaded anew before each test, and a
 * case overrides just the fields it is about. Screen tests put their spies on the services before
 * they open the tab, since the first load already needs them. Those spies are undone after each
 * test, so a rejected or delayed answer can't leak into the next one.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { wait } from '@/core/wait';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { SkillMap, SkillSnapshot } from '@/services/http/home/micro-skills.records';
import { createMockMicroSkills } from '@/services/mock/home/micro-skills';
import { createMockPath } from '@/services/mock/path';
import { Empty, fullAddress, open, pass, press } from '@/shell/testing/walk';
import * as shields from '@/ui/tap-shield';
import { trendDots } from './charts/trend-chart';
import { columnSegments } from './charts/week-columns';
import { lowestCefr, overallDelta, scoreDomain } from './progress-model';
import { ProgressScreen } from './progress-screen';

/**
 * Shared by all cases as a base to spread from, so a case lists only what differs from the mock
 * data.
 */
let sample: SkillMap;
// English is set each time, not once, because the last test switches to Vietnamese and the texts
// looked up elsewhere are English.
beforeEach(async () => {
  await i18n.changeLanguage('en');
  sample = await createMockMicroSkills({ latencyMs: 0 }).map();
});
afterEach(() => jest.restoreAllMocks());

/**
 * The spread is symmetric: score(6, 2) has lo 4 and hi 8, and without a spread both bounds equal
 * the value.
 */
const score = (value: number, spread = 0, notReady = false) => ({
  value,
  lo: value - spread,
  hi: value + spread,
  notReady,
});
/**
 * A weekly snapshot with nothing but an overall score. Its skills stay empty because the cases
 * that use it look at the overall history alone.
 */
const on = (week: string, value: number, notReady = false): SkillSnapshot => ({
  week,
  overall: score(value, 0, notReady),
  skills: {},
  solid: 0,
  total: 0,
  source: 'weekly',
});

describe('the model', () => {
  // Ten days count as 1 week and three days as none, which gives no change at all. A first score
  // that is not ready gives none either, though a month lies between the two. Since 5.1 - 5 is
  // slightly under 0.1 in floating point, the exact match with 0.1 also demands a rounded
  // difference.
  it.each([
    [[on('2026-03-01', 5), on('2026-03-11', 5.1)], { diff: 0.1, weeks: 1 }],
    [[on('2026-03-01', 5), on('2026-03-04', 6)], null],
    [[on('2026-03-01', 1, true), on('2026-04-01', 6)], null],
  ])('finds the change in %j', (history, delta) => {
    expect(overallDelta({ ...sample, history })).toEqual(delta);
  });

  // 6.5 lies between whole numbers and gets 6 to 7. The bounds 4 and 8 are whole already, so they
  // move out by one more, to 3 and 9, and nothing is drawn on the very edge. A score that is not
  // ready gives no range.
  it.each([
    [score(6.5), { lo: 6, hi: 7 }],
    [score(6, 2), { lo: 3, hi: 9 }],
    [score(6, 2, true), null],
  ])('leaves room around %j', (overall, range) => {
    expect(scoreDomain({ ...sample, overall })).toEqual(range);
  });

  // Only the first skill loses its level here, as `at` is 0 for it alone. One gap is enough to
  // turn the result into an empty string.
  it('has an overall level only when every skill has one', () => {
    expect(lowestCefr(sample)).toBe('Pre-A1');
    expect(
      lowestCefr({ ...sample, skills: sample.skills.map((skill, at) => (at ? skill : { ...skill, cefr: null })) }),
    ).toBe('');
  });
});

describe('the charts', () => {
  // With a width of 216 the dots keep 8 from each side, which leaves 200 to spread over. 9 March
  // is 7 of the 28 days after 2 March, so it stands at 8 + 200 / 4 = 58. When all dates are the
  // same there is no span to divide by, and the dots go to the middle, 108. The value 7 equals the
  // top of the range, hence y is 8 throughout.
  it.each([
    [['2026-03-02'], [108]],
    [
      ['2026-03-02', '2026-03-02'],
      [108, 108],
    ],
    [
      ['2026-03-02', '2026-03-09', '2026-03-30'],
      [8, 58, 208],
    ],
  ])('spread %j over time', (weeks, places) => {
    const dots = trendDots(
      weeks.map((week) => ({ week, value: 7 })),
      { lo: 5, hi: 7 },
      216,
    );
    expect(dots).toEqual(places.map((x) => ({ x, y: 8 })));
  });

  // The 40 minutes fill a height of 90, from y 96 up to y 6. Listening takes 10 / 40 of it, 22.5,
  // and starts at 73.5; reading takes the other 67.5 and ends where listening begins. The skills
  // with 0 minutes yield no segment.
  it('stack the minutes of a week from the bottom, without empty segments', () => {
    const segments = columnSegments([{ week: '2026-03-02', listening: 10, speaking: 0, reading: 30, writing: 0 }], 100);
    expect(segments).toMatchObject([
      { skill: 'listening', box: { x: 20, width: 60, y: 73.5, height: 22.5 } },
      { skill: 'reading', box: { y: 6, height: 67.5 } },
    ]);
  });
});

describe('the tab', () => {
  // The stage routes are registered as empty screens so that a press on the stage link has
  // somewhere to land.
  async function openWith(facts: Partial<SkillMap>) {
    jest.spyOn(services.microSkills, 'map').mockResolvedValue({ ...sample, ...facts });
    const stages = { 'path/stage/[id]': Empty, 'path/stage-pass/[id]': Empty };
    await open({ index: Empty, progress: ProgressScreen, ...stages }, '/progress');
  }

  // 25 * 0.28 comes out a hair above 7 in floating point, and rounding that up blindly would ask
  // for 3 more skills instead of 2. The same holds for 25 * 0.56 and 14. In the last case all 5
  // skills are solid, but the failed final check still keeps the stage open.
  it.each([
    [{ total: 0, solid: 0 }, /no skills to measure/],
    [{ total: 25, solid: 5, passRatio: 0.28 }, /^Make 2 more skills solid \(threshold 28%\)/],
    [{ total: 25, solid: 14, passRatio: 0.56 }, /met the requirements/],
    [{ total: 5, solid: 5, finalCheck: { id: 'c', passed: false } }, /check is still to do/],
  ])('tells what the stage needs at %j', async (progress, line) => {
    await openWith({ stageProgress: { ...sample.stageProgress, ...progress } });
    screen.getByText(line);
  });

  // Stage names come from the overview, so without it both the current and the next stage must
  // fall back to general wording.
  it('does without the overview, and lists the other stages when asked', async () => {
    jest.spyOn(services.path, 'overview').mockRejectedValue(new ServiceError('network'));
    await openWith({ stage: 'core', toNextStage: { solidNeeded: 0, stage: 'wide' } });
    screen.getByText('Current stage');
    screen.getByText('You have enough solid skills to reach the next stage.');
    screen.getByText('No skills yet.');
    await press('Show 7 skills from other stages');
    screen.getByLabelText('Hearing numbers. Solid · 12 items');
  });

  // With no delay the name is there in time and no shield is raised. With 3000 ms the panel is
  // drawn unnamed first, and the two passes of 1500 bring the name in, which raises the shield
  // once.
  it.each([
    [0, 0],
    [3000, 1],
  ])('takes no taps for a moment only when the stage is named late: after %i ms', async (ms, times) => {
    const raise = jest.spyOn(shields, 'raiseTapShields');
    const overview = await createMockPath({ latencyMs: 0 }).overview();
    jest.spyOn(services.path, 'overview').mockImplementation(() => wait(ms).then(() => overview));
    await openWith({ stage: 'core' });
    await pass(1500);
    await pass(1500);
    screen.getByText('Core');
    expect(raise).toHaveBeenCalledTimes(times);
  });

  // The goal stage is an exam branch and leads to its own page; the core stage leads to the page
  // on passing it.
  it.each([
    ['core', '/path/stage-pass/core'],
    ['goal', '/path/stage/goal'],
  ])('opens what it takes to pass the stage, or the stage itself if it is for an exam: %s', async (stage, address) => {
    await openWith({ stage });
    await press('View stage');
    expect(fullAddress()).toBe(address);
  });

  // 6.04 is written as 6, and its bounds 5.54 and 6.54 as 5,5 and 6,5. The change of -0.46 over 28
  // days becomes -0,5 after 4 weeks.
  it('writes scores for the language, with one decimal', async () => {
    await i18n.changeLanguage('vi');
    await openWith({ overall: score(6.04, 0.5), history: [on('2026-03-02', 6.5), on('2026-03-30', 6.04)] });
    screen.getByText(/≈ 6 \(5,5–6,5\)/);
    screen.getByText('-0,5 sau 4 tuần');
  });
});
