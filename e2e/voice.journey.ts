/*
 * Plays a learner at the microphone in a browser: every journey names a sound file and checks what
 * the app makes of it. On the developers' audio screen the take is read as JSON from the page, and
 * its URI then leads to the bytes of the file. On the lab's screen prepared gateway answers steer
 * the app, and the recorded requests show what it uploaded. Those answers must be in place before
 * the screen opens.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import guide from '@/core/i18n/en/guide.json';
import { travel } from './harness/journey';
import { comeBack, holdToSpeak, press, soundIn } from './harness/learner';
import { lessons, openSchool } from './harness/school';

/**
 * The fields come straight from JSON.parse with no check of their shape, so a renamed one turns up
 * as undefined in the expectations.
 */
type ShownTake = { uri: string; durationMs: number; summary: Record<string, number>; verdict: string };

/**
 * The pattern fits a time such as "2.5s". It allows a single digit before the point, so "10.0s"
 * would not match.
 */
const hold = (page: Page, ms: number) => holdToSpeak(page, 'Hold to record', /^\d+\.\ds$/, ms);

/** The take as the developers' audio screen shows it. */
const shownTake = async (page: Page): Promise<ShownTake> => JSON.parse(await page.getByText('"verdict"').innerText());

/** The file of a take, which the page keeps in its memory. */
async function readTake(page: Page, { uri }: ShownTake): Promise<Buffer> {
  // A blob address can be fetched only from where it was made, so the fetch runs inside the page.
  // The bytes cross over as a plain array of numbers, which evaluate can serialise.
  const bytes = await page.evaluate(
    (name) =>
      fetch(`blob:${location.origin}/${name}`)
        .then((file) => file.arrayBuffer())
        .then((content) => Array.from(new Uint8Array(content))),
    uri,
  );
  return Buffer.from(bytes);
}

it('records a take for as long as the button is held, and plays it', async () => {
  await travel('hold-to-record', { sound: 'sentence.wav' }, async ({ page, open, picture }) => {
    await open('/dev/audio');
    await page.getByText('none', { exact: true }).waitFor();
    const heldMs = await hold(page, 2500);
    const take = await shownTake(page);
    await picture('take');
    // One second of a quiet room, then somebody speaks.
    expect(take.verdict).toBe('ok');
    expect(Math.abs(take.durationMs - heldMs)).toBeLessThan(1000);
    // A window covers 100 ms: a take of 2500 ms must report 25 of them.
    expect(take.summary.windows).toBe(take.durationMs / 100);
    // With a precision of -1 the difference may be anything under 5, so the noise has to lie
    // between -79 and -69 and the speech between -25 and -15.
    expect(take.summary.noiseDb).toBeCloseTo(-74, -1);
    expect(take.summary.speechDb).toBeCloseTo(-20, -1);

    const wav = await readTake(page, take);
    // 16,000 samples a second at two bytes each make 32 bytes per millisecond. A take of 2500 ms
    // has 80,000 bytes of sound, and its file 80,044 with the header.
    const dataBytes = take.durationMs * 32;
    expect(wav.length).toBe(44 + dataBytes);
    expect([wav.toString('latin1', 0, 4), wav.toString('latin1', 8, 16), wav.toString('latin1', 36, 40)]).toEqual([
      'RIFF',
      'WAVEfmt ',
      'data',
    ]);
    // The sizes, then format, channels, rate, bytes per second, frame size and bits.
    expect([wav.readUInt32LE(4), wav.readUInt32LE(16), wav.readUInt32LE(40)]).toEqual([36 + dataBytes, 16, dataBytes]);
    expect([20, 22, 32, 34].map((at) => wav.readUInt16LE(at))).toEqual([1, 1, 2, 16]);
    expect([24, 28].map((at) => wav.readUInt32LE(at))).toEqual([16_000, 32_000]);

    await page.getByRole('button', { name: 'Play my recording' }).click();
    const startedAt = Date.now();
    await page.getByText('played recording').waitFor();
    expect(Date.now() - startedAt).toBeGreaterThan(2000);

    // The delay keeps the button down for 700 ms, which is refused as too short. The earlier take
    // has to stay on the screen unchanged.
    await page.getByRole('button', { name: 'Hold to record' }).click({ delay: 700 });
    await page.getByText('too short').waitFor();
    expect(await shownTake(page)).toEqual(take);

    await page.getByRole('button', { name: 'Read inputs' }).click();
    const inputs = JSON.parse(await page.getByText('"loudEnough"').innerText());
    expect(inputs).toMatchObject({ noise: 0, loudEnough: true, bluetooth: false, micName: expect.any(String) });
  });
});

it.each([
  ['silence.wav', 'tooQuiet'],
  ['noise.wav', 'tooNoisy'],
])('judges %s as %s', async (sound, verdict) => {
  await travel(`take-${verdict}`, { sound }, async ({ page, open }) => {
    await open('/dev/audio');
    await hold(page, 1300);
    expect((await shownTake(page)).verdict).toBe(verdict);
  });
});

it('lets the guide, a sample and the microphone take turns, and ends the answer by itself', async () => {
  const school = await openSchool();
  const recording = (name: string) => `http://gateway.test/${name}.wav`;
  Object.assign(school.answers, {
    'GET /v1/config': { json: { version: '1', config: { voice: { auto_listen: true } } } },
    'GET /v1/guide/audio': {
      json: { locale: 'en', voice: null, items: { labRecord: { text: guide.labRecord, url: recording('guide') } } },
    },
    'GET /v1/content': lessons({ id: 's1', text: 'The gate.', sample_url: recording('sample') }),
  });
  try {
    await travel('hands-free', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open }) => {
      await comeBack(page);
      // Init scripts run before the page's own, so this has to be registered before the screen is
      // opened.
      await page.addInitScript(() => localStorage.removeItem('app\\guide.voice'));
      const begun: { url: string; at: number }[] = [];
      let letGuideBegin = () => {};
      const sampleAsked = new Promise<void>((resolve) => {
        letGuideBegin = resolve;
      });
      // Recordings are held back until the sample has been asked for, so both are wanted at once
      // and have to queue. The promise then stays resolved, and later requests pass without
      // waiting.
      await page.route('**/*.wav', async (route) => {
        await sampleAsked;
        begun.push({ url: route.request().url(), at: Date.now() });
        return route.fulfill({ path: join(__dirname, 'sounds', 'noise.wav') });
      });
      await open('/lab/record');
      await page.getByRole('button', { name: 'Reading the instructions. Tap to skip.' }).waitFor();
      // With the keyboard, since a tap would cut the guide short.
      await page.getByRole('button', { name: 'Hear sample' }).press('Enter');
      letGuideBegin();
      await page.getByRole('button', { name: 'Speak now' }).waitFor();
      begun.push({ url: 'microphone', at: Date.now() });
      expect(begun.map(({ url }) => url)).toEqual([recording('guide'), recording('sample'), 'microphone']);
      // Each recording lasts for a second.
      for (const [index, { at }] of begun.slice(1).entries()) {
        // The slice starts its index at 0 again, so begun[index] is the entry just before this
        // one: the sample is measured against the guide, the microphone against the sample.
        expect(at - (begun[index]?.at ?? 0)).toBeGreaterThan(1000);
      }

      // The wait is set up before the button changes, or a quick answer could slip by unseen.
      // Nothing is pressed from here on.
      const answered = page.waitForResponse('**/v1/lab/assessments');
      await page.getByRole('button', { name: 'Listening…' }).waitFor();
      await page.getByRole('button', { name: 'Sending soon…' }).waitFor();
      await answered;
    });
    const upload = school.requests.find(({ path }) => path === '/v1/lab/assessments');
    expect(upload?.form).not.toHaveProperty('speech_start_ms');
    // Of the second before the speech and the silence after it, only a little is left.
    const { from, to, length } = soundIn(upload?.files?.audio?.bytes ?? Buffer.alloc(0));
    expect(to - from).toBeGreaterThan(1800);
    // The larger of the two margins counts. With sound from 300 to 2400 in a length of 3000 they
    // are 300 and 600, so both pass.
    expect(Math.max(from, length - to)).toBeLessThan(850);
  } finally {
    await school.close();
  }
});

it('opens no microphone under the maintenance notice, and listens once it has gone', async () => {
  const school = await openSchool();
  const configure = (maintenance: boolean) => {
    const config = { voice: { auto_listen: true }, flags: { maintenance } };
    school.answers['GET /v1/config'] = { json: { version: '1', config } };
  };
  configure(true);
  school.answers['GET /v1/content'] = lessons({ id: 's1', text: 'The gate.' });
  try {
    await travel('under-notice', { ...school.journey, sound: 'sentence.wav' }, async ({ page, open, picture }) => {
      await comeBack(page);
      await open('/lab/record');
      await page.getByText('Getting ready…').waitFor({ state: 'attached' });
      // Longer than the learner's sentence and the silence that would end it.
      await page.waitForTimeout(6000);
      expect(await page.getByText('Getting ready…').count()).toBe(1);
      expect(school.requests.map(({ path }) => path)).not.toContain('/v1/lab/assessments');
      // The notice has to be lifted before the retry, which would otherwise be told of maintenance
      // again.
      configure(false);
      await press(page, 'Try again');
      await page.getByRole('button', { name: 'Speak now' }).waitFor();
      await picture('speak-now');
    });
  } finally {
    await school.close();
  }
});
