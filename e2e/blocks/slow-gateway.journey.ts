/*
 * Plays a unit against a gateway that answers late or with errors, and counts what the app sends.
 * Units and blocks arrive after 400 ms, and attempts take longer, so that the learner can press
 * twice, skip or leave in between. Each block gets its answer just before the press that sends it.
 */
import { unitRecordOf } from '@/services/mock/path/sample/course';
import { teensUnit } from '@/services/mock/path/sample/teens-unit';
import { travel } from '../harness/journey';
import { heading, press } from '../harness/learner';
import { openSchool, refusal, type School } from '../harness/school';
import { choose, leaveAndResume, openBlock } from './steps';

let school: School;
beforeEach(async () => {
  school = await openSchool();
});
afterEach(() => school.close());

const BLOCKS = '/v1/path/blocks/num_11_20';
const GRADED = {
  attempt_id: 'a1',
  score: 1,
  passed: true,
  grading: 'machine',
  items: [{ key: 1, correct: true, given: 'B', answer: 'B' }],
};

it('sends each answer once, keeps it through a failure, and stays away once the learner has left', async () => {
  const { answers, requests } = school;
  const inEnglish = (text: string) => text;
  const unit = teensUnit(inEnglish);
  answers['GET /v1/path/units/num_11_20'] = { json: unitRecordOf(inEnglish, unit), delayMs: 400 };
  for (const block of unit.blocks) answers[`GET ${BLOCKS}/${block.id}`] = { json: block, delayMs: 400 };
  // Filters the recorded requests anew on each call, so it counts everything sent up to that
  // moment.
  const sent = (block: string) =>
    requests.filter(({ method, path }) => method === 'POST' && path === `${BLOCKS}/${block}/attempts`);

  await travel('blocks-slow', school.journey, async (journey) => {
    const { page, picture } = journey;
    // The second click of the pair comes while the first is still at work. It must neither send
    // again nor skip a further block.
    const pressTwice = (name: string) => page.getByRole('button', { name, exact: true }).dblclick();
    await openBlock(journey, 'num_11_20/listen', 'At the market');
    await choose(page, 'B. Twelve');
    answers[`POST ${BLOCKS}/listen/attempts`] = { ...refusal(500, 'server_error'), delayMs: 800 };
    await pressTwice('Check');
    await page.getByText('Could not submit. Try again later.').waitFor();
    await picture('1-failed');
    await leaveAndResume(page);
    answers[`POST ${BLOCKS}/listen/attempts`] = { json: GRADED, delayMs: 800 };
    await pressTwice('Check');
    await page.getByText('1 of 1 correct').waitFor();
    // Two double presses make two attempts, not four: the one that failed and the one after the
    // break. Both carry the answer chosen once at the start.
    expect(sent('listen').map(({ json }) => json)).toMatchObject([{ answers: { 1: 'B' } }, { answers: { 1: 'B' } }]);
    await pressTwice('Continue');

    await heading(page, 'A lunch menu');
    await choose(page, 'B. The chicken with rice');
    // Long enough for the block to be skipped before its grade is there.
    answers[`POST ${BLOCKS}/read/attempts`] = { json: GRADED, delayMs: 2500 };
    await press(page, 'Check');
    await pressTwice('Skip this block');
    await heading(page, 'What do you have at home?');
    // The late answer counts, and moves nobody.
    const place = await page.getByText(/^Block 5 of /).textContent();
    // Two blocks are graded by now, so the bar stands at 2 × 100 divided by the number of blocks.
    // With 8 blocks that would be 25.
    const share = Math.round(200 / Number(place?.split(' ').at(-1)));
    await page.locator(`[role=progressbar][aria-valuenow="${share}"]`).waitFor();

    await page.getByRole('textbox').fill('I have twelve books and fifteen pens at home.');
    answers[`POST ${BLOCKS}/write/attempts`] = { ...refusal(503, 'lane_busy'), delayMs: 2500 };
    await pressTwice('Send');
    // The learner leaves before the refusal arrives, so the question on leaving speaks of a sent
    // text, not a saved one.
    await leaveAndResume(page, 'en-US', 'blocks.exit.messageSent');
    expect(await page.getByRole('textbox').inputValue()).toBe('I have twelve books and fifteen pens at home.');
    expect(sent('write')).toHaveLength(1);
  });
});
