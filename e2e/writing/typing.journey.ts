/*
 * Types answers in three ways: on the app's own keys, on letter tiles and in ordinary text fields.
 * Most of it runs on the mock's blocks, while the last journey serves a block of its own and
 * checks the attempt that is sent. Wrong answers are given on purpose, so that the result, the
 * redo and the count have something to show.
 */
import type { Page } from 'playwright-core';
import { TYPING } from '@/services/mock/path/script/blocks';
import { inView, leaveAndResume, openBlock } from '../blocks/steps';
import { travel } from '../harness/journey';
import { press } from '../harness/learner';
import { openSchool } from '../harness/school';

async function type(page: Page, keys: string) {
  for (const key of keys) await press(page, key);
}

/** With two thumbs, each of which comes down before the other has lifted. */
async function typeFast(page: Page, keys: string) {
  const screen = await page.context().newCDPSession(page);
  await screen.send('Emulation.setTouchEmulationEnabled', { enabled: true, maxTouchPoints: 2 });
  const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number; id: number }[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints });
  // Holds the finger that is still down. For "nei", n goes down, e joins it, n lifts, i joins e, e
  // lifts, and the touchEnd after the loop lifts i.
  let last: { x: number; y: number; id: number }[] = [];
  for (const [id, key] of [...keys].entries()) {
    const box = await page.getByRole('button', { name: key, exact: true }).boundingBox();
    if (!box) throw new Error(`There is no key "${key}".`);
    // The key's place in the text serves as the touch id, so two fingers that are down together
    // never share one, even on the same key.
    const next = { x: box.x + box.width / 2, y: box.y + box.height / 2, id };
    await touch('touchStart', [...last, next]);
    if (last.length > 0) await touch('touchEnd', last);
    last = [next];
  }
  await touch('touchEnd', []);
}

it('types a reading, picks characters and a phrase on a small phone, and redoes the wrong one', async () => {
  await travel('typing', { size: { width: 320, height: 568 }, language: 'vi-VN' }, async (journey) => {
    const { page, picture } = journey;
    // Without a scroll of the learner's.
    const seeTaskAndKeys = async (task: string) => {
      await inView(page.getByRole('button', { name: 'dấu cách' }));
      await inView(page.getByText(task));
    };
    const keyboardHeight = async () => {
      const line = await page.getByRole('img', { name: /^Đang gõ/ }).boundingBox();
      const space = await page.getByRole('button', { name: 'dấu cách' }).boundingBox();
      // Reaches from the top of the typed line to the bottom of the space key: a line at 300 and a
      // space key at 520 that is 40 high give 260.
      return line && space && space.y + space.height - line.y;
    };
    await openBlock(journey, 'ordinals_1/w0_ty', '你好, 再見');
    await seeTaskAndKeys('Gõ phiên âm của chữ này');
    // Taken before the first key, since the comparison is about what typing does to the layout.
    const before = await keyboardHeight();
    await typeFast(page, 'nei5');
    await page.getByRole('img', { name: 'Đang gõ: nei5' }).waitFor();
    await page.getByText('Âm tiết hợp lệ').waitFor();
    // The keys stay under the finger.
    expect(await keyboardHeight()).toBe(before);
    await picture('1-code');
    // The reading isn't typed again after the return, so going on depends on the answer having
    // been kept.
    await leaveAndResume(page, 'vi-VN');
    await press(page, 'Tiếp');

    await page.getByText('Mục 2/3').waitFor();
    await seeTaskAndKeys('Gõ phiên âm rồi chọn đúng chữ');
    await type(page, 'neihou');
    await picture('2-pick');
    // A wrong character is chosen on purpose. The redo types the same keys and leaves the choice
    // to the space key, which gives the right phrase.
    await press(page, 'Chọn 尼, lựa chọn 3');
    await press(page, 'dấu cách');
    await press(page, 'Tiếp');
    await page.getByText('Mục 3/3').waitFor();
    await type(page, 'zoigin');
    await press(page, 'Chọn 再見, lựa chọn 1');
    await press(page, 'Kiểm tra');
    await page.getByText('Cùng cách đọc nhưng khác chữ').waitFor();
    await picture('3-result');

    await press(page, 'Làm lại mục sai');
    await type(page, 'neihou');
    await press(page, 'dấu cách');
    await press(page, 'Tiếp');
    await press(page, 'Kiểm tra');
    // One item was done again, yet all three count: the other two keep their marks.
    await page.getByText('Đúng 3/3 mục').waitFor();
  });
});

it('arranges tiles, fills gaps and types a whole word', async () => {
  await travel('typing-letters', { colorScheme: 'dark' }, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/w8_ty', 'first');
    for (const letter of 'fis') await press(page, `Add letter ${letter}`);
    await picture('1-tiles');
    // Taking s away leaves "fi", and r, s and t then complete "first".
    await press(page, 'Remove letter s');
    for (const letter of 'rst') await press(page, `Add letter ${letter}`);
    await press(page, 'Next');
    await page.getByPlaceholder('Type the whole word here').fill('first');
    await picture('2-mask');
    await page.keyboard.press('Enter');
    // Two letters are swapped on purpose, which makes this the one wrong item of three.
    await page.getByPlaceholder("Type here with your phone's keyboard").fill('frist');
    await press(page, 'Check');
    await page.getByText('You typed: frist').waitFor();
    await page.getByText('2/3 items right').waitFor();
  });
});

it('types a script on its own keys, and then on the real keyboard that the guide leads to', async () => {
  const school = await openSchool();
  const address = '/v1/path/blocks/ordinals_1/w0_ty';
  // Levels 2 and 4 become items 0 and 1. The first is answered on the three keys given here, the
  // second on the real keyboard.
  school.answers[`GET ${address}`] = {
    json: {
      ...TYPING[0].block,
      title: 'Yes',
      method: { id: 'cyrillic', kind: 'compose', keys: [[...'дан']], setup: 'ime.cyrillic' },
      items: [2, 4].map((level, index) => ({ index, level, word: 'w_da', reading: 'da', meaning: 'yes' })),
    },
  };
  school.answers[`POST ${address}/attempts`] = {
    json: { attempt_id: 'a', score: 1, passed: true, grading: 'machine' },
  };
  // The school is closed in finally, which runs whether the journey passes or fails.
  await travel('typing-real', school.journey, async (journey) => {
    const { page, picture } = journey;
    await openBlock(journey, 'ordinals_1/w0_ty', 'Yes');
    await type(page, 'да');
    await press(page, 'Next');
    await press(page, 'No keyboard yet? See how to install it');
    await page.getByRole('tab', { name: 'iPhone' }).click();
    await picture('1-guide');
    await press(page, 'I installed it: try it');
    // The keyboard types into whatever has the focus, so the field must have it first.
    await page.locator('input:focus').waitFor();
    await page.keyboard.type('да');
    await page.getByText('This keyboard is set up on your phone.').waitFor();
    await picture('2-installed');
    await press(page, 'Check');
    await page.getByText('0/0 items right').waitFor();
    // An array in toMatchObject must have the same length, so exactly two items may be sent.
    // Fields that aren't named here are ignored.
    expect(school.requests.find(({ path }) => path.endsWith('/attempts'))?.json).toMatchObject({
      items: [
        { picked: 'да', code: null, tone_ok: null },
        { final: 'да', skipped: false },
      ],
    });
  }).finally(() => school.close());
});
