import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { wait } from '@/core/wait';
import { audioFiles } from '@/platform/audio/files';
import { coverScreens } from '@/platform/over-screens';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import { later, pass, press } from '@/shell/testing/walk';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { deadlineIn } from '../clocks/deadline';
import { attemptOf, WRITING } from '../testing/attempts';
import { gateway, insistOn, sit, standInExam } from '../testing/sit';
import { isStuck, leaves, leavesUnanswered } from '../testing/uploads';

const setAppState = standInAppState();
standInExam();

/**
 * Runs through all byte values, so that a conversion which harms some of them shows up when the
 * restored sound is compared.
 */
const SOUND = Uint8Array.from({ length: 20_000 }, (_, at) => at % 256);
jest.spyOn(audioFiles, 'read').mockResolvedValue(SOUND);
const writeFile = jest.spyOn(audioFiles, 'write').mockReturnValue('file:///restored.wav');
const playSample = jest.spyOn(services.audio, 'playSample');
let microphone: ReturnType<typeof standInRecorder>['device'];

// Each test gets a new device. The recorder's methods are copied onto the shared
// `services.recorder`, because the flow calls that object.
beforeEach(() => {
  const { device, recorder } = standInRecorder();
  microphone = device;
  Object.assign(services.recorder, recorder);
  // The reset also drops one-time answers that the test before left unused. 'ended' lets the
  // examiner finish at once.
  playSample.mockReset().mockResolvedValue('ended');
  // With neither address nor text, the examiner falls back to the question's own text, which the
  // first test relies on.
  gateway('speakingAudio').mockResolvedValue({ audioUrl: null, text: null });
  gateway('uploadSpeaking').mockResolvedValue({ transcript: 'I said so', seconds: 3 });
});

const question = (id: string, more: object = {}) => ({ id, text: `Question ${id}?`, ...more });
/**
 * `more` is spread last, so a test can override the transcript or the seconds.
 */
const said = (id: string, more: object = {}) => question(id, { transcript: 'I said so', seconds: 3, ...more });
/**
 * Parts are named p0, p1 and so on by their place, unless they bring an id.
 */
const speaking = (...parts: object[]) =>
  attemptOf([{ skill: 'speaking', parts: parts.map((part, place) => ({ id: `p${place}`, ...part })) }]);

async function tap(name: string, role?: 'radio') {
  await pass(400);
  await press(name, role);
}

/**
 * `thenMs` passes after the tap. When the tap starts a take, that is the time spent talking.
 */
async function tapMicrophone(name = 'Record your answer', thenMs = 3000) {
  await pass(400);
  fireEvent(screen.getByRole('button', { name }), 'accessibilityTap');
  await pass(thenMs);
}

/**
 * One whole take of about three seconds. The last 100 ms let a prompt reply reach the screen.
 */
async function talk() {
  await tapMicrophone();
  await tapMicrophone('Stop recording', 100);
}

/**
 * The second visit can know of an unsent take only by what was kept of it, which is what the tests
 * with this helper examine.
 */
async function leaveAndReturn() {
  await press('Close');
  await pass(1000);
  act(() => router.push('/exam/attempt'));
  await pass(1000);
}

it('prepares, ends a take at its limit, asks the follow-up question, and has the section graded once', async () => {
  const nextQuestion = { id: 'f', text: 'And why?', generated: true };
  gateway('uploadSpeaking').mockResolvedValueOnce({ transcript: 'I said so', seconds: 10, nextQuestion });
  await sit(speaking({ mode: 'follow_up', max_turns: 2, questions: [question('a', { prep_s: 5, talk_s: 10 })] }));
  screen.getByText('Time to prepare');
  await pass(5000);
  // Nobody presses stop: with `talk_s` at 10 the take has to end by itself within these 10.2
  // seconds.
  await tapMicrophone(undefined, 10_200);
  // The reply counted 10 of 10 seconds, so nothing is left for another take.
  expect(screen.queryByText('Keep talking')).toBeNull();
  await pass(400);
  await tap('Next question');
  // The section began with one question; the second comes from the reply to the first take.
  screen.getByText('Question 2/2');
  await talk();
  await tap('Done, grade it');
  // A minute gives a second request for grading time to show, so the count of one below means
  // something.
  await pass(60_000);
  expect(playSample.mock.calls.map(([text]) => text)).toEqual(['Question a?', 'And why?']);
  expect(gateway('gradeSpeaking')).toHaveBeenCalledTimes(1);
});

it('stays at a follow-up question whose answer can’t be sent', async () => {
  const nextQuestion = { id: 'f', text: 'And why?', generated: true };
  gateway('uploadSpeaking').mockResolvedValueOnce({ transcript: 'I said so', seconds: 3, nextQuestion });
  await sit(speaking({ mode: 'follow_up', max_turns: 2, questions: [question('a')] }));
  await talk();
  await tap('Next question');
  // With both operations failing, nothing more is learned from the gateway. The follow-up
  // question, known only from the first reply, has to stay in the flow's own section.
  for (const operation of ['uploadSpeaking', 'attempt'] as const) {
    gateway(operation).mockRejectedValue(new ServiceError('network'));
  }
  await talk();
  screen.getByText(/Connection lost/);
  screen.getByText('And why?');
});

// While the choice is open, only 'c' is asked, and it is answered. Choosing 'b' puts an open
// question before it, which has to be asked.
it('goes on after a choice at the chosen question, though later ones are answered', async () => {
  const parts = (chosen: string | null) =>
    speaking(
      { choice: { pick: 1, of: 2, chosen }, questions: [question('a'), question('b')] },
      { questions: [said('c')] },
    );
  gateway('saveChoice').mockResolvedValue(parts('b'));
  await sit(parts(null));
  await tap('Next question');
  await tap('Question b?', 'radio');
  await talk();
  // The fourth argument of an upload is the id of the question.
  expect(gateway('uploadSpeaking').mock.lastCall?.[3]).toBe('b');
  // After 'b' only the answered 'c' remains, so grading is offered without another step.
  await tap('Done, grade it');
  expect(gateway('gradeSpeaking')).toHaveBeenCalledTimes(1);
});

it('leads back to the last question with time left when too little was said', async () => {
  gateway('gradeSpeaking').mockRejectedValueOnce(new ServiceError('too_short'));
  // 'b' has 3.1 seconds less 3 talked, so 0.1 is left, below the two seconds a take needs. That
  // makes 'a' the last question to go back to.
  await sit(speaking({ questions: [said('a'), said('b', { talk_s: 3.1 })] }));
  await tap('Done, grade it');
  screen.getByText('Question a?');
  screen.getByText('Keep talking');
  screen.getByText('End the test without this section');
  // Only the first request for grading was set to fail, so the same answers pass now.
  await tap('Done, grade it');
  screen.getByText('AI is grading your work');
});

// After these refusals the same sound is not sent again. The return checks that nothing of the
// take was kept: the microphone is offered instead of an upload.
it.each<ServiceErrorCode>(['audio_quality', 'too_short', 'validation_error'])('records anew after %s', async (code) => {
  gateway('uploadSpeaking').mockRejectedValueOnce(new ServiceError(code));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  screen.getByRole('alert');
  await leaveAndReturn();
  screen.getByRole('button', { name: 'Record your answer' });
});

it.each([
  ['as a file', false, 'file:///restored.wav'],
  [
    'from memory while the device has no room for it',
    true,
    `data:audio/wav;base64,${btoa(String.fromCharCode(...SOUND))}`,
  ],
])('keeps the sound of an unsent take and sends it on return %s', async (_, isFull, uri) => {
  // This refusal leaves the take unsent but kept, unlike those in the test above.
  gateway('uploadSpeaking').mockRejectedValueOnce(new ServiceError('lane_busy'));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  // The failure is set up after the take and hits the writing on return, when the kept sound is
  // turned into a file again. The bytes are then sent as a data address.
  if (isFull) {
    writeFile.mockImplementationOnce(() => {
      throw new Error('no space left');
    });
  }
  await leaveAndReturn();
  await pass(15_000);
  screen.getByText('I said so');
  // A call that threw is recorded too, so this holds for both rows.
  expect(writeFile.mock.lastCall?.[1]).toEqual(SOUND);
  expect(gateway('uploadSpeaking').mock.lastCall?.[4]).toMatchObject({ uri, durationMs: 3000 });
});

// A lost reply doesn't show whether the take arrived. Each of the three ways on has to consult the
// gateway's record before it sends anything.
it.each([
  ['a retry', () => tap('Try again')],
  ['giving it up', () => tap('Record your answer')],
  ['a return', leaveAndReturn],
])('finds at %s that the gateway has the take, and does not send it twice', async (_, goOn) => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered(504));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  // Set after the take: from here on the record shows the answer that the upload never reported.
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await goOn();
  screen.getByText('Done, grade it');
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
});

// `finishes` is both the switch and the expected count. With 0 the upload is refused and the
// learner is told; with 1 the reply is lost but the record has the answer, so the attempt is
// finished without the notice.
it.each([
  ['tells of a take that', question('a'), 0],
  ['goes on after a take that counted although its reply', said('a'), 1],
])('%s came after the section was closed', async (_, asked, finishes) => {
  const refuse = () => Promise.reject(new ServiceError('section_closed'));
  gateway('uploadSpeaking').mockImplementationOnce(finishes ? leavesUnanswered() : refuse);
  await sit(speaking({ questions: [question('a')] }));
  const parts = [{ id: 'p0', questions: [asked] }];
  gateway('attempt').mockResolvedValue(attemptOf([{ skill: 'speaking', status: 'done', parts }]));
  await talk();
  expect(screen.queryAllByText(/before your last recording arrived/)).toHaveLength(1 - finishes);
  expect(gateway('finish')).toHaveBeenCalledTimes(finishes);
});

it('sends the running take when the section’s time is up, and follows the closing', async () => {
  const parts = [{ id: 'p0', questions: [question('a')] }];
  const section = { skill: 'speaking', parts, deadline_at: deadlineIn(10) };
  await sit(attemptOf([section, WRITING]));
  await tapMicrophone(undefined, 9000);
  // These last 100 ms bring the section to its end while the microphone is open; the upload below
  // comes without a press on stop.
  await pass(100);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
  screen.getByText(/Time is up/);
  expect(screen.queryByRole('button', { name: 'Keep talking' })).toBeNull();
  // The screen moves on to writing only once the gateway's record calls the speaking section done.
  gateway('attempt').mockResolvedValue(attemptOf([{ ...section, status: 'done' }, WRITING]));
  await pass(4000);
  screen.getByText('Prompt t1');
});

it('asks for the grading when the time is up and all has arrived', async () => {
  const upload = later();
  gateway('uploadSpeaking').mockReturnValueOnce(upload.promise);
  const parts = [{ id: 'p0', questions: [question('a'), question('b')] }];
  await sit(attemptOf([{ skill: 'speaking', parts, deadline_at: deadlineIn(20) }]));
  await tapMicrophone(undefined, 19_000);
  await pass(6000);
  // The time has been up for a while, but the reply to the take is outstanding, and grading now
  // could leave it out.
  expect(gateway('gradeSpeaking')).not.toHaveBeenCalled();
  await upload.arrive({ transcript: 'I said so', seconds: 19 });
  await pass(3000);
  // Grading starts without a press, although 'b' was never answered.
  expect(gateway('gradeSpeaking')).toHaveBeenCalledTimes(1);
  screen.getByText('AI is grading your work');
});

it('sends a take again before the time is up, though the first one hangs for longer than that', async () => {
  // This upload never settles. Waiting for its end would use up the section's 30 seconds, so the
  // second one has to start while it hangs.
  gateway('uploadSpeaking').mockImplementationOnce(isStuck);
  const parts = [{ id: 'p0', questions: [question('a')] }];
  await sit(attemptOf([{ skill: 'speaking', parts, deadline_at: deadlineIn(30) }]));
  await talk();
  await pass(10_000);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
  await pass(10_000);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(2);
  screen.getByText('Done, grade it');
});

it.each([
  // Stands before the tests in which the gateway hears one.
  ['nothing was heard before', [], 25],
  ['the take before was refused at once', ['audio_quality'] as const, 55],
])('lets a slow gateway listen to a take near the end when %s', async (_, refusals, seconds) => {
  // Fourteen seconds are slow but not lost: a second upload within that time would send the same
  // take twice.
  const hear = leaves(() => wait(14_000).then(() => ({ transcript: 'I said so', seconds: 3 })));
  const questions = [question('a'), question('b')];
  gateway('uploadSpeaking').mockImplementation(hear);
  await sit(attemptOf([{ skill: 'speaking', parts: [{ id: 'p0', questions }], deadline_at: deadlineIn(seconds) }]));
  // The first take here shows how slow the gateway is. The quick refusal of the next one must not
  // make the flow expect quick answers from then on.
  for (const code of refusals) {
    await talk();
    await pass(15_000);
    await tap('Next question');
    gateway('uploadSpeaking').mockRejectedValueOnce(new ServiceError(code));
    await talk();
    await pass(5000);
  }
  // Forgets the calls so far but keeps the slow implementation, so the count below covers the last
  // take alone.
  gateway('uploadSpeaking').mockClear();
  await talk();
  await pass(14_500);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
  screen.getByText('I said so');
});

it('finds a take at once when a connection is back that was dead for minutes', async () => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered());
  await sit(speaking({ questions: [question('a')] }));
  const answerIn = (ms: number, answer: () => unknown) => () => wait(ms).then(answer);
  const fail = () => Promise.reject(new ServiceError('network'));
  // A dead connection fails slowly: each question to the gateway takes ten seconds to end in an
  // error.
  gateway('attempt').mockImplementation(answerIn(10_000, fail));
  await talk();
  await pass(120_000);
  screen.getByText(/Connection lost/);
  gateway('attempt').mockImplementation(answerIn(1000, () => speaking({ questions: [said('a')] })));
  // Enough for one last failing request of ten seconds and the next that succeeds in one, with
  // little room for a long pause between them.
  await pass(15_000);
  screen.getByText('Done, grade it');
});

it.each([
  ['waits', async () => {}],
  ['gives it up', () => tap('Record your answer')],
])(
  'does not miss a take that arrived after the gateway was asked, when its answer is slow and the learner %s',
  async (_, goOn) => {
    const fail = () => Promise.reject(new ServiceError('server_error'));
    gateway('uploadSpeaking').mockImplementationOnce(leaves(() => wait(5000).then(fail)));
    await sit(speaking({ questions: [question('a')] }));
    let held = speaking({ questions: [question('a')] });
    // The answer is fixed when the question is asked and delivered nine seconds later, so it can
    // be out of date when it comes.
    gateway('attempt').mockImplementation(() => {
      const answer = held;
      return wait(9000).then(() => answer);
    });
    await talk();
    // The upload failed after five seconds, and the gateway was asked then. The take arrives while
    // that answer is under way, so a single look would miss it.
    await pass(8500);
    await goOn();
    held = speaking({ questions: [said('a')] });
    await pass(30_000);
    screen.getByText('Done, grade it');
    expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
  },
);

it('does not call a take safe for which the device has no room, also after a return', async () => {
  const full = jest.spyOn(keyValueStore, 'set').mockImplementation(() => {
    throw new Error('no space left');
  });
  gateway('uploadSpeaking').mockRejectedValue(new ServiceError('network'));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  screen.getByText(/no room to save/);
  // The take was never stored, so the warning has to come up on the second visit as well.
  await leaveAndReturn();
  gateway('attempt').mockRejectedValue(new ServiceError('network'));
  await pass(4000);
  // Restored before the expectations: if one of them failed first, the broken store would stay for
  // the tests that follow.
  full.mockRestore();
  screen.getByText(/no room to save/);
  expect(screen.queryByText(/Your work is safe/)).toBeNull();
});

it('does not take the answer to a take that was given up for that of the next one', async () => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered(504));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  // On a failed upload this press gives the take up. The gateway shows its answer only later, and
  // the question then has to count as answered.
  await tap('Record your answer');
  await pass(5000);
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await pass(4000);
  screen.getByText('Keep talking');
});

it('does not call the next take unsent when the dead connection of the last one ends', async () => {
  const fail = () => Promise.reject(new ServiceError('network'));
  // The connection ends after three minutes, long after the gateway's record has shown the take
  // and the learner has moved on.
  gateway('uploadSpeaking').mockImplementationOnce(leaves(() => wait(180_000).then(fail)));
  await sit(speaking({ questions: [question('a'), question('b')] }));
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a'), question('b')] }));
  await talk();
  await pass(35_000);
  await tap('Next question');
  // With the 35 seconds before, this passes the 180 at which the old upload fails. That failure
  // must not touch 'b'.
  await pass(150_000);
  screen.getByRole('button', { name: 'Record your answer' });
});

it('finds at once that the gateway had the take before it failed', async () => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered(500));
  await sit(speaking({ questions: [question('a')] }));
  // Set before the take, so the answer has to be found within the 100 ms that `talk` leaves,
  // without a press on retry.
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await talk();
  screen.getByText('Keep talking');
});

it('lets an answer be said again at once that the gateway failed at, and counts the new one once', async () => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered(500)).mockImplementationOnce(leavesUnanswered());
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  screen.getByRole('button', { name: 'Try again' });
  // This press gives the failed take up; `talk` then records the new one.
  await tap('Record your answer');
  await talk();
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await pass(4000);
  screen.getByText('Keep talking');
  // A further minute shows that neither take is sent once more: one upload each is all.
  await pass(60_000);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(2);
});

it('lets a test end whose microphone is refused', async () => {
  // Recording is impossible from the start, so ending without the section is the way out that has
  // to work.
  microphone.failure = new RecorderError('permission');
  await sit(speaking({ questions: [question('a')] }));
  await tapMicrophone(undefined, 100);
  await pass(400);
  await insistOn('End the test without this section');
  expect(gateway('finish')).toHaveBeenCalledTimes(1);
  screen.getByText('AI is grading your work');
  expect(screen.queryByRole('button', { name: 'Record your answer' })).toBeNull();
});

it('does not send a take again that is still on its way from the last visit', async () => {
  const upload = later();
  gateway('uploadSpeaking').mockReturnValueOnce(upload.promise);
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  // The first visit's upload goes on while its screen is closed. The second visit has to wait for
  // it and not start its own.
  await leaveAndReturn();
  screen.getByText('Sending your answer…');
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await upload.arrive({ transcript: 'I said so', seconds: 3 });
  screen.getByText('Done, grade it');
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
});

it('keeps an unsent take, though the answer to an earlier one comes late', async () => {
  const upload = later();
  gateway('uploadSpeaking').mockReturnValueOnce(upload.promise).mockRejectedValueOnce(new ServiceError('lane_busy'));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await leaveAndReturn();
  await tap('Keep talking');
  await pass(3000);
  await tapMicrophone('Stop recording', 100);
  // The reply belongs to the first take. It must not clear away the second, which was refused and
  // is waiting to be sent.
  await upload.arrive({ transcript: 'I said so', seconds: 3 });
  await leaveAndReturn();
  await pass(15_000);
  // The first take, the second one refused, and the second again on return.
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(3);
});

// An upload without a reply may still arrive, so the second visit first watches the record. Only
// when the answer stays away is the take sent again, which makes two uploads.
it.each([
  ['arrives', said('a'), 1],
  ['never arrives', question('a'), 2],
])('waits after a restart for a take that was on its way, and %s', async (_, asked, uploads) => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered());
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  await leaveAndReturn();
  await pass(5000);
  gateway('attempt').mockResolvedValue(speaking({ questions: [asked] }));
  await pass(70_000);
  screen.getByText('Done, grade it');
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(uploads);
});

it('sends a take on return that the gateway refused after the screen was closed', async () => {
  const refuse = () => Promise.reject(new ServiceError('lane_busy'));
  // The refusal comes two seconds after sending, when no screen is open to act on it. The next
  // visit has to find the take and send it.
  gateway('uploadSpeaking').mockImplementationOnce(leaves(() => wait(2000).then(refuse)));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  await press('Close');
  await pass(3000);
  act(() => router.push('/exam/attempt'));
  await pass(1000);
  screen.getByText('Done, grade it');
});

it('does not send a take again that the gateway was still listening to when its proxy gave up', async () => {
  gateway('uploadSpeaking').mockImplementationOnce(leavesUnanswered(504));
  await sit(speaking({ questions: [question('a')] }));
  await talk();
  // After a 504 the gateway may still be working on the take, so this press must lead to a look at
  // the record and not to an upload.
  await tap('Try again');
  await pass(5000);
  gateway('attempt').mockResolvedValue(speaking({ questions: [said('a')] }));
  await pass(3000);
  screen.getByText('Done, grade it');
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
});

it('sends a take when the app leaves the foreground, and closes a microphone that is still opening', async () => {
  await sit(speaking({ questions: [question('a')] }));
  await tapMicrophone();
  // Leaving the foreground ends the running take as if it had been stopped, so what was said is
  // sent.
  act(() => setAppState('background'));
  await pass(100);
  expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
  act(() => setAppState('active'));
  await tap('Keep talking');
  // Closing straight after the press catches the microphone while it opens. The log then ends with
  // 'cancel', and the device is closed.
  await press('Close');
  await pass(1000);
  expect([microphone.log, microphone.isOpen()]).toEqual([['start', 'stop', 'start', 'cancel'], false]);
});

it('sends what was said until a question came up over the microphone', async () => {
  await sit(speaking({ questions: [question('a')] }));
  await tapMicrophone();
  let uncover = () => {};
  act(() => {
    // The undo function is kept outside `act`, because the screen is uncovered only after the take
    // has been sent.
    uncover = coverScreens();
  });
  await pass(100);
  act(() => uncover());
  expect([gateway('uploadSpeaking').mock.calls.length, microphone.isOpen()]).toEqual([1, false]);
});

it('reads a question again that was cut, and charges no replay for one that has not sounded', async () => {
  // 'stopped' makes the examiner read again; 'failed' ends the reading with the question still
  // unheard.
  playSample.mockResolvedValueOnce('stopped').mockResolvedValueOnce('failed');
  await sit(speaking({ questions: [{ id: 'a', prompt: 'audio', replays_left: 1 }] }));
  expect(playSample).toHaveBeenCalledTimes(2);
  await tap('Listen again (1)');
  // The first replay was free, so the label still says 1. It played to the end, and therefore this
  // one is charged.
  await tap('Listen again (1)');
  expect(screen.getByRole('button', { name: 'Listen again (0)' })).toBeDisabled();
  expect(gateway('speakingAudio').mock.calls.map((call) => call[4])).toEqual([false, false, true]);
});

it.each([
  ['whose address doesn’t come', true, () => gateway('speakingAudio').mockReturnValue(later().promise)],
  ['that doesn’t begin', true, () => playSample.mockReturnValue(later<'ended'>().promise)],
  [
    'only',
    false,
    () =>
      playSample.mockImplementation(async (_, { onStart } = {}) => {
        // Reporting the start clears the silence timer. This voice never ends, yet the examiner
        // goes on, because it has begun to sound.
        onStart?.('ai');
        return later<'ended'>().promise;
      }),
  ],
])('passes over a voice %s after five seconds of silence', async (_, isPassedOver, prepare) => {
  prepare();
  await sit(speaking({ questions: [question('a')] }));
  screen.getByText('Listen to the examiner…');
  await pass(5000);
  expect(screen.queryAllByText('Listen to the examiner…')).toHaveLength(isPassedOver ? 0 : 1);
});

it('waits twenty seconds for a question that can only be heard, request and sound together', async () => {
  const voice = { audioUrl: 'a.mp3', text: null };
  // Eight seconds for the address leave twelve for the sound. A limit counted from the request's
  // end would run until 28 seconds.
  gateway('speakingAudio').mockImplementation(() => wait(8000).then(() => voice));
  playSample.mockReturnValue(later<'ended'>().promise);
  await sit(speaking({ questions: [{ id: 'a', prompt: 'audio', prep_s: 30 }] }));
  await pass(18_000);
  screen.getByText('Listen to the examiner…');
  await pass(2000);
  screen.getByText('Time to prepare');
  // Nothing has sounded, so the question can still be heard for free during the preparation.
  expect(screen.getByRole('button', { name: 'Listen again' })).toBeEnabled();
  expect(playSample.mock.lastCall?.[1]).toMatchObject({ startLimitMs: 20_000 });
});
