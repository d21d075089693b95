/*
 * Checks the skills report from the pure helpers up to the whole screen. The helpers get small
 * histories and cut-down boards, while the screen is opened through its route with empty screens
 * around it. Spies replace the share sheet and the list service where a test needs a failure or an
 * empty board, and are taken back after each test.
 */
import { screen } from 'expo-router/testing-library';
import { Share } from 'react-native';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import type { SkillsBoard } from '@/services/http/home/skills.records';
import { SKILLS_BOARD } from '@/services/mock/home/skills';
import { Empty, here, open, press } from '@/shell/testing/walk';
import { gainOf } from './skill-gains';
import { shareText } from './skill-texts';
import { SkillsScreen } from './skills-screen';

/**
 * Copies the sample board and blanks the level, score and value of each skill that is not named.
 * Called without ids it gives a board for which hasAnyData is false.
 */
const measuredOnly = (...ids: string[]): SkillsBoard => ({
  ...SKILLS_BOARD,
  skills: SKILLS_BOARD.skills.map((skill) =>
    ids.includes(skill.id) ? skill : { ...skill, cefr: null, score: null, value: null },
  ),
});
const openReport = () => open({ index: Empty, skills: SkillsScreen, 'assessment/history': Empty }, '/skills');

beforeAll(() => i18n.changeLanguage('en'));
afterEach(() => jest.restoreAllMocks());

// In the first case the entries without a date or a level drop out, which leaves B1 to A2 over 21
// days: one level down in 3 weeks. In the second both are on the same day, and 0 weeks is raised
// to 1. In the third a single usable entry is left, and one assessment makes no gain.
it.each([
  [
    [
      ['2026-03-01', 'B1'],
      [null, 'C1'],
      ['2026-03-22', 'A2'],
      ['2026-05-01', null],
    ],
    { levels: -1, weeks: 3 },
  ],
  [
    [
      ['2026-03-01', 'A1'],
      ['2026-03-01', 'B1'],
    ],
    { levels: 2, weeks: 1 },
  ],
  [
    [
      ['2026-03-01', 'A1'],
      [null, 'B1'],
    ],
    null,
  ],
] as const)('finds the gain in %j', (assessments, gain) => {
  expect(
    gainOf(
      assessments.map(([at, speaking]) => ({ at, speaking, listening: null })),
      'speaking',
    ),
  ).toEqual(gain);
});

it('shares only what is measured, and words in place of the vocabulary’s level', () => {
  // Vocabulary is a part skill, so its line comes from valueText and shows the word count, not a
  // level.
  expect(shareText(i18n.getFixedT('vi'), measuredOnly('speaking', 'vocabulary'), 'vi').split('\n')).toEqual([
    'Kỹ năng tiếng Anh của tôi trên Voralin',
    'Nói: A2',
    'Vốn từ: ~1.900 từ',
    'Đây là ước tính của app, không phải chứng chỉ.',
  ]);
});

it('logs a share sheet that fails to open', async () => {
  const log = jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(Share, 'share').mockRejectedValue(new Error('No share'));
  await openReport();
  await press('Share');
  expect(log).toHaveBeenCalledTimes(1);
});

it('leads from an empty board to the assessments, and has nothing to share', async () => {
  jest.spyOn(services.skills, 'list').mockResolvedValue(measuredOnly());
  await openReport();
  // Five is the two level skills plus the three part skills.
  expect(screen.getAllByText('Not measured yet')).toHaveLength(5);
  expect(screen.queryByRole('button', { name: 'Share' })).toBeNull();
  await press('See your assessments');
  expect(here()).toBe('/assessment/history');
});
