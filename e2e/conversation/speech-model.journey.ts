/*
 * Plays the hotel conversation with the speech model switched on: a spoken sentence has to reach
 * the gateway in chunks followed by one commit, and knocking has to send nothing. Both journeys
 * set the config and hold back the greeting before they open the conversation, since neither would
 * affect a scene that has already begun.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { atTheHotel, reply, requestsTo, TURNS } from './partner';

const LIVE = 'POST /v1/conversations/s1/live/turn';
const CONFIG = {
  voice: { auto_listen: true, no_speech_s: 4 },
  conversation: { live_upload: true, live_chunk_ms: 500, live_text: 'during' },
};

/** The receptionist greets only once the model has arrived: a turn that opens before it goes by loudness. */
async function greetAfterTheModel(page: Page) {
  // Not awaited here: the model is expected only after the page is opened, which happens once this
  // function has returned.
  const arrived = page.waitForResponse('**/*.onnx').then((answer) => answer.finished());
  // Playwright tries the newest route first, so this one takes the place of the route that
  // atTheHotel set for the same sound.
  await page.route('**/voice.wav', async (route) => {
    await arrived;
    await route.fulfill({ path: join(__dirname, '..', 'sounds', 'noise.wav') });
  });
}

it('sends a turn in chunks while it is spoken, and shows its text on the way', async () => {
  await atTheHotel('talk-live', { speechModel: true }, async ({ page, open, picture, school }) => {
    school.answers['GET /v1/config'] = { json: { version: '1', config: CONFIG } };
    // The app makes up the turn's id.
    await page.route('**/live/**', (route) =>
      route.continue({
        url: route
          .request()
          .url()
          .replace(/live\/\w+/, 'live/turn'),
      }),
    );
    // Chunks are numbered from 0, and their count depends on the recording. Twenty answers at 500
    // ms each cover ten seconds.
    for (let n = 0; n < 20; n += 1) school.answers[`${LIVE}/chunks/${n}`] = { json: { text: 'Yes, for' } };
    school.answers[`${LIVE}/commit`] = reply(1, 'Yes, for two nights.', 'Here is your key.', { done: true });
    await greetAfterTheModel(page);
    await open('/conversation/hotel');

    await page.getByText(/^Yes, for…?$/).waitFor();
    // No commit yet, so the text above was shown while the turn was still open.
    expect(requestsTo(school, `${LIVE}/commit`)).toHaveLength(0);
    await page.getByText('Yes, for two nights.').waitFor();
    await picture('answered');

    const chunks = school.requests.filter(({ method, path }) => method === 'POST' && path.includes('/chunks/'));
    expect(chunks.length).toBeGreaterThan(3);
    // One commit, naming as many chunks as were sent.
    expect(requestsTo(school, `${LIVE}/commit`)).toMatchObject([{ json: { chunks: chunks.length } }]);
    expect(requestsTo(school, TURNS)).toHaveLength(0);
  });
});

it('takes no knocking for an answer', async () => {
  await atTheHotel('talk-knocking', { speechModel: true, sound: 'knocking.wav' }, async ({ page, open, school }) => {
    school.answers['GET /v1/config'] = { json: { version: '1', config: CONFIG } };
    await greetAfterTheModel(page);
    await open('/conversation/hotel');
    await page.getByRole('button', { name: 'Mic is off. Tap to speak' }).waitFor({ timeout: 30_000 });
    // Means something only after the wait above, when listening has ended.
    expect(school.requests.filter(({ path }) => /\/(live|turns)/.test(path))).toEqual([]);
  });
});
