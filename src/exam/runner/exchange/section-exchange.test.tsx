/*
 * Plays exam sittings against a mocked gateway and looks at what it ends up with and what the
 * screen tells. `standInChangingGateway` comes before `sit`; a write through the `school` that it
 * returns stands for the other device, while typing and pressing are this one. Time moves through
 * `pass`, and so decides whether a change was waiting, under way or confirmed when the other side
 * acted. Some cases replace single gateway calls with failures or with promises that stay open.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { wait } from '@/core/wait';
import { audioFiles } from '@/platform/audio/files';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import { later, pass, press } from '@/shell/testing/walk';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { deadlineIn } from '../clocks/deadline';
import { loadDraft, saveDraft } from '../drafts/exam-drafts';
import { attemptOf, done, READING, WRITING } from '../testing/attempts';
import { standInChangingGateway } from '../testing/changing-gateway';
import { gateway, sit, standInExam } from '../testing/sit';
import { isStuck, leaves } from '../testing/uploads';

const setAppState = standInAppState();
standInExam();
jest.spyOn(audioFiles, 'read').mockResolvedValue(new Uint8Array(100));

const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => from + at);
const LISTENING = {
  skill: 'listening',
  pausable: true,
  parts: [{ id: 'p1', line_count: 1, questions: numbers(1, 8).map((n) => ({ n, type: 'gap', stem: `Stem ${n}` })) }],
};
const answersTo = (from: number, to: number, text: string) =>
  Object.fromEntries(numbers(from, to).map((n) => [n, `${text} ${n}`]));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const write = (text: string) => type('Your writing', text);
const shownIn = (label: string) => screen.getByLabelText(label).props['value'];
/**
 * Worked out at each call, so a draft from the other device bears the test clock's time of that
 * moment.
 */
const now = () => deadlineIn(0);

async function submit() {
  await press('Submit this section');
  await pass(1000);
  // It asks while questions are empty.
  if (screen.queryByText('Submit this section?')) {
    // More than one button can bear this name while the sheet is up, and a query for a single one
    // would then throw.
    for (const button of screen.getAllByRole('button', { name: 'Submit this section' })) fireEvent.press(button);
  }
  await pass(1000);
}

describe('a section that is open on two devices', () => {
  // Answer 3 is confirmed before the other device goes on and takes it along. The gateway is then
  // ahead by 1, 2 and 4 to 7, which a save of just 3 and 8 from this screen would wipe out.
  it.each([
    ['in the moment of its return', true],
    ['with its screen still on', false],
  ])('keeps what was answered on both, when one goes on %s', async (_, wasAway) => {
    const school = standInChangingGateway(LISTENING, WRITING);
    await sit();
    type('Question 3', 'tablet 3');
    await pass(4000);
    if (wasAway) act(() => setAppState('background'));
    await pass(60_000);
    school.save('listening', { answers: { ...answersTo(1, 7, 'phone'), 3: 'tablet 3' }, savedAt: now() });
    await pass(60_000);
    if (wasAway) act(() => setAppState('active'));
    type('Question 8', 'tablet 8');
    await pass(4000);
    const all = { ...answersTo(1, 7, 'phone'), 3: 'tablet 3', 8: 'tablet 8' };
    expect(school.section('listening').draft?.answers).toEqual(all);
    expect(shownIn('Question 1')).toBe('phone 1');
    await submit();
    expect(school.section('listening').handedIn).toEqual(all);
  });

  it('keeps what was corrected on the other one while this one was put aside', async () => {
    const school = standInChangingGateway(LISTENING, WRITING);
    await sit();
    type('Question 3', 'tablet 3');
    await pass(4000);
    school.save('listening', { answers: { 3: 'phone 3' }, savedAt: now() });
    await pass(3000);
    type('Question 8', 'tablet 8');
    // Leaves 8 no three seconds to gather: the save goes out on the way to the background. It
    // still must not bring back `tablet 3`, which was confirmed and not touched here since.
    act(() => setAppState('background'));
    await pass(1000);
    expect(school.section('listening').draft?.answers).toEqual({ 3: 'phone 3', 8: 'tablet 8' });
  });

  // This screen may not know of 2 to 5 yet when the button is pressed. `prepare` hears the news
  // first, and the answers are read from the work after that.
  it('hands in what was answered on both, however soon', async () => {
    const school = standInChangingGateway(LISTENING, WRITING);
    await sit();
    type('Question 1', 'tablet 1');
    await pass(5000);
    school.save('listening', { answers: { 1: 'tablet 1', ...answersTo(2, 5, 'phone') }, savedAt: now() });
    await pass(3000);
    await submit();
    expect(school.section('listening').handedIn).toEqual({ 1: 'tablet 1', ...answersTo(2, 5, 'phone') });
    screen.getByText('Prompt t1');
  });

  // Task 1 was changed on both sides since `Tablet` was confirmed, so the later text holds and the
  // notice names it. Task 2 was written on one side alone and is merged without a dispute.
  it('merges essays by task, and tells where both were changed', async () => {
    const school = standInChangingGateway(WRITING, READING);
    await sit();
    write('Tablet');
    await pass(11_000);
    const texts = { t1: 'Phone', t2: 'Phone, too' };
    school.save('writing', { texts, savedAt: now() });
    await pass(1000);
    write('Tablet, later');
    await pass(11_000);
    expect(school.section('writing').draft?.texts).toEqual({ t1: 'Tablet, later', t2: 'Phone, too' });
    screen.getByText(/also wrote task 1 on another device/);
    await press('Submit for grading');
    await pass(1000);
    expect(school.section('writing').handedIn).toEqual({ t1: 'Tablet, later', t2: 'Phone, too' });
  });

  // The late save lacks 1 and bears a time before the confirmed one. An answer that is absent from
  // the gateway's draft counts as written over, not as removed, so 1 goes out again.
  it('heals what a late save of the other one has written over', async () => {
    const school = standInChangingGateway(LISTENING, WRITING);
    await sit();
    const before = now();
    type('Question 1', 'tablet 1');
    await pass(5000);
    school.save('listening', { answers: { 2: 'phone 2' }, savedAt: before });
    type('Question 3', 'tablet 3');
    await pass(5000);
    expect(school.section('listening').draft?.answers).toEqual({ 1: 'tablet 1', 2: 'phone 2', 3: 'tablet 3' });
  });

  // The other device saved last, at 50 s, so it gets the first go: at 62 s the time is up and
  // nothing is handed in yet. By 82 s this one has stepped in, with the answers of both.
  it('is handed in when its time is up, if the other one didn’t', async () => {
    const school = standInChangingGateway({ ...LISTENING, minutes: 1 }, WRITING);
    await sit();
    type('Question 1', 'tablet 1');
    await pass(50_000);
    school.save('listening', { answers: { 1: 'tablet 1', 2: 'phone 2' }, savedAt: now() });
    await pass(12_000);
    screen.getByText(/Time is up/);
    expect(school.section('listening').handedIn).toBeUndefined();
    await pass(20_000);
    expect(school.section('listening').handedIn).toEqual({ 1: 'tablet 1', 2: 'phone 2' });
  });

  it('is handed in at once by the one to which the learner has just turned', async () => {
    const school = standInChangingGateway({ ...LISTENING, minutes: 1 }, WRITING);
    await sit();
    await pass(45_000);
    school.save('listening', { answers: { 2: 'phone 2' }, savedAt: now() });
    await pass(11_000);
    // Typing at 56 s makes this the device in use, so it doesn't hold back as in the case before:
    // the work of both is in by 61 s.
    type('Question 1', 'tablet 1');
    await pass(5000);
    expect(school.section('listening').handedIn).toEqual({ 1: 'tablet 1', 2: 'phone 2' });
  });

  it('is left to the other one by one that was laid aside and can’t get its own draft through', async () => {
    const school = standInChangingGateway({ ...READING, deadline_at: deadlineIn(60) }, WRITING);
    await sit();
    await press('Go to question 1');
    // Saves hang for ten seconds and then fail, so `tablet 1` stays unsent. Unsent work alone must
    // not make this the device that hands in.
    gateway('saveDraft').mockImplementation(() => wait(10_000).then(() => Promise.reject(new ServiceError('network'))));
    type('Question 1', 'tablet 1');
    await pass(40_000);
    school.save('reading', { answers: { 2: 'phone 2' }, savedAt: now() });
    await pass(19_500);
    expect(school.section('reading').handedIn).toBeUndefined();
  });

  it('tells what only this one had when the other one closes it', async () => {
    const school = standInChangingGateway(LISTENING, WRITING);
    await sit();
    type('Question 1', 'tablet 1');
    await pass(5000);
    // Typed right before the other device closes the section, so 4 was never confirmed, while 1
    // had five seconds to get through.
    type('Question 4', 'tablet 4');
    school.submit('listening', { 1: 'phone 1' });
    await pass(5000);
    screen.getByText('4');
  });
});

it('keeps what was answered on both devices over a restart without a connection', async () => {
  const school = standInChangingGateway(LISTENING, WRITING);
  await sit();
  type('Question 1', 'tablet 1');
  await pass(5000);
  gateway('saveDraft').mockRejectedValue(new ServiceError('network'));
  type('Question 2', 'tablet 2');
  await press('Close');
  await pass(1000);
  // Dated a minute ahead, so the gateway's draft is the later one. Taking it whole would lose 2;
  // keeping the local one whole would lose 3 and the correction of 1.
  school.save('listening', { answers: { 1: 'phone 1', 3: 'phone 3' }, savedAt: deadlineIn(60) });
  act(() => router.push('/exam/attempt'));
  await pass(1000);
  expect([1, 2, 3].map((n) => shownIn(`Question ${n}`))).toEqual(['phone 1', 'tablet 2', 'phone 3']);
});

it('goes on from what another tab wrote before it was closed', async () => {
  const school = standInChangingGateway(WRITING, READING);
  await sit();
  write('Here');
  await pass(11_000);
  act(() => setAppState('background'));
  // Stands for another tab, which writes to the same storage. The spread keeps `held` and the
  // other notes beside the new texts.
  saveDraft('a1', 'writing', { ...loadDraft('a1', 'writing'), texts: { t1: 'Other tab', t2: 'Too' }, savedAt: now() });
  // With the gateway out of reach, the text can only come from the storage. It is looked for
  // before time passes, since a keystroke right after the return would otherwise build on `Here`.
  gateway('attempt').mockRejectedValueOnce(new ServiceError('network'));
  act(() => setAppState('active'));
  expect(shownIn('Your writing')).toBe('Other tab');
  await pass(1000);
  await press('Submit for grading');
  await pass(1000);
  expect(school.section('writing').handedIn).toMatchObject({ t1: 'Other tab' });
});

it('hands nothing in because of one wrong date', async () => {
  const school = standInChangingGateway({ ...READING, deadline_at: deadlineIn(600) }, WRITING);
  await sit();
  const start = Date.now();
  jest.setSystemTime(start + 1_200_000);
  // The clock stood twenty minutes ahead, past a deadline ten minutes off, and comes right while
  // the gateway is asked. A hand-in begun before that reply couldn't be taken back.
  gateway('attempt').mockImplementation(async () => {
    jest.setSystemTime(start + 5000);
    return school.attempt();
  });
  await pass(10_000);
  expect(gateway('submitAnswers')).not.toHaveBeenCalled();
  screen.getByText('See all 2 questions');
});

describe('essays whose answers get lost on the way', () => {
  const sent = () => gateway('submitWriting').mock.calls.map((call) => call[3]);

  async function writeBoth() {
    write('The first');
    await press('Task 2', 'tab');
    write('The second');
    await press('Submit for grading');
  }

  it('are each handed in once, though a proxy gives up on the grader every time', async () => {
    const school = standInChangingGateway(WRITING, READING);
    let isGrading = false;
    // The grader takes one text at a time for 20 s, while the proxy gives up after 5 s. `t1`
    // counts as arrived because the gateway holds it, and `t2` is turned away as busy until the
    // first grade is there.
    gateway('submitWriting').mockImplementation(async (...[, , key, id, text]) => {
      if (isGrading) throw new ServiceError('grading_in_progress');
      isGrading = true;
      school.holdText(key, id, text);
      setTimeout(() => {
        isGrading = false;
        // Fails the test for a text that comes twice.
        expect(school.section(key).handedIn?.[id]).toBeUndefined();
        school.submitText(key, id, text);
      }, 20_000);
      await wait(5000);
      throw new ServiceError('server_error');
    });
    await sit();
    await writeBoth();
    await pass(60_000);
    screen.getByText('See all 2 questions');
    expect(school.section('writing').handedIn).toEqual({ t1: 'The first', t2: 'The second' });
  });

  it('are waited for without a word when the connection breaks while the grader is busy', async () => {
    const school = standInChangingGateway(WRITING, READING);
    const fails = (code: ServiceErrorCode) => () => Promise.reject(new ServiceError(code));
    await sit();
    // `t1` is graded at once; `t2` meets a busy grader, then a broken connection, and its third
    // try falls through to the `school`. As the busy answer came first, the break belongs to the
    // waiting and raises no alert.
    gateway('submitWriting')
      .mockImplementationOnce(async (...[, , key, id, text]) => school.submitText(key, id, text))
      .mockImplementationOnce(fails('grading_in_progress'))
      .mockImplementationOnce(fails('network'));
    await writeBoth();
    gateway('attempt').mockImplementationOnce(fails('network'));
    await pass(4000);
    screen.getByText('AI is grading your work');
    expect(screen.queryByRole('alert')).toBeNull();
    await pass(4000);
    screen.getByText('See all 2 questions');
    expect(sent()).toEqual(['t1', 't2', 't2', 't2']);
  });

  it('are refused aloud when it was the refusal that got lost', async () => {
    const school = standInChangingGateway(WRITING, READING);
    const refuse = jest.fn().mockReturnValueOnce(new ServiceError('network'));
    refuse.mockReturnValue(new ServiceError('too_short', '', { task_id: 't1' }));
    gateway('submitWriting').mockImplementation(async (...[, , key, id, text]) => {
      if (id === 't2') return school.submitText(key, id, text);
      // Held before it is refused: with the first reply lost, `t1` looks arrived and `t2` goes
      // out. The section is still open after that, so `t1` goes once more, and now the refusal is
      // heard.
      school.holdText(key, id, text);
      throw refuse();
    });
    await sit();
    await writeBoth();
    await pass(1000);
    screen.getByText(/too short to grade/);
    expect(sent()).toEqual(['t1', 't2', 't1']);
  });
});

describe('work under way', () => {
  it('is a choice and a grading at once, and both outlive a closed screen', async () => {
    const choosing = (chosen: string | null) => ({
      ...WRITING,
      deadline_at: deadlineIn(10),
      tasks: WRITING.tasks.map((task) => (task.id === 't2' ? { ...task, choice_group: 'essay' } : task)),
      choices: [{ group: 'essay', pick: 1, of: 1, options: ['t2'], chosen }],
    });
    const [chosen, graded] = [later(), later()];
    gateway('saveChoice').mockReturnValueOnce(chosen.promise);
    gateway('submitWriting').mockReturnValueOnce(graded.promise);
    await sit(attemptOf([choosing(null), READING]));
    await pass(8000);
    await press('Prompt t2', 'radio');
    // Runs past the deadline of 10 s with the choice still unanswered, so the hand-in starts by
    // itself.
    await pass(5000);
    await press('Close');
    await pass(1000);
    act(() => router.push('/exam/attempt'));
    await pass(1000);
    // The reopened screen has to take up the request under way instead of sending a second one.
    expect(gateway('submitWriting')).toHaveBeenCalledTimes(1);
    // This reply still shows the section as open: it may bring the choice, but must not end the
    // wait for the grade.
    await chosen.arrive(attemptOf([choosing('t2'), READING]));
    screen.getByText('AI is grading your work');
    screen.getByText('Prompt t2');
    await graded.arrive(attemptOf([done(WRITING), READING]));
    screen.getByText('See all 2 questions');
  });

  it('is the grading of what was said, though a proxy gave up on it and the connection broke, and leads on by itself', async () => {
    const said = { id: 'a', text: 'Where?', seconds: 20, transcript: 'Here.' };
    const speaking = { skill: 'speaking', parts: [{ id: 'p0', questions: [said] }] };
    // The order matters to `untilGraded`: a server error is waited out on the first ask, a broken
    // connection only once a busy answer has come. After these the grader stays busy, so no
    // request brings the grade, and the end shows in the attempt alone.
    gateway('gradeSpeaking')
      .mockRejectedValueOnce(new ServiceError('server_error'))
      .mockRejectedValueOnce(new ServiceError('grading_in_progress'))
      .mockRejectedValueOnce(new ServiceError('network'))
      .mockRejectedValue(new ServiceError('grading_in_progress'));
    await sit(attemptOf([speaking, READING]));
    await press('Done, grade it');
    await pass(60_000);
    screen.getByText('AI is grading your work');
    gateway('attempt').mockResolvedValue(attemptOf([done(speaking), READING]));
    await pass(4000);
    screen.getByText('See all 2 questions');
  });

  it('goes on counting the wait when the last grading leads into the end of the test', async () => {
    const graded = later();
    gateway('submitWriting').mockReturnValue(graded.promise);
    await sit(attemptOf([{ ...WRITING, tasks: [WRITING.tasks[0]] }]));
    write('Essay');
    await press('Submit for grading');
    await pass(30_000);
    await graded.arrive(attemptOf([done(WRITING)]));
    await pass(1000);
    // 30 s before the grade and 1 s after it; a count begun anew would show about one second.
    screen.getByText(/0:3[12]/);
  });
});

describe('a take', () => {
  // Single tests change it. A take's length comes from its `durationMs` and not from the time that
  // passes, so 9 s of recording can give 3 seconds.
  let microphone: ReturnType<typeof standInRecorder>['device'];
  const SPEAKING = {
    skill: 'speaking',
    parts: [
      { id: 'p0', questions: [{ id: 'a', text: 'Where?' }] },
      { id: 'p1', questions: [{ id: 'b', text: 'Why?' }] },
    ],
  };

  beforeEach(() => {
    const { device, recorder } = standInRecorder();
    microphone = device;
    Object.assign(services.recorder, recorder);
    jest.spyOn(audioFiles, 'write').mockReturnValue('file:///restored.wav');
    jest.spyOn(services.audio, 'playSample').mockResolvedValue('ended');
  });

  // `thenMs` runs after the tap: it is the time to speak after a start, and the time that the
  // upload has after a stop.
  async function tapMicrophone(name: string, thenMs: number) {
    await pass(400);
    fireEvent(screen.getByRole('button', { name }), 'accessibilityTap');
    await pass(thenMs);
  }

  async function openSpeaking(more: object = {}) {
    const school = standInChangingGateway({ ...SPEAKING, ...more }, READING);
    gateway('speakingAudio').mockResolvedValue({ audioUrl: null, text: null });
    await sit();
    // Reads the gateway afresh at each call, and gives undefined until a take for the first
    // question has arrived.
    return { school, secondsOf: () => school.section('speaking').parts?.[0]?.questions[0]?.seconds };
  }

  it('whose upload breaks off at the section’s end goes out again by itself', async () => {
    const { secondsOf } = await openSpeaking({ deadline_at: deadlineIn(10) });
    gateway('uploadSpeaking').mockRejectedValueOnce(new ServiceError('network'));
    // A question that was asked without a connection hangs on when there is one again.
    gateway('attempt').mockImplementation(() => new Promise(() => {}));
    // No tap stops this take; the section's end does, and sends it.
    await tapMicrophone('Record your answer', 9000);
    await pass(100);
    expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
    // The second upload can't wait for news of the attempt, which never comes here.
    await pass(4000);
    expect(secondsOf()).toBe(3);
  });

  it('whose upload hangs goes out again as soon as that is given up', async () => {
    const { secondsOf } = await openSpeaking({ deadline_at: deadlineIn(60) });
    gateway('uploadSpeaking').mockImplementationOnce(isStuck);
    await tapMicrophone('Record your answer', 3000);
    await tapMicrophone('Stop recording', 29_000);
    // After 29 s the stuck upload is still the only one; within 2 s more it is given up and a
    // second one has brought the take.
    expect(gateway('uploadSpeaking')).toHaveBeenCalledTimes(1);
    await pass(2000);
    expect(secondsOf()).toBe(3);
    screen.getByText('Next question');
  });

  it('whose upload hangs after the time is up goes out again while the gateway still takes it', async () => {
    const { secondsOf } = await openSpeaking({ deadline_at: deadlineIn(10) });
    gateway('uploadSpeaking').mockImplementationOnce(isStuck);
    await tapMicrophone('Record your answer', 9000);
    // 11 s are enough here, where the case before saw no second upload after 29 s: once the time
    // is up, the take goes out again sooner.
    await pass(11_000);
    expect(secondsOf()).toBe(3);
  });

  it('isn’t taken for arrived because it was short', async () => {
    const { secondsOf } = await openSpeaking();
    microphone.durationMs = 700;
    // Fails without the gateway having heard anything, so the 0.7 seconds must come from a second
    // upload.
    gateway('uploadSpeaking').mockRejectedValueOnce(new ServiceError('network'));
    await tapMicrophone('Record your answer', 700);
    await tapMicrophone('Stop recording', 15_000);
    expect(secondsOf()).toBe(0.7);
  });

  it('counts once where only its answer got lost, though the gateway leaves out the pauses', async () => {
    const { school, secondsOf } = await openSpeaking();
    // An earlier take of 7 seconds. Closing and reopening the screen lets it start from them.
    school.hear('speaking', 'a', 7);
    await press('Close');
    await pass(1000);
    act(() => router.push('/exam/attempt'));
    await pass(1000);
    gateway('uploadSpeaking').mockImplementationOnce(
      leaves(() => {
        // The take arrives but counts 1 second, without its pauses. The reply and the next reading
        // of the attempt both fail, so at first this screen can't tell that it did.
        school.hear('speaking', 'a', 1);
        gateway('attempt').mockRejectedValueOnce(new ServiceError('network'));
        throw new ServiceError('network');
      }),
    );
    await pass(400);
    await press('Keep talking');
    await pass(3000);
    await tapMicrophone('Stop recording', 100);
    screen.getByText(/Connection lost/);
    await pass(15_000);
    // 7 and 1: sending the same take again would have added to it.
    expect(secondsOf()).toBe(8);
    screen.getByText('Next question');
  });

  it.each([
    ['the microphone', () => tapMicrophone('Stop recording', 100)],
    ['a call', () => act(() => setAppState('background'))],
  ])('that %s cut off is kept, and the learner is told that they can say the rest', async (by, end) => {
    const { secondsOf } = await openSpeaking();
    // The microphone reports the cut when the take is stopped, while a call shows in the app going
    // to the background. Either way the 3 seconds have to reach the gateway.
    microphone.isCutOff = by === 'the microphone';
    await tapMicrophone('Record your answer', 3000);
    await end();
    await pass(100);
    act(() => setAppState('active'));
    screen.getByText(/Your answer was interrupted/);
    expect(secondsOf()).toBe(3);
    await pass(400);
    await press('Keep talking');
    expect(screen.queryByText(/Your answer was interrupted/)).toBeNull();
  });
});
