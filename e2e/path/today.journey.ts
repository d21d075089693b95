/*
 * Plays a whole day of the path against a gateway that remembers what was handed in. The list
 * handedIn is the shared state: an attempt adds its block, and the next request for today builds
 * the day from the list, so the page moves on only when it asks again. Two blocks make the day,
 * one as the lesson and one as practice, and then comes the summary.
 */
import { overviewOf, skillMapOf, todayOf, unitRecordOf } from '../../src/services/mock/path/sample/course';
import { teensUnit } from '../../src/services/mock/path/sample/teens-unit';
import { choose } from '../blocks/steps';
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { comeBackToPath } from '../harness/path-preview';
import { openSchool } from '../harness/school';

/**
 * The sample builders take a function for their texts; this one hands each text back as it is.
 */
const inEnglish = (text: string) => text;
const teens = teensUnit(inEnglish);
/**
 * The lesson is cut down to its reading block, so that the quiz can stand as a practice step of
 * its own.
 */
const lesson = { ...teens, blocks: teens.blocks.filter(({ id }) => id === 'read') };
const quiz = teens.blocks.find(({ id }) => id === 'quiz');

/**
 * The texts looked for at the end come from here: blocks_done 2 gives "You did 2 parts", and the
 * change from learning to solid gives the line on reading.
 */
const SUMMARY = {
  minutes_by_skill: { reading: 4 },
  blocks_done: 2,
  micro_skills_changed: [{ id: 'R', title: 'Reading short texts', from: 'learning', to: 'solid' }],
  next: { unit: { id: 'tens', title: 'Tens' }, reason: { code: 'next_in_path' } },
};

/** A short day from a gateway that counts what is handed in, and leaves the wrap-up to the app. */
function dayAfter(handedIn: string[]) {
  // The second step of the sample day serves as the pattern for both steps; only id, blocks and
  // state differ.
  const day = todayOf(inEnglish, lesson);
  const [, unitStep] = day.steps;
  const step = (id: string, block: string) => ({
    ...unitStep,
    id,
    blocks: [block],
    state: handedIn.includes(block) ? 'done' : 'todo',
  });
  // With "read" handed in, done_minutes is 10, the first step is done and the summary is still
  // null. The count is of attempts, so the journey hands in each block once.
  return {
    ...day,
    done_minutes: 10 * handedIn.length,
    steps: [step('unit', 'read'), step('practice', 'quiz')],
    summary: handedIn.length === 2 ? SUMMARY : null,
  };
}

it('takes today’s session from its first step to its summary', async () => {
  const handedIn: string[] = [];
  // This is asked only for what the answers table lacks, so today's path must stay out of that
  // table to be worked out afresh each time.
  const school = await openSchool(({ path }) => {
    if (path === '/v1/path/today') return { json: dayAfter(handedIn) };
    // A path that ends in "read/attempts" gives "read"; a path without that ending gets a 404.
    const block = /(\w+)\/attempts$/.exec(path)?.[1];
    if (!block) return { status: 404 };
    handedIn.push(block);
    return { json: { attempt_id: block, score: 1, passed: true, grading: 'machine' } };
  });
  Object.assign(school.answers, {
    'GET /v1/config': { json: { version: '1', config: { path: { access: 'all' } } } },
    'GET /v1/path/access': { json: { enabled: true } },
    'GET /v1/path': { json: overviewOf(inEnglish, lesson, { id: 'tens', title: 'Tens', blocks: [] }) },
    'GET /v1/skills/map': { json: skillMapOf(inEnglish) },
    'GET /v1/path/units/num_11_20': { json: unitRecordOf(inEnglish, lesson) },
    'GET /v1/path/blocks/num_11_20/read': { json: lesson.blocks[0] },
    'GET /v1/path/blocks/num_11_20/quiz': { json: quiz },
  });

  await travel('today-session', { ...school.journey, colorScheme: 'dark' }, async ({ page, open, picture }) => {
    const tap = (name: RegExp) => page.getByRole('button', { name }).click();
    await comeBackToPath(page);
    await open('/path/today');
    await page.getByText('Reading', { exact: true }).waitFor();
    await picture('1-start');
    await press(page, 'Continue: Lesson: Numbers 11 to 20');
    await press(page, 'Start: A lunch menu');
    await choose(page, 'A. The soup');
    await press(page, 'Check');
    await press(page, 'Continue');
    await heading(page, 'Numbers 11 to 20 done');
    await picture('2-lesson-done');
    // The browser's back leaves the result, and the app's own button then leaves the lesson.
    await page.goBack();
    await press(page, 'Back');

    await page.getByText('10 minutes left').waitFor();
    await press(page, 'Continue: Extra practice');
    await page.getByRole('radio').first().click();
    await press(page, 'Check');
    await press(page, 'Continue');
    await page.getByRole('button', { name: 'Back to path' }).last().click();

    await tap(/Session summary$/);
    await page.getByText('You did 2 parts and reviewed 0 word cards.').waitFor();
    await page.getByText('Reading short texts: Learning → Solid').waitFor();
    await picture('3-summary');
  }).finally(school.close);
});
