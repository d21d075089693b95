/*
 * Checks the mock exam through its public service, from starting an attempt to the home page,
 * readiness and the week plan. A new service is made before each test, so attempts and goals don't
 * leak and the ids are predictable. The expected bands follow from the fixed answers below and the
 * sample scores, so a change to the sample data shows up here.
 */
import type { Take } from '@/sound/device.types';
import type { ExamGoal } from '../../http/exam/exam.records';
import type { ExamAttempt } from '../../http/exam/exam-attempt.records';
import { ITEMS } from './data/items';
import { TRANSCRIPT } from './data/scores';
import { createMockExam } from './exam';
import { mockWeekPlan } from './week-plan';

const GOAL: ExamGoal = {
  variant: 'academic',
  targetBand: 5,
  floor: null,
  minutesPerDay: 30,
  startMode: 'band',
  declaredBand: 4,
  focusSkill: null,
};
/**
 * Two of three are right: spaces and case are ignored, but the date is the one that the caller
 * takes back. That makes band 4 + 2 × 0.5 = 5.
 */
const HEARD = { 1: ' Marsh ', 2: '12 june', 3: 'b' };
/**
 * Three of three would be 5.5, which is capped at 5 with a range up to 9.
 */
const READ = { 1: 'true', 2: 'not_given', 3: 'true' };
/**
 * The cast lets a test give a length and no recording.
 */
const take = (durationMs: number) => ({ durationMs }) as Take;

let service = createMockExam({ idPrefix: 'att' });
beforeEach(() => {
  // No latency keeps the tests fast, and the fixed prefix allows ids such as "att-2" to be
  // expected.
  service = createMockExam({ idPrefix: 'att', latencyMs: 0 });
});

/**
 * Sits a whole mock. With READ the bands are 5, 5, 4.5 and 4.5, a mean of 4.75 that is reported as
 * 5; with no reading answers reading falls to 4 and the mean to 4.5.
 */
async function sitMock(reading: Record<string, string> = READ) {
  const { id } = await service.startAttempt('', 'mock.01');
  await service.submitAnswers('', id, 'listening', HEARD);
  await service.submitAnswers('', id, 'reading', reading);
  await service.submitWriting('', id, 'writing', 't1', 'A text.');
  await service.gradeSpeaking('', id, 'speaking');
  return service.finish('', id);
}

it('times a mock section by section, and keeps its answers until the end', async () => {
  const timed = ({ sections }: ExamAttempt) => sections.map(({ deadlineAt }) => deadlineAt !== null);
  const started = await service.startAttempt('', 'mock.01');
  expect(timed(started)).toEqual([true, false, false, false]);
  const going = await service.submitAnswers('', started.id, 'listening', HEARD);
  expect(timed(going)).toEqual([true, true, false, false]);
  // The score is known at once, but the review and the spoken lines are held back while the mock
  // is still going on.
  expect(going.sections[0]).toMatchObject({ review: null, parts: [{ lines: null }], score: { raw: 2, band: 5 } });

  const finished = await service.finish('', started.id);
  expect(finished.sections[0]).toMatchObject({ review: [{ correct: true }, { correct: false }, { correct: true }] });
  // Three sections were not handed in, so there is no overall band.
  expect(finished.result?.overall.band).toBeNull();
  const check = await service.startAttempt('', 'diag.01');
  expect(check.sections.map(({ pausable }) => pausable)).toEqual([true, true, true, false]);
});

it('keeps an open attempt with all that was saved of it, until it is started over', async () => {
  const { id } = await service.startAttempt('', 'r.01');
  await service.saveDraft('', id, 'reading', { answers: { 1: 'true' }, activeS: 9, savedAt: 'first' });
  // The second draft has no answers and a smaller activeS. The saved answers must survive it and
  // the time must stay at 9.
  await service.saveDraft('', id, 'reading', { flagged: [2], activeS: 4, savedAt: 'second' });
  expect((await service.startAttempt('', 'r.01')).sections).toMatchObject([
    { activeS: 9, draft: { answers: { 1: 'true' }, flagged: [2], savedAt: 'second' } },
  ]);
  // The restart takes the next number, and the first attempt is gone for good.
  expect((await service.startAttempt('', 'r.01', { restart: true })).id).toBe('att-2');
  await expect(service.attempt('', id)).rejects.toMatchObject({ code: 'not_found' });
});

it('marks errors on the learner’s own letters, and grades one rewrite', async () => {
  const { id } = await service.startAttempt('', 'w.01');
  const rewrite = () => service.rewriteWriting('', id, 'writing', 't1', 'It is up.');
  await expect(rewrite()).rejects.toMatchObject({ params: { reason: 'rewrite_not_ready' } });
  // "İ" becomes two characters in lower case. Searching a lowered copy of the text would place the
  // error at 4 to 23 instead of 3 to 22.
  const graded = await service.submitWriting('', id, 'writing', 't1', 'İ: The Number Increase quickly.');
  const errors = [
    { start: 3, end: 22, wrong: 'The Number Increase' },
    { start: 0, end: 1, fix: 'First, i̇' },
  ];
  expect(graded.sections[0]?.score).toMatchObject({ tasks: [{ errors }] });
  // The gain shows in the rewrite alone: its band is 5 and its grammar goes from 4 to 4.5, while
  // the section keeps 4.5.
  expect((await rewrite()).sections[0]?.score).toMatchObject({
    band: 4.5,
    tasks: [{ rewrite: { band: 5, criteria: { task: 4.5, grammar: 4.5 }, errors: [] } }],
  });
  await expect(rewrite()).rejects.toMatchObject({ params: { reason: 'rewrite_used' } });
});

it('asks follow-up questions while turns are left, and afterwards takes only the retake', async () => {
  const { id } = await service.startAttempt('', 's.02');
  // The default of 1499 ms must count as 1 second.
  const say = (question: string, ms = 1499) => service.uploadSpeaking('', id, 'speaking', question, take(ms));
  expect(await say('q3')).toMatchObject({ seconds: 1, nextQuestion: { id: 'discussion.f2' }, partDone: false });
  expect(await say('discussion.f2')).toMatchObject({ nextQuestion: { id: 'discussion.f3', generated: true } });
  expect(await say('discussion.f3')).toMatchObject({ nextQuestion: null, partDone: true });
  // A second take of the same question adds to the first. The total of 3 seconds shows that times
  // are rounded, since cutting them off would give 2.
  expect(await say('q3', 1500)).toMatchObject({
    transcript: `${TRANSCRIPT} ${TRANSCRIPT}`,
    seconds: 3,
    nextQuestion: { id: 'discussion.f2' },
  });
  await service.gradeSpeaking('', id, 'speaking');
  await expect(say('q3')).rejects.toMatchObject({ code: 'section_closed' });
  // Grading closes the section to ordinary questions, but one with "retake." in front is still
  // accepted.
  expect((await say('retake.q3')).retake).toMatchObject({ before: { band: 4.5 }, after: { band: 5 } });
});

it('shows the declared band until a test has measured one', async () => {
  await service.saveGoal('', GOAL);
  // The lesson is finished without answers. It counts as done, so the next one becomes today's,
  // yet it measures no band.
  await service.finish('', (await service.startAttempt('', 'l.01')).id);
  expect(await service.home('')).toMatchObject({
    bands: { overall: { band: 4, source: 'declared' }, listening: { band: null, samples: 3 } },
    today: { itemId: 'r.01' },
  });
  const { id } = await sitMock();
  expect(await service.home('')).toMatchObject({
    bands: { overall: { band: 5, lo: 5, hi: 9, capped: true, source: 'measured' } },
    mocks: [{ lastAttemptId: id, lastBand: 5 }],
    openAttempt: null,
  });
});

it('judges readiness by the last two mocks', async () => {
  const reasons = async () => (await service.readiness('')).reasons.map(({ code }) => code);
  expect(await reasons()).toEqual(['no_goal']);
  await service.saveGoal('', GOAL);
  // The weak mock comes first so that the third one can push it out of the last two.
  await sitMock({});
  expect(await reasons()).toEqual(['not_enough_mocks', 'overall_below', 'skill_below']);
  await sitMock();
  expect(await reasons()).toEqual(['overall_below', 'skill_below']);
  await sitMock();
  // Latest first, and att-1 no longer counts.
  expect(await service.readiness('')).toMatchObject({
    ready: true,
    mocks: [{ attemptId: 'att-3' }, { attemptId: 'att-2' }],
  });
});

it('lists real scores from the latest down, and refuses an empty one and the 21st', async () => {
  const add = (takenOn: string, overall: number | null = 6) =>
    service.addRealScore('', { variant: 'academic', takenOn, bands: {}, overall });
  for (const day of ['2026-03-01', '2026-05-01', '2026-03-01']) await add(day);
  // Scores of the same day keep the order in which they were added, so real-1 stands before
  // real-3.
  expect((await service.realScores('')).scores.map(({ id }) => id)).toEqual(['real-2', 'real-1', 'real-3']);
  await expect(add('2026-01-01', null)).rejects.toMatchObject({ params: { reason: 'empty_scores' } });
  // Three are there already, so this fills the list up to exactly 20.
  for (let count = 3; count < 20; count += 1) await add('2026-01-01');
  await expect(add('2026-01-01')).rejects.toMatchObject({ params: { reason: 'too_many', max: 20 } });
  await service.removeRealScore('', 'real-2');
  // Removing one makes room again, but its number is not given out a second time, and the refused
  // scores used none.
  expect((await add('2026-01-01'))?.id).toBe('real-21');
});

// The focus skill comes first with its two lessons, and other skills fill the remaining places in
// catalogue order.
it.each([
  [null, 'l.01 r.01 l.02 r.02'],
  ['writing', 'w.02 w.01 l.01 r.01'],
  ['listening', 'l.01 l.02 r.01 r.02'],
] as const)('plans a week with the focus on %s', (focusSkill, lessons) => {
  // Half an hour before midnight on a Sunday in UTC. Clocks further east already show Monday, so
  // this catches a week start taken from local time.
  const now = new Date('2026-10-18T23:30:00Z');
  const plan = mockWeekPlan({ items: ITEMS, goal: { ...GOAL, focusSkill }, isDone: () => false, mockBand: 4.5, now });
  expect(plan.items.map(({ itemId }) => itemId).join(' ')).toBe(lessons);
  // The budget is six times the 30 minutes a day of the goal.
  expect(plan).toMatchObject({ weekOf: '2026-10-12', budgetMinutes: 180, mock: { state: 'all_seen' } });
});
