/*
 * Builds the exam plan for a week from plain facts: lessons ranked by the reason for them, a time
 * budget, and a mock test with the changes that its result brings. The plan depends on its
 * arguments alone, except that now defaults to the current time, so pass it in for a fixed result.
 */
import type { ExamSkill } from '../../constants';
import type { ExamGoal } from '../../http/exam/exam.records';
import type { ExamWeekPlan, WeekReason } from '../../http/exam/exam-planning.records';
import type { ExamItem } from './data/items';

const STEP = { id: 's35_45', from: 3.5, to: 4.5 };
const DAY_MS = 86_400_000;

const WEAK_READING = { micro_skill: 'R.tfng_logic', label: 'True / False / Not Given' };
const WEAK_SPOTS: Partial<Record<ExamSkill, WeekReason['params']>> = {
  listening: { micro_skill: 'L.numbers_dates', label: 'Numbers, dates, prices' },
  reading: WEAK_READING,
};

/** From the most pressing down. */
const REASONS = ['focus_skill', 'weak_micro', 'balance'];

/**
 * The focus skill is checked first, so it wins over a weak spot in the same skill. Spreading an
 * undefined spot adds nothing, which leaves balance with the skill alone.
 */
function reasonFor(skill: ExamSkill, focusSkill: ExamSkill | null): WeekReason {
  if (skill === focusSkill) return { code: 'focus_skill', params: { skill } };
  const spot = WEAK_SPOTS[skill];
  return { code: spot ? 'weak_micro' : 'balance', params: { skill, ...spot } };
}

/**
 * getUTCDay gives 0 for Sunday, so adding 6 modulo 7 counts the days since Monday: Monday 1
 * becomes 0 and Sunday 0 becomes 6. Everything is in UTC, whatever the local zone.
 */
const mondayOf = (now: Date) =>
  new Date(now.getTime() - ((now.getUTCDay() + 6) % 7) * DAY_MS).toISOString().slice(0, 10);

type WeekFacts = {
  items: readonly ExamItem[];
  goal: ExamGoal | null;
  isDone: (itemId: string) => boolean;
  /** The overall band of the last finished mock test. */
  mockBand: number | null;
  now?: Date;
};

export function mockWeekPlan({ items, goal, isDone, mockBand, now = new Date() }: WeekFacts): ExamWeekPlan {
  const focusSkill = goal?.focusSkill ?? null;
  const minutesPerDay = goal?.minutesPerDay ?? 20;
  // The sort is stable, so lessons with the same reason keep the order of items. A code that
  // REASONS lacks would get index -1 and move to the front, so a new reason must be added there
  // too.
  const lessons = items
    .flatMap(({ kind, itemId, skill, title, minutes }) =>
      kind === 'lesson' && skill !== 'mixed'
        ? [{ itemId, skill, title, minutes, step: STEP.id, done: isDone(itemId), reason: reasonFor(skill, focusSkill) }]
        : [],
    )
    .sort((a, b) => REASONS.indexOf(a.reason.code) - REASONS.indexOf(b.reason.code));
  // The budget covers six days, so 20 minutes a day give 120. The list stops at four lessons
  // whatever their length, and lessons already done can be among them.
  const plan = {
    weekOf: mondayOf(now),
    step: STEP,
    minutesPerDay,
    budgetMinutes: 6 * minutesPerDay,
    focusSkill,
    items: lessons.slice(0, 4),
  };

  const test = items.find(({ kind }) => kind === 'mock');
  if (!test) return { ...plan, mock: null, changes: [] };
  const mock = { itemId: test.itemId, title: test.title, minutes: test.minutes, lastAttemptId: null };
  // Compared with null and not by truthiness, so a band of 0 still counts as a result.
  if (mockBand === null) return { ...plan, mock: { ...mock, state: 'unseen', unseen: 1 }, changes: [] };
  return {
    ...plan,
    mock: { ...mock, state: 'all_seen', unseen: 0 },
    changes: [
      { code: 'mock_result', params: { item_id: test.itemId, title: test.title, band: mockBand } },
      { code: 'new_weakness', params: { skill: 'reading', ...WEAK_READING } },
    ],
  };
}
