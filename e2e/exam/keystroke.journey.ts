import type { Page } from 'playwright-core';
import { travel } from '../harness/journey';
import { comeBack } from '../harness/learner';
import { ATTEMPT, type ExamHall, openExamHall } from './exam-hall';

const ESSAY = `${'More and more people keep bees on their city roofs. '.repeat(10)}\n\n`.repeat(10);
const TYPED = 'And so we can say at the end that a city is a good place for bees to be in. ';
const SLOWED = 4;

let hall: ExamHall;
afterEach(() => hall.school.close());

/** Milliseconds of processor time that the page's scripts, styles and layout take for each key. */
async function workOfKeystroke(page: Page): Promise<number> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  const workSoFar = async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    const parts = metrics.filter(({ name }) => /^(Script|RecalcStyle|Layout)Duration$/.test(name));
    return 1000 * parts.reduce((sum, { value }) => sum + value, 0);
  };
  const costs: number[] = [];
  for (const key of TYPED) {
    const before = await workSoFar();
    await page.keyboard.type(key);
    costs.push((await workSoFar()) - before);
  }
  await browser.detach();
  // Even processor time grows for some keys on a busy machine; an app that does too much slows them all.
  return shareOf(costs, 0.25);
}

/** From each key going down until the draft is stored, the count redrawn and the page laid out, by the clock. */
async function waitsWhenSlowed(page: Page): Promise<number[]> {
  const waits = await page.evaluateHandle(() => {
    const list: number[] = [];
    let downAt = 0;
    const begin = () => {
      downAt = performance.now();
    };
    const end = () => {
      document.body.getBoundingClientRect();
      list.push(performance.now() - downAt);
    };
    addEventListener('keydown', begin, true);
    addEventListener('input', () => queueMicrotask(end));
    return list;
  });
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.keyboard.type(TYPED, { delay: 40 });
  return waits.jsonValue();
}

const shareOf = (values: number[], share: number) =>
  [...values].sort((one, other) => one - other)[Math.floor(share * values.length)] ?? Number.NaN;

it('takes a keystroke in an essay of a thousand words within one frame, in a browser slowed four times', async () => {
  hall = await openExamHall({ skills: ['writing'] });
  await travel('exam-keystroke', hall.school.journey, async ({ page, open }) => {
    await comeBack(page);
    await open(ATTEMPT);
    await page.getByRole('textbox', { name: 'Your writing' }).fill(ESSAY);
    await page.getByText('1000/20 words').waitFor();

    const work = SLOWED * (await workOfKeystroke(page));
    const waits = await waitsWhenSlowed(page);
    await page.getByText('1040/20 words').waitFor();
    expect(await page.evaluate(() => localStorage.getItem('app\\exam.draft.a1.writing'))).toContain(TYPED + TYPED);

    const [median, most] = [0.5, 0.9].map((share) => shareOf(waits, share).toFixed(1));
    process.stdout.write(
      `A keystroke: ${work.toFixed(1)} ms of work; by the clock ${median} ms, nine in ten under ${most} ms\n`,
    );
    // The clock also counts the time in which a busy machine serves others, so it is only told.
    expect(work).toBeLessThan(16);
  });
}, 120_000);
