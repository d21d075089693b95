/*
 * Runs the sample placement service through its public operations with no delay. One test follows
 * a learner from the first result through an applied retake and a skip; the others walk whole
 * series with four skills and check the order of questions and the levels given.
 */
import { KEYS, storage } from '@/core/storage';
import { createMockPlacement } from '.';
import { MOCK_READING } from './data';

/**
 * Both settings are written each time, because storage outlives a single test and the service
 * reads it while running.
 */
function sampleFor(selfReport: number, hasFourSkills = false) {
  storage.set(KEYS.selfReport, selfReport);
  storage.set(KEYS.pathEnabled, hasFourSkills);
  return createMockPlacement({ latencyMs: 0 });
}

async function readAll(placement: ReturnType<typeof sampleFor>, isRight: boolean) {
  const asked: string[] = [];
  let item = (await placement.formFour()).path?.reading.item;
  while (item) {
    const { id } = item;
    asked.push(id.replace('rd_mock_', ''));
    const answer = MOCK_READING.find((known) => known.id === id)?.answer ?? '';
    // Option ids are capitals, so the lower-case letter is always wrong.
    item = (await placement.answerReading(id, isRight ? answer : answer.toLowerCase())).item;
  }
  return asked.join(' ');
}

it('places a learner once, and higher with every retake, which waits to be applied', async () => {
  const placement = sampleFor(0);
  // Self-report 0 is tested at level 1; the skipped run among the four isn't an attempt.
  expect(await placement.form()).toMatchObject({ testLevel: 1, attempt: 3 });
  const first = await placement.outcome();
  expect(first).toMatchObject({ runId: 'mock-run-5', track: 'foundation', applied: true });
  // toBe asks for the identical object, which shows that no second run was graded.
  expect(await placement.outcome()).toBe(first);

  // One answer of any kind is enough to start a retake.
  await placement.submitPick('lp1', 'house');
  const retake = await placement.outcome();
  expect(retake).toMatchObject({ runId: 'mock-run-6', change: 'higher', applied: false, previous: { vocabEst: 180 } });
  expect((await placement.form()).testLevel).toBe(1);
  expect(await placement.apply(retake.runId)).toEqual({ ...retake, applied: true });
  await placement.skip('later');
  // Three earlier attempts and these two make five; the skip adds none.
  expect(await placement.form()).toMatchObject({ testLevel: 3, attempt: 5 });
  expect((await placement.runs())[0]).toMatchObject({ id: 'mock-skip-7', level: 0 });
  expect(await placement.formFour()).toMatchObject({ path: null });
});

// From level 2, right answers climb a2, b1, b2; with nothing harder left, the nearest remaining
// follow: b1b, a2b, a1. Wrong answers from level 1 sink to p1 and p2, then have to take
// easier-first what is left above.
it.each([
  [2, true, 'a2 b1 b2 b1b a2b a1', 'B2', 'core'],
  [1, false, 'a1 p1 p2 a1b a2 a2b', 'Pre-A1', 'foundation'],
])('adapts the reading to level %i and right answers: %s', async (level, isRight, asked, reading, stage) => {
  const placement = sampleFor(level, true);
  expect(await readAll(placement, isRight)).toBe(asked);
  // After six answers no question is current, so even a right choice is refused.
  await expect(placement.answerReading('rd_mock_a1', 'C')).rejects.toMatchObject({ code: 'not_found' });
  // Reading alone doesn't complete the series; the writing must be handed in or skipped.
  await expect(placement.outcomeFour()).rejects.toMatchObject({ code: 'not_found' });
  // null skips the writing, which still counts as done.
  await placement.submitWriting('', null);
  const { four } = await placement.outcomeFour();
  expect(four).toMatchObject({
    stage,
    cefr: { reading, writing: 'Pre-A1' },
    writingGraded: 'skipped',
    priorities: ['L.numbers', 'R.short_texts', 'W.simple_sentences'],
  });
  expect((await placement.outcomeFour()).four).toBe(four);
});

// 3, 15 and 40 are the first counts of their levels, and 2 is the last below them.
it.each([
  [2, 'Pre-A1'],
  [3, 'A1'],
  [15, 'A2'],
  [40, 'B1'],
])('takes a text of %i words for %s', async (words, level) => {
  const placement = sampleFor(2, true);
  await readAll(placement, true);
  // The spare spaces and line breaks check that only words are counted.
  await placement.submitWriting('', '  word\n'.repeat(words));
  expect((await placement.outcomeFour()).four?.cefr.writing).toBe(level);
});
