/*
 * Checks the functions that turn a plan into steps with titles, subtitles, links and statuses. The
 * tables pin the exact wording for a step, as the subtitle leaves out parts that have nothing to
 * say. The later tests look at the list as a whole: plans in the older form, cards answered but
 * not yet sent, and steps that cannot be opened.
 */
import { i18n } from '@/core/i18n';
import type { TodayPlan, TodayStep } from '@/services/http/home/today.records';
import { TODAY, TODAY_FOUNDATION } from '@/services/mock/home/today';
import { stepHref, stepSubtitle, stepsOf, stepTitle, withCardsLeft } from './today-tab-steps';

const t = i18n.getFixedT('en');
/**
 * The base for many cases below, which spread it and change only the field they are about.
 */
const words = { kind: 'vocab', status: 'current', minutes: 10, setId: null, title: null, words: 12, tier: 2 } as const;
const talk = {
  kind: 'conversation',
  status: 'locked',
  minutes: 8,
  scenarioId: 'cafe_order',
  scaffolded: true,
  vocabSet: null,
  words: 3,
} as const;

// Words of the foundation plan name the way of learning in place of the tier. An unknown scenario
// gets the general text, and 0 words leave out the mention of them. Finished words and reviews
// give their count and no minutes, and a review with a count of 0 says just that it is done.
it.each<[TodayStep, TodayPlan, string]>([
  [words, TODAY, '12 words · Everyday level · 10 min'],
  [{ ...words, tier: 1 }, TODAY, '12 words · 1 level · 10 min'],
  [words, TODAY_FOUNDATION, '12 words · listen, see, say · 10 min'],
  [{ ...words, status: 'done', words: 1 }, TODAY, 'Done · 1 word'],
  [talk, TODAY, 'Order a drink · with suggested replies · use the 3 new words · 8 min'],
  [{ ...talk, scenarioId: 'unheard_of', scaffolded: false, words: 0 }, TODAY, 'Talk with the AI · 8 min'],
  [{ kind: 'lab', status: 'locked', minutes: 2 }, TODAY, 'Unlocks after the conversation · 2 min'],
  [{ kind: 'review', status: 'current', minutes: 1, count: 18 }, TODAY, '18 cards due · 1 min'],
  [{ kind: 'review', status: 'done', minutes: 4, count: 18 }, TODAY, 'Done · 18 cards'],
  [{ kind: 'review', status: 'done', minutes: 4, count: 0 }, TODAY, 'Done'],
])('describes %j', (step, plan, subtitle) => {
  expect(stepSubtitle(t, step, plan)).toBe(subtitle);
});

it('names a tier as the language’s pack does', () => {
  // With these tiers at hand, tier 1 gets a name where the table above, called without them, shows
  // its bare number.
  const tiers = ['V0', 'V1'].map((id) => ({ id, words: 250, cefr: 'A1' }));
  expect(stepSubtitle(t, { ...words, tier: 1 }, TODAY, tiers)).toBe('12 words · Spoken core level · 10 min');
});

it('writes minutes with one decimal, as the language does', () => {
  // The 5.549 minutes become 5.5 in English and 5,5 in Vietnamese, so both the rounding and the
  // decimal sign are checked.
  const step = { kind: 'listening', status: 'current', minutes: 5.549 } as const;
  expect(stepSubtitle(t, step, TODAY)).toBe('Dictation · 5.5 min');
  expect(stepSubtitle(i18n.getFixedT('vi'), step, TODAY)).toBe('Chép chính tả · 5,5 phút');
});

it('lists the lessons of a plan in the older form', () => {
  // Without steps, stepsOf has to build them from the older fields of the plan. The summary comes
  // out with a null link, as there is no screen to open for it.
  const plan = { ...TODAY, steps: undefined };
  expect(stepsOf(plan).map((step) => [stepTitle(t, step), stepSubtitle(t, step, plan), stepHref(step)])).toEqual([
    ['Pronunciation Lab', 'Done · 3 min', '/lab/record'],
    ['Listening', 'Dictation · 3 min', '/listening/dictation'],
    ['Talk with the AI', 'Airport check-in · 6 min', '/conversation'],
    ['Summary', 'Unlocks after the conversation · 2 min', null],
  ]);
});

// With 2 cards left, the review stays current and its count falls from 5 to 2. With 0 left it is
// done but keeps its 5, and the words after it move up from upcoming to current. The plan's own
// count is too high as long as the answers have not been sent.
it.each([
  [2, [{ status: 'current', count: 2 }, { status: 'upcoming' }]],
  [0, [{ status: 'done', count: 5 }, { status: 'current' }]],
])('goes by the %i cards that are left while answers wait on the device', (left, steps) => {
  const review = { kind: 'review', status: 'current', minutes: 1, count: 5 } as const;
  const plan: TodayPlan = { ...TODAY, steps: [review, { ...words, status: 'upcoming' }] };
  // Compares just the fields that are named in the table, so the other fields of a step are not
  // checked here.
  expect(withCardsLeft(plan, left).steps).toMatchObject(steps);
});

// The summary has no link, so as the current step it would hold up the list for good. It is
// counted as done instead, and the turn goes to the next step if that is upcoming; if that one is
// done too, no step is current.
it.each([
  ['upcoming', ['done', 'done', 'current']],
  ['done', ['done', 'done', 'done']],
] as const)('ends a step that nothing can open when its turn comes, before one that is %s', (status, expected) => {
  const summary = { kind: 'summary', status: 'current', minutes: 2, setId: null } as const;
  const plan: TodayPlan = { ...TODAY, steps: [{ ...words, status: 'done' }, summary, { ...words, status }] };
  expect(stepsOf(plan).map((step) => step.status)).toEqual(expected);
});
