/*
 * Holds spoken conversations at a hotel desk in which the app listens, sends each turn and plays
 * the reply without a press between turns. The gateway's answers are written out per test, either
 * as one answer that stands until it is replaced or as a list used up turn by turn. The other
 * tests break something: the connection, the microphone, the voice or the learner's language. They
 * check what the screen says and which recordings were sent.
 */
import { heading, press, soundIn } from '../harness/learner';
import { refusal } from '../harness/school';
import { textsIn } from '../harness/texts';
import { atTheHotel, reply, requestsTo, spoilMicrophone, TURNS } from './partner';

/**
 * Merged into the reply that ends the talk, so that no further turn is awaited.
 */
const LAST = { done: true };

it('talks three turns without a touch, and ends in the summary', async () => {
  await atTheHotel('talk-hands-free', {}, async ({ page, open, picture, school }) => {
    // Used up from the front, one per read of the answer, so the order is that of the talk. A
    // fourth turn would find `undefined`.
    const replies = [
      reply(1, 'Yes, for two nights.', 'Lovely. A single or a double room?'),
      reply(2, 'A double room, please.', 'Would you like breakfast?', { words_hit: ['w_room'] }),
      reply(3, 'Yes, please.', 'Here is your key. Enjoy your stay!', LAST),
    ];
    // Each turn takes the next reply, however soon it comes.
    Object.defineProperty(school.answers, TURNS, { get: () => replies.shift() });
    await open('/conversation/hotel');
    await page.getByText('No need to tap.').waitFor();
    // The word is marked by the second reply, after two turns have been spoken and played at their
    // real pace. That can outlast Playwright's usual 30 seconds.
    await page.getByRole('img', { name: 'room, used' }).waitFor({ timeout: 40_000 });
    await picture('1-talking');
    await press(page, 'See summary');
    await heading(page, 'You just spoke English for 1 minute 5 seconds');

    const turns = requestsTo(school, TURNS);
    expect(turns).toHaveLength(3);
    // Each turn must carry a good stretch of sound. A recording cut off at its start would be too
    // short.
    for (const { files } of turns) {
      const { from, to } = soundIn(files?.audio?.bytes ?? Buffer.alloc(0));
      expect(to - from).toBeGreaterThan(1500);
    }
    const timings = () => requestsTo(school, 'POST /v1/diagnostics/timing').map(({ json }) => json);
    // Each report is matched with its turn by the request id, in order. Just the first two are
    // compared, and both replies must have been played in the partner's own voice.
    expect(timings().slice(0, 2)).toMatchObject(
      turns.slice(0, 2).map(({ headers }) => ({ request_id: headers['x-request-id'], play: 'ai' })),
    );
  });
});

it('keeps a turn that fails, and sends it again under the same id when its answer was lost', async () => {
  await atTheHotel('talk-retry', {}, async ({ page, open, picture, school }) => {
    school.answers[TURNS] = { drop: true };
    await open('/conversation/hotel');
    await page.getByText('Could not send this turn.').waitFor();
    await picture('failed-turn');

    school.answers[TURNS] = refusal(503, 'lane_busy');
    // The wait starts together with the press, so the refusal can't slip by. It must have arrived
    // before the answer is changed, or this attempt might already succeed.
    await Promise.all([page.waitForResponse('**/turns'), press(page, 'Try again')]);
    school.answers[TURNS] = reply(1, 'Yes, for two nights.', 'Here is your key.', LAST);
    await press(page, 'Try again');
    await page.getByText('Yes, for two nights.').waitFor();

    const sent = requestsTo(school, TURNS);
    // Three sends share one id: the lost one, the refused one and the one that worked. The first
    // and the last also carry the same bytes, so the learner's recording is sent again, not a new
    // one.
    expect(new Set(sent.map(({ headers }) => headers['x-request-id'])).size).toBe(1);
    expect(sent.at(-1)?.files?.audio?.bytes).toEqual(sent[0]?.files?.audio?.bytes);
  });
});

it('rests after silence, rescues a learner who speaks Vietnamese, and goes back into the role', async () => {
  const text = textsIn('vi-VN');
  const options = { language: 'vi-VN', colorScheme: 'dark', size: { width: 320, height: 640 } } as const;
  await atTheHotel('talk-rescue', options, async ({ page, open, picture, school }) => {
    const suggestion = { text: 'I have a booking for two nights.', explanation: '“Booking” là đặt phòng.' };
    const rescue = { detected_language: 'vi', heard_text: 'Tôi đặt phòng hai đêm.', suggestion };
    const answers = [{ json: { kind: 'rescue', rescue } }, reply(1, suggestion.text, 'Here is your key.', LAST)];
    Object.defineProperty(school.answers, TURNS, { get: () => answers.shift() });
    // Returns the function that puts the microphone right again, which the test calls later.
    const mend = await spoilMicrophone(page, 'silent');
    await open('/conversation/hotel');
    await page.getByText(text('conversation.voice.micOff')).waitFor();
    await picture('1-silence');
    // Silence must not cost a turn. It also leaves the first answer in the list, ready for the
    // rescue.
    expect(requestsTo(school, TURNS)).toHaveLength(0);

    await mend();
    await page.getByText(text('conversation.voice.tapToSpeak')).click();
    await page.getByText('Sau đó Anna trở lại vai').waitFor();
    await page.getByText(rescue.heard_text).waitFor();
    await picture('2-rescue');
    await page.getByRole('button', { name: /^Here is your key/ }).waitFor();
    // `count` doesn't wait, so the partner's line has to be there first. By then the rescue must
    // have gone.
    expect(await page.getByText(rescue.heard_text).count()).toBe(0);
  });
});

// The partner's reply comes without a voice, and the browser offers only a Vietnamese one, so the
// learner has to read the line. `elementFromPoint` gives null outside the window and otherwise the
// topmost element, so the wait ends only once the word is in the window with nothing lying over
// it.
it('keeps the line in sight on a small phone that has no voice to read it', async () => {
  await atTheHotel('talk-no-voice', { size: { width: 320, height: 568 } }, async ({ page, open, picture, school }) => {
    const ai = { id: 'a1', text: 'Single or double?' };
    school.answers[TURNS] = reply(1, 'Yes, for two nights.', ai.text, { ...LAST, ai, voice: 'fallback' });
    await page.addInitScript(() => {
      speechSynthesis.getVoices = () => [{ lang: 'vi-VN', name: 'Lan', voiceURI: 'Lan' } as SpeechSynthesisVoice];
    });
    await open('/conversation/hotel');
    await page.getByText('Text only for now').waitFor();
    // A locator would scroll to the word by itself.
    await page.waitForFunction(() => {
      const word = document.querySelector('[aria-label^="Single. "]');
      const { x = 0, y = 0, height = 0 } = word?.getBoundingClientRect() ?? {};
      return word?.contains(document.elementFromPoint(x + 4, y + height / 2));
    });
    await picture('line');
  });
});

it('says that the microphone is refused, and listens once it is allowed', async () => {
  await atTheHotel('talk-refused', {}, async ({ page, open, picture, school }) => {
    school.answers[TURNS] = reply(1, 'Yes, for two nights.', 'Here is your key.', LAST);
    const allow = await spoilMicrophone(page, 'refused');
    await open('/conversation/hotel');
    await page.getByText('The microphone is off').waitFor();
    await picture('notice');
    // Permission by itself doesn't start the recording in this test: the learner taps the
    // microphone afterwards.
    await allow();
    await press(page, 'Mic is off. Tap to speak');
    await page.getByText('Yes, for two nights.').waitFor();
  });
});
