/*
 * Writes characters on the pad with the mouse and with emulated fingers, following the stroke
 * lines of the mock's own handwriting block. Strokes are given in units of a 1024 square and
 * turned into screen positions just before they are drawn. The first journey mixes right, wrong
 * and misplaced strokes and checks how they are counted; the second checks that the pad stays put
 * under a finger on a small screen.
 */
import type { Page } from 'playwright-core';
import { HANDWRITING } from '@/services/mock/path/script/blocks';
import { inView, openBlock } from '../blocks/steps';
import { travel } from '../harness/journey';
import { press } from '../harness/learner';

type Stroke = readonly (readonly [number, number])[];

/**
 * The empty defaults stand in for a character that the mock doesn't have. Its strokes are then
 * undefined, which draw accepts and writes nothing for.
 */
const [NEI = [], HOU = []] = HANDWRITING.chars.map(({ medians }) => medians);
/**
 * Runs from right to left near the lower edge of the pad, to be judged as a wrong stroke.
 */
const ASTRAY: Stroke = [
  [950, 950],
  [100, 950],
];
/**
 * The journeys run in English and in Vietnamese, so the label may be in either.
 */
const padOn = (page: Page) => page.getByRole('img', { name: /^(Writing box|Khung viết)/ });

/** Where a stroke lies on the screen, once the pad stands still and takes the pointer. */
async function onPad(page: Page, stroke: Stroke) {
  await padOn(page).hover();
  // Measured again for each stroke, as the pad may have moved. On a pad 256 pixels wide, x = 512
  // lands 128 + 4 pixels from its left edge.
  const box = await padOn(page).boundingBox();
  if (!box) throw new Error('There is no pad.');
  // A hand is never exactly on the line.
  return stroke.map(([x, y]) => ({ x: box.x + (x / 1024) * box.width + 4, y: box.y + (y / 1024) * box.height - 3 }));
}

async function draw(page: Page, ...strokes: (Stroke | undefined)[]) {
  for (const stroke of strokes) {
    for (const [index, { x, y }] of (await onPad(page, stroke ?? [])).entries()) {
      // The pointer travels to the first point with the button up and presses there. Later points
      // are reached in three steps, so the pad gets positions in between as well.
      await page.mouse.move(x, y, { steps: index === 0 ? 1 : 3 });
      if (index === 0) await page.mouse.down();
    }
    await page.mouse.up();
  }
}

it('writes a character right, wrongly, out of order and with hints', async () => {
  await travel('handwriting', {}, async (journey) => {
    const { page, picture } = journey;
    const see = (text: string) => page.getByText(text).waitFor();
    await openBlock(journey, 'ordinals_1/w0_hw', '你 好');
    await page.getByRole('img', { name: 'The character 你 written stroke by stroke' }).getByText('2').waitFor();
    await picture('1-watch');
    await press(page, 'Next');

    await draw(page, NEI[0], ASTRAY);
    await see('That did not match stroke 2. Try again.');
    // Index 3 is the fourth stroke, drawn while the second is due. It is accepted but counted as
    // out of order, so the next draw leaves it out and goes 2, 3, 5 and onwards.
    await draw(page, NEI[3]);
    await see('Right stroke, but that was stroke 4. Next time write stroke 2 first.');
    await picture('2-trace');
    await draw(page, NEI[1], NEI[2], ...NEI.slice(4));
    await see('1 wrong stroke · 1 stroke out of order');
    await press(page, 'Next');

    // Two misses in a row bring up the number of the first stroke. That help and the Hint button
    // make up the two hints in the summary.
    await draw(page, ASTRAY, ASTRAY);
    await padOn(page).getByText('1').waitFor();
    await draw(page, NEI[0]);
    await press(page, 'Hint');
    await see('Stroke 2 is shown so you can follow it.');
    await picture('3-hint');
    await draw(page, ...NEI.slice(1));
    await see('2 wrong strokes · 2 hints used');
    await press(page, 'Next');

    await see('Character 2/2');
    await press(page, 'Next');
    await draw(page, ...HOU);
    await press(page, 'Next');
    await draw(page, ...HOU);
    await see('No wrong strokes.');
    await press(page, 'See results');
    // The first character had wrong strokes and hints, the second had neither, so one of two
    // passes.
    await see('1/2 characters passed');
    await picture('4-result');
  });
});

it('fits a small phone, where a finger that writes downward scrolls nothing', async () => {
  await travel(
    'handwriting-small',
    { size: { width: 320, height: 568 }, language: 'vi-VN', colorScheme: 'dark' },
    async (journey) => {
      const { page, picture } = journey;
      // Touches go through the DevTools protocol because a mouse drag would not scroll the page,
      // and scrolling is what must not happen here.
      const screen = await page.context().newCDPSession(page);
      await screen.send('Emulation.setTouchEmulationEnabled', { enabled: true, maxTouchPoints: 2 });
      await openBlock(journey, 'ordinals_1/w0_hw', '你 好');
      await press(page, 'Tiếp');
      await page.getByText('Nét 0/7').waitFor();
      await inView(padOn(page));

      for (const stroke of NEI) {
        const points = await onPad(page, stroke);
        const before = await padOn(page).boundingBox();
        for (const [index, point] of points.entries()) {
          await screen.send('Input.dispatchTouchEvent', {
            type: index ? 'touchMove' : 'touchStart',
            touchPoints: [{ ...point, id: 0 }],
          });
        }
        // Another finger brushes the pad meanwhile.
        const corner = { x: (before?.x ?? 0) + 5, y: (before?.y ?? 0) + 5, id: 1 };
        await screen.send('Input.dispatchTouchEvent', {
          type: 'touchStart',
          touchPoints: [{ ...(points.at(-1) ?? corner), id: 0 }, corner],
        });
        await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [corner] });
        // Compared while the writing finger is still down; it lifts in the next step.
        expect(await padOn(page).boundingBox()).toEqual(before);
        await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      }
      await page.getByText('Không sai nét nào.').waitFor();
      await inView(page.getByRole('button', { name: 'Tiếp', exact: true }));
      await picture('1-done');
      await press(page, 'Tiếp');
      await page.getByText('Nét 0/7').waitFor();
      await inView(padOn(page));
      await picture('2-hint');
    },
  );
});
