import type { Page } from 'playwright-core';
import { travel } from './harness/journey';
import { openSchool } from './harness/school';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Straight to a screen of the app, as a learner who has been here before and doesn't need the guide any more. */
const comeBack = (page: Page) =>
  page.addInitScript(() => {
    localStorage.setItem('mmkv.default\\onboarded', 'true');
    localStorage.setItem('mmkv.default\\guide.voice', 'false');
  });

async function readAloud(page: Page) {
  const button = page.getByRole('button', { name: 'Hold to speak' });
  await button.hover();
  await page.mouse.down();
  await page.waitForTimeout(3500);
  await page.mouse.up();
}

/** The loudest sample of a 16-bit WAV file, from 0 to 1. */
function peakOf(wav: Buffer): number {
  let peak = 0;
  for (let at = 44; at + 1 < wav.length; at += 2) peak = Math.max(peak, Math.abs(wav.readInt16LE(at)));
  return peak / 0x8000;
}

const the = (score: number) => ({
  word: 'the',
  accuracy: score,
  phonemes: [{ p: 'DH', score, ...(score < 50 && { error: 'substitution', said: 'D' }) }],
});
const ASSESSMENT = {
  assessment_id: 'a1',
  pronounce: {
    engine_version: '1',
    unavailable: ['prosody'],
    sentence: { accuracy: 71 },
    words: [the(92), { word: 'gate', accuracy: 90 }, { word: 'by', accuracy: 90 }, the(30)],
  },
};
const CONTENT = {
  version: '1',
  placement: { sentences: [] },
  lab: {
    sentences: [
      { id: 's1', text: 'The gate by the door.' },
      { id: 's2', text: 'The door by the gate.' },
    ],
  },
  listening: { items: [] },
  pairs: { items: [] },
};

it('grades what the learner really said, sentence by sentence, and goes on to dictation', async () => {
  const school = await openSchool();
  school.answers['GET /v1/content'] = { json: CONTENT };
  school.answers['POST /v1/lab/assessments'] = { json: ASSESSMENT };
  try {
    await travel('read-aloud', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
      await comeBack(page);
      await open('/lab/record');
      await readAloud(page);
      await page.getByRole('heading', { name: 'Result for this sentence' }).waitFor();
      await picture('1-result');
      await page.getByRole('button', { name: /^Word the, A listener could misunderstand/ }).click();
      await page.getByText('You said /d/', { exact: true }).waitFor();
      await picture('2-word');
      await press(page, 'Back to the result');
      await press(page, 'Next sentence');
      await page.getByText('The door by the gate.').waitFor();
      await readAloud(page);
      await press(page, 'Next sentence');
      await page.waitForURL('**/listening/dictation');
    });
    const takes = school.requests.filter(({ path }) => path === '/v1/lab/assessments');
    expect(takes.map(({ form }) => form?.sentence_id)).toEqual(['s1', 's2']);
    for (const { form, files } of takes) {
      expect(Number(form?.speech_db)).toBeGreaterThan(Number(form?.noise_db));
      const wav = files?.audio?.bytes ?? Buffer.alloc(0);
      expect([wav.toString('latin1', 0, 4), wav.readUInt32LE(24)]).toEqual(['RIFF', 16_000]);
      expect(wav.length).toBeGreaterThan(2 * 16_000 * 2);
      expect(peakOf(wav)).toBeGreaterThan(0.05);
    }
  } finally {
    await school.close();
  }
});

it('says what to do about a take that is too quiet', async () => {
  await travel('too-quiet', { sound: 'silence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/lab/record');
    await readAloud(page);
    await page.getByText(/^Your voice was too quiet/).waitFor();
    await picture('advice');
    await press(page, 'Record again');
    await page.getByText('Sentence 2/6').waitFor();
    await readAloud(page);
    await press(page, 'Skip this sentence');
    await page.getByText('Sentence 3/6').waitFor();
  });
});

it('grades a sentence of the learner’s own, in Vietnamese and in the dark', async () => {
  const look = { language: 'vi-VN', colorScheme: 'dark', sound: 'sentence.wav' } as const;
  await travel('own-sentence', look, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/lab/own-sentence');
    await page.getByRole('textbox', { name: 'Câu muốn luyện' }).fill('Where is   the information desk?');
    await press(page, 'Nghe mẫu rồi nói');
    const button = page.getByRole('button', { name: 'Giữ để nói' });
    await button.hover();
    await page.mouse.down();
    await page.waitForTimeout(3000);
    await page.mouse.up();
    await page.getByRole('heading', { name: 'Kết quả của câu này' }).waitFor();
    await picture('result');
    await press(page, 'Câu khác');
    await page.getByRole('button', { name: 'Where is the information desk?' }).waitFor();
  });
});
