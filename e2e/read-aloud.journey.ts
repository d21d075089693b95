/*
 * Records sentences in the lab and checks what the learner is told about each take. The first test
 * answers the uploads with a fixed assessment from its own school, then reads the kept requests to
 * see what was sent for grading. The other two run without such a school: one plays silence to get
 * the advice, the other grades a typed sentence in a Vietnamese interface.
 */
import type { Page } from 'playwright-core';
import { travel } from './harness/journey';
import { comeBack, heading, holdToSpeak, press, soundIn } from './harness/learner';
import { lessons, openSchool } from './harness/school';

const readAloud = (page: Page) => holdToSpeak(page, 'Hold to speak', 'Release when you finish', 3000);

/**
 * A score under 50 adds a substitution: the(92) gives a plain phoneme, while the(30) gives one
 * with an error that was said as D. So one assessment can hold the same word once right and once
 * wrong.
 */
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

it('grades what the learner really said, sentence by sentence, and goes on to dictation', async () => {
  const school = await openSchool();
  school.answers['GET /v1/content'] = lessons(
    { id: 's1', text: 'The gate by the door.' },
    { id: 's2', text: 'The door by the gate.' },
  );
  school.answers['POST /v1/lab/assessments'] = { json: ASSESSMENT };
  try {
    await travel('read-aloud', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
      await comeBack(page);
      await open('/lab/record');
      await readAloud(page);
      await heading(page, 'Result for this sentence');
      await picture('1-result');
      // "the" occurs twice in the result, and a click needs exactly one match, so the verdict in
      // the label has to tell the two apart.
      const word = page.getByRole('button', { name: /^Word the, A listener could misunderstand/ });
      await word.click();
      await page.getByText('You said /d/', { exact: true }).waitFor();
      await picture('2-word');
      // The button that leaves the lab, and gives the result up, stands in the same place of the screen below.
      await page.getByRole('button', { name: 'Back to the result' }).dblclick();
      // Works only if the double click above ended on the result, with the lab still open.
      await word.click();
      await page.getByText('You said /d/', { exact: true }).waitFor();
      await press(page, 'Back to the result');
      await press(page, 'Next sentence');
      await page.getByText('The door by the gate.').waitFor();
      await readAloud(page);
      await press(page, 'Next sentence');
      await page.waitForURL('**/listening/dictation');
    });
    const takes = school.requests.filter(({ path }) => path === '/v1/lab/assessments');
    // The order matters as well: s1 has to be uploaded before s2, and each just once.
    expect(takes.map(({ form }) => form?.sentence_id)).toEqual(['s1', 's2']);
    for (const { form, files } of takes) {
      // Form values are turned into numbers first; a missing speech_db becomes NaN, which fails
      // the comparison.
      expect(Number(form?.speech_db)).toBeGreaterThan(Number(form?.noise_db));
      expect(files?.audio).toMatchObject({ fileName: 'take.wav', type: 'audio/wav' });
      const wav = files?.audio?.bytes ?? Buffer.alloc(0);
      // A WAV file starts with "RIFF" and holds its sample rate in the four bytes from 24 on, low
      // byte first, here 16,000 Hz.
      expect([wav.toString('latin1', 0, 4), wav.readUInt32LE(24)]).toEqual(['RIFF', 16_000]);
      // A well-formed file could still be silent, so the span that soundIn reports has to be
      // longer than 1500.
      const { from, to } = soundIn(wav);
      expect(to - from).toBeGreaterThan(1500);
    }
  } finally {
    // Runs after a failed step as well, so the school isn't left open.
    await school.close();
  }
});

it('says what to do about a take that is too quiet', async () => {
  await travel('too-quiet', { sound: 'silence.wav' }, async ({ page, open, picture }) => {
    await comeBack(page);
    await open('/lab/record');
    await readAloud(page);
    await page.getByText(/^Your voice was too quiet/).waitFor();
    await page.getByText('Background noise').waitFor();
    await picture('advice');
    await press(page, 'Record again');
    await page.getByText('Sentence 2/6').waitFor();
    // A second quiet take must not move on by itself: from 2/6, the skip leads to 3/6.
    await readAloud(page);
    await press(page, 'Skip this sentence');
    await page.getByText('Sentence 3/6').waitFor();
  });
});

it('grades a sentence of the learner’s own, in Vietnamese and in the dark', async () => {
  // "as const" keeps "dark" a literal type; otherwise it would widen to string.
  const look = { language: 'vi-VN', colorScheme: 'dark', sound: 'sentence.wav' } as const;
  await travel('own-sentence', look, async ({ page, open, picture }) => {
    // The labels are Vietnamese here, so readAloud, which looks for the English ones, can't serve.
    const speak = () => holdToSpeak(page, 'Giữ để nói', 'Nói xong thì thả tay', 2500);
    await comeBack(page);
    await open('/lab/own-sentence');
    await page.getByRole('textbox', { name: 'Câu muốn luyện' }).fill('Where is   the information desk?');
    await press(page, 'Nghe mẫu rồi nói');
    await speak();
    await heading(page, 'Kết quả của câu này');
    await picture('result');
    await page.getByRole('button', { name: /^Từ information/ }).click();
    await press(page, 'Đọc lại cả câu');
    await speak();
    await press(page, 'Câu khác');
    // The sentence is now offered as a button, so it can be chosen without typing it again.
    await page.getByRole('button', { name: 'Where is the information desk?' }).waitFor();
  });
});
