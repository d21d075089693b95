/*
 * Walks through an exam attempt as a learner would, by labels, buttons and roles, and checks both
 * what is shown and what the gateway was asked. A test usually prepares the gateway's answers,
 * opens the attempt with `sit`, and then types, presses and lets time go by with `pass`. Changing
 * the answer to `attempt` midway plays a gateway that is further than the device. Many expected
 * counts and waits follow from the rhythm in which the runner asks again, which comes to three
 * seconds here, so a change of that rhythm shows up in these numbers.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { wait } from '@/core/wait';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE } from '@/services/http/exam/exam.records';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { here, later, pass, press } from '@/shell/testing/walk';
import { deadlineIn } from './clocks/deadline';
import { hasLocalDraft, loadActive, saveActive, saveDraft } from './drafts/exam-drafts';
import { attemptOf, done, LISTENING, READING, type WireSection, WRITING } from './testing/attempts';
import { standInChangingGateway } from './testing/changing-gateway';
import { gateway, insistOn, sit, standInExam } from './testing/sit';

const setAppState = standInAppState();
standInExam();

const FINISHED = { status: 'finished' };
/**
 * Hands over the whole new text, so a second call replaces what the first one typed.
 */
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const clock = () => screen.getByRole('timer').props['accessibilityLabel'];

/** The next submission fails, and from then on the attempt is as given, or can't be read. */
const failSubmission = (failure: ServiceError, next: ExamAttempt | null) =>
  gateway('submitAnswers').mockImplementationOnce(async () => {
    // Changed inside the mock, at the moment of the failure, so that reads before the submission
    // still get the old attempt. With null the attempt stays unreadable until the test gives
    // another answer.
    if (next) gateway('attempt').mockResolvedValue(next);
    else gateway('attempt').mockRejectedValue(new ServiceError('network'));
    throw failure;
  });

/**
 * Leaves question 2 unanswered, and puts blanks around the first answer, which the first test
 * expects to be gone on arrival. It ends with the press, so the caller's mock decides what becomes
 * of the submission.
 */
async function submitReading() {
  await press('Go to question 1');
  type('Question 1', ' roofs ');
  await press('See all 2 questions');
  await pass(500);
  await press('Submit this section');
}

describe('the attempt', () => {
  it.each([
    ['mock', '/exam/result'],
    ['lesson', '/exam/review'],
  ])('of kind %s is finished once, leaves no draft, and leads to %s', async (kind, address) => {
    const reading = { ...READING, pausable: true };
    // With its one section done but the attempt not finished, the runner comes to the stage
    // `finish` and calls the gateway by itself. The finished attempt then brings it to `done`,
    // where the drafts are cleared.
    gateway('submitAnswers').mockResolvedValue(attemptOf([done(reading)], { kind }));
    gateway('finish').mockResolvedValue(attemptOf([done(reading)], { kind, ...FINISHED }));
    await sit(attemptOf([reading], { kind }));
    await submitReading();
    await pass(1000);
    expect(gateway('submitAnswers')).toHaveBeenCalledWith('general', 'a1', 'reading', { 1: 'roofs' });
    expect(gateway('finish')).toHaveBeenCalledTimes(1);
    expect(here()).toBe(address);
    expect(hasLocalDraft('a1', ['reading'])).toBe(false);
  });

  it('removes the drafts after the closing section has written its last', async () => {
    const reading = { ...READING, pausable: true };
    // The answer to the submission is finished already, so the section closes and the attempt is
    // done in one step. That is the moment at which a last write of the closing section could
    // bring a cleared draft back.
    gateway('submitAnswers').mockResolvedValue(attemptOf([done(reading)], FINISHED));
    await sit(attemptOf([reading]));
    await submitReading();
    expect(hasLocalDraft('a1', ['reading'])).toBe(false);
  });

  it('leaves a failed finish to the learner', async () => {
    gateway('finish').mockRejectedValue(new ServiceError('network'));
    await sit(attemptOf([done(READING)]));
    await pass(60_000);
    // Both calls belong to the one finish that `seeToResult` begins. After its failure the loop
    // there only reads the attempt, so the rest of the minute adds none, and the next finish comes
    // from the press.
    expect(gateway('finish')).toHaveBeenCalledTimes(2);
    gateway('finish').mockResolvedValue(attemptOf([done(READING)], FINISHED));
    await press('Try again');
    expect(here()).toBe('/exam/result');
  });

  it('is looked at in the same rhythm however often a failed finish is tried again, and not after the learner has left', async () => {
    gateway('finish').mockRejectedValue(new ServiceError('rate_limited'));
    await sit(attemptOf([done(READING)]));
    for (let tries = 1; tries <= 5; tries += 1) await press('Try again');
    gateway('attempt').mockClear();
    await pass(30_000);
    // Ten reads in 30 seconds are one every three seconds, from a single loop. If each of the five
    // presses had begun a loop of its own, there would be several times as many.
    expect(gateway('attempt')).toHaveBeenCalledTimes(10);
    // Leaving sets `isLeft`, which ends the loop of `seeToResult` at its next round.
    await press('Close');
    gateway('attempt').mockClear();
    await pass(30_000);
    expect(gateway('attempt')).not.toHaveBeenCalled();
  });

  it.each<[ServiceErrorCode, string]>([
    ['grading_in_progress', 'AI is grading your work'],
    ['server_error', 'Try again'],
  ])('is followed to its result, though a proxy gave up on the finish, and then came %s', async (code, shown) => {
    // The finish is refused to the end of the test, so it is only by reading the attempt that the
    // learner can get to the result. After `grading_in_progress` the screen goes on waiting; after
    // a second `server_error` the failure is told, and the attempt is read all the same.
    gateway('finish').mockRejectedValueOnce(new ServiceError('server_error')).mockRejectedValue(new ServiceError(code));
    await sit(attemptOf([done(READING)]));
    await pass(10_000);
    screen.getByText(shown);
    gateway('attempt').mockResolvedValue(attemptOf([done(READING)], FINISHED));
    // Longer than the three seconds between two reads, so that at least one of them finds the
    // finished attempt.
    await pass(4000);
    expect(here()).toBe('/exam/result');
  });

  it.each<ServiceErrorCode>(['network', 'server_error', 'section_closed', 'grading_in_progress'])(
    'goes on without a word when the section turns out to be closed after %s',
    async (code) => {
      await sit(attemptOf([READING, WRITING]));
      // The runner knew of no closed section and now reads of one, so its step goes from 0 to 1.
      // For `settled` that counts as success: it returns the attempt instead of throwing, and no
      // error is set.
      failSubmission(new ServiceError(code), attemptOf([done(READING), WRITING]));
      await submitReading();
      screen.getByRole('button', { name: 'Submit for grading' });
      expect(screen.queryByRole('alert')).toBeNull();
    },
  );

  it.each<[ServiceErrorCode, RegExp]>([
    ['rate_limited', /grader is busy/],
    ['server_error', /Could not save/],
    ['network', /Connection lost/],
    ['section_closed', /already been closed/],
    ['not_found', /no longer exists/],
  ])('tells of %s, and submits again', async (code, text) => {
    await sit(attemptOf([READING]));
    // As the attempt can't be read, `settled` can't find out whether the section was closed. It
    // passes the failure on, and `attemptErrorKey` picks the words by its code.
    failSubmission(new ServiceError(code), null);
    await submitReading();
    screen.getByText(text);
    gateway('attempt').mockResolvedValue(attemptOf([READING]));
    await press('Submit this section');
    // One call for each press: the failure alone has led to no further submission.
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(2);
  });
});

describe('a timed test that has run without the learner', () => {
  // Of ten minutes 400 seconds are left, so 200 had gone by before the attempt was opened here.
  const listening = { ...LISTENING, minutes: 10, deadline_at: deadlineIn(400) };
  const late = { ...done(LISTENING), late: true };

  it.each([
    ['in its first section', [listening, READING], 0],
    ['in a later one', [late, { ...READING, deadline_at: deadlineIn(600) }], 1],
    ['to its end', [late, { ...done(READING), late: true }], 2],
  ])('%s can be started over, or gone on with', async (_, sections, closed) => {
    await sit(attemptOf(sections));
    screen.getByText(new RegExp(`^${closed} of 2 sections submitted`));
    // While `isUnseen` is set, `useAttemptRunner` treats the stage as undefined. So even with both
    // sections closed the finish waits for the learner's choice.
    expect(gateway('finish')).not.toHaveBeenCalled();
    gateway('startAttempt').mockRejectedValueOnce(new ServiceError('lane_busy'));
    await press('Start over');
    expect(gateway('startAttempt')).toHaveBeenCalledWith('general', 'm1', { restart: true });
    screen.getByText(/busy/);
    gateway('startAttempt').mockResolvedValueOnce(attemptOf(sections));
    await pass(400);
    await press('Continue');
    await pass(400);
    expect(screen.queryByText(/in progress/)).toBeNull();
    // Going on leads to a finish only where both sections are closed; in the other rows there is
    // still one to work on.
    expect(gateway('finish')).toHaveBeenCalledTimes(closed === 2 ? 1 : 0);
  });

  it('isn’t called that while the learner only reads it', async () => {
    await sit(attemptOf([{ ...READING, deadline_at: deadlineIn(600) }]));
    await pass(60_000);
    // Coming back reads the attempt again, by now with a minute gone. `takeOver` checks
    // `runsUnseen` for the first answer only, so this one can't raise the question about starting
    // over.
    act(() => setAppState('background'));
    act(() => setAppState('active'));
    await pass(500);
    screen.getByText('See all 2 questions');
  });
});

describe('answers that were corrected after a submission in doubt', () => {
  const lost = new ServiceError('server_error');
  const open = attemptOf([READING, WRITING]);
  const closed = attemptOf([done(READING), WRITING]);

  // Each row gives what the gateway answers just before the second submission, how that submission
  // fails, and what is shown then. '2' is the number of the question whose correction was missed,
  // and 'Prompt t1' is the writing section, opened without such a notice.
  it.each([
    ['are told as missed where the first submission arrived', closed, lost, '2'],
    ['are told as missed where it arrived just before theirs', open, new ServiceError('section_closed'), '2'],
    ['count where it is theirs that arrived', open, lost, 'Prompt t1'],
    ['are told as missed where the gateway could not be asked first', null, lost, '2'],
  ])('%s', async (_, before, failure, shown) => {
    await sit(open);
    // The submission fails and the attempt can't be read, so the device doesn't know whether its
    // first answers arrived.
    failSubmission(lost, null);
    await submitReading();
    failSubmission(failure, closed);
    await press('Question 2, unanswered');
    type('Question 2', 'more');
    await press('See all 2 questions');
    await pass(500);
    // Only the next read gives `before`, or fails where that is null; the ones after it find the
    // section closed. So the rows differ in what could be known before the corrected answers were
    // sent.
    gateway('attempt')
      .mockResolvedValue(closed)
      .mockImplementationOnce(async () => before ?? Promise.reject(lost));
    await press('Submit this section');
    screen.getByText(shown);
  });
});

describe('a submission whose answer is late', () => {
  it('neither locks the next section nor leads back to it', async () => {
    const timed = { ...READING, deadline_at: deadlineIn(600) };
    const second = { ...READING, key: 'second' };
    // Held back until `arrive` is called, by which time the learner is two sections further.
    const answer = later();
    gateway('submitAnswers').mockReturnValueOnce(answer.promise);
    await sit(attemptOf([timed, second, WRITING]));
    await submitReading();
    // Read while the first submission still hangs, this takes the runner from step 0 to step 1 and
    // opens the second section.
    gateway('attempt').mockResolvedValue(attemptOf([done(timed), second, WRITING]));
    act(() => setAppState('background'));
    act(() => setAppState('active'));
    await pass(500);

    gateway('submitAnswers').mockResolvedValue(attemptOf([done(timed), done(second), WRITING]));
    // Requests are kept by section key, so the one that hangs for `reading` doesn't stand in the
    // way of the one for `second`.
    await submitReading();
    // This attempt has one section done, while the runner already knows of two. `takeOver` drops
    // what is behind, or the learner would be led back to the second section.
    await answer.arrive(attemptOf([done(timed), second, WRITING]));
    screen.getByText('Prompt t1');
  });
});

describe('the clock', () => {
  it('sends the newest answers shortly before the deadline, once, and says so', async () => {
    await sit(attemptOf([{ ...READING, deadline_at: deadlineIn(20) }]));
    await press('Go to question 1');
    // After 16.9 of the 20 seconds nothing has been sent, and after 18.1 it has. So the hand-in
    // begins some two to three seconds before the deadline, and words typed just before that still
    // have to be in it.
    await pass(16_900);
    type('Question 1', 'last words');
    expect(gateway('submitAnswers')).not.toHaveBeenCalled();
    await pass(1200);
    screen.getByText(/Time is up/);
    screen.getByText('Review 2 questions');
    await pass(10_000);
    // In `seeToEnd` the first submission is due in any case, a further one only after a failure.
    // Ten more seconds therefore add no call.
    expect(gateway('submitAnswers').mock.calls).toEqual([['general', 'a1', 'reading', { 1: 'last words' }]]);
  });

  it.each([
    ['answers', READING, 'Question 1', { 1: 'last words' }],
    ['essays', { ...WRITING, tasks: [WRITING.tasks[0]] }, 'Your writing', { t1: 'last words' }],
  ])('hands in %s at once when the last draft hangs at its end', async (_, section, field, handedIn) => {
    const school = standInChangingGateway({ ...section, deadline_at: deadlineIn(20) });
    await sit();
    if (section.skill === 'reading') await press('Go to question 1');
    await pass(2000);
    type(field, 'first words');
    await pass(12_000);
    // Begun at about 14 seconds, this save hangs until 24. The check comes at about 21, so the
    // hand-in can't have waited for the save to end.
    gateway('saveDraft').mockImplementation(() => wait(10_000).then(() => Promise.reject(new ServiceError('network'))));
    type(field, 'last words');
    await pass(7000);
    expect(school.section(section.skill).handedIn).toEqual(handedIn);
  });

  it.each([
    ['answers', 'are refused', READING, 'Question 1', { answers: { 1: 'last words' } }],
    ['essays', 'wait for the grader', WRITING, 'Your writing', { texts: { t1: 'last words' } }],
  ])('has %s that %s at its end in the draft, though earlier ones got lost', async (_, __, section, field, draft) => {
    const school = standInChangingGateway({ ...section, deadline_at: deadlineIn(20) });
    const lost = new ServiceError('network');
    gateway('saveDraft').mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    gateway('submitAnswers').mockRejectedValue(new ServiceError('rate_limited'));
    gateway('submitWriting').mockReturnValue(later().promise);
    await sit();
    if (section.skill === 'reading') await press('Go to question 1');
    type(field, 'first words');
    await pass(14_000);
    type(field, 'last words');
    await pass(9000);
    // About 23 seconds have gone by, and the gateway has accepted no submission: one kind is
    // refused, the other never answered. The last words can only have come by the draft, which
    // `seeToEnd` goes on sending with `readAndSave` while the section is open.
    expect(school.section(section.skill).draft).toMatchObject(draft);
  });

  it('hands in by itself once the gateway is back after the deadline, though not for ever', async () => {
    const attempt = attemptOf([{ ...READING, deadline_at: deadlineIn(5) }]);
    await sit(attempt);
    gateway('attempt').mockRejectedValue(new ServiceError('network'));
    gateway('submitAnswers').mockRejectedValue(new ServiceError('network'));
    await pass(15_000);
    // `seeToEnd` reads the attempt before it hands anything in, and while that read fails it goes
    // straight to the next round.
    expect(gateway('submitAnswers')).not.toHaveBeenCalled();
    gateway('attempt').mockResolvedValue(attempt);
    await pass(3000);
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(1);
    await pass(60_000);
    // The first submission and three more after failures make up `MOST_SUBMISSIONS`. A minute has
    // room for about twenty rounds, so it is the limit that stops them and not the time.
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(4);
  });

  it.each([
    ['leaves the section to another device that is still in use', 5, []],
    ['hands in what another device has left', 600, [{ 1: 'there' }]],
  ])('of a device that was laid aside %s', async (_, secondsAgo, handedIn) => {
    const timed = { ...READING, deadline_at: deadlineIn(30) };
    saveDraft('a1', 'reading', { answers: { 1: 'here' }, savedAt: '2020-01-01T10:00:00.000Z' });
    await sit(attemptOf([timed]));
    // Counted from the start, 5 seconds ago at the deadline gives a draft saved at second 25, by a
    // device still at work. With 600 it was saved 570 seconds before the start: newer than the one
    // stored here, but left alone since.
    const draft = { answers: { 1: 'there' }, saved_at: deadlineIn(30 - secondsAgo) };
    gateway('attempt').mockResolvedValue(attemptOf([{ ...timed, draft }]));
    await pass(32_000);
    // The fourth argument holds the answers. In the second row they are the other device's,
    // because its draft is newer than the one from 2020.
    expect(gateway('submitAnswers').mock.calls.map((call) => call[3])).toEqual(handedIn);
  });

  it('hands in the work of a learner who only thinks, also through a slow gateway', async () => {
    const attempt = attemptOf([{ ...READING, deadline_at: deadlineIn(30) }]);
    await sit(attempt);
    // `seeToEnd` waits for a read before it hands in, and here that takes four seconds. Nothing is
    // typed either, so the hand-in may depend neither on a quick answer nor on there being any
    // work.
    gateway('attempt').mockImplementation(() => wait(4000).then(() => attempt));
    await pass(33_000);
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(1);
  });

  it('does not submit again while the learner’s own submission runs', async () => {
    await sit(attemptOf([{ ...READING, deadline_at: deadlineIn(5) }]));
    // The time runs out while this submission is under way. `seeToEnd` hands in only when
    // `state.busy` is null, so it keeps back its own.
    await submitReading();
    await pass(10_000);
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(1);
  });

  it('of a pausable section counts neither the time away nor a clock that is set, and goes on from the last visit', async () => {
    // The device has counted 580 seconds and the gateway 300. The larger count holds, which leaves
    // 20 of the 600 seconds.
    saveActive('a1', 'reading', 580);
    await sit(attemptOf([{ ...READING, pausable: true, active_s: 300 }]));
    await pass(3000);
    // Puts the date an hour ahead without firing any timer. Time worked out from the date would be
    // over at once.
    jest.setSystemTime(Date.now() + 3_600_000);
    act(() => setAppState('background'));
    await pass(1_200_000);
    expect(gateway('saveDraft').mock.lastCall?.[3]).toEqual({ activeS: loadActive('a1', 'reading') });
    act(() => setAppState('active'));
    // 580 seconds and the 3 before the pause make 583, so 17 are left, or 16 if a tick has gone
    // by. Neither the hour nor the 20 minutes away has been counted.
    expect(clock()).toMatch(/^0:1[67] left/);
    await pass(15_000);
    expect(gateway('submitAnswers')).not.toHaveBeenCalled();
    await pass(2000);
    // 15 and 2 more seconds bring 583 to 600, and the section is handed in at that point and not
    // at 598.
    expect(loadActive('a1', 'reading')).toBe(600);
    expect(gateway('submitAnswers')).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['writing', WRITING, () => insistOn('Submit for grading')],
    ['reading', READING, submitReading],
  ])('of a pausable section stands while the %s is locked for its submission', async (_, section, submit) => {
    await sit(attemptOf([{ ...section, pausable: true }]));
    await submit();
    const before = clock();
    await pass(60_000);
    expect(clock()).toBe(before);
  });
});

describe('a section that the gateway closed without this device', () => {
  const closed = (section: WireSection, draft?: object) => ({ ...done(section), late: true, draft });
  // A minute apart. The draft on this device is saved at `LATER`, so one at the gateway from
  // `EARLIER` is the older of the two.
  const [EARLIER, LATER] = ['2020-01-01T10:00:00.000Z', '2020-01-01T10:01:00.000Z'];

  it.each([false, true])('shows the essay that never arrived before it finishes (device full: %s)', async (isFull) => {
    const writing = { ...WRITING, deadline_at: deadlineIn(5) };
    await sit(attemptOf([writing]));
    for (const operation of ['attempt', 'saveDraft', 'submitWriting'] as const) {
      gateway(operation).mockRejectedValue(new ServiceError('network'));
    }
    const full = jest.spyOn(keyValueStore, 'set');
    if (isFull) {
      // No write gets through, so in this run the essay that is shown later can't come from the
      // device's storage.
      full.mockImplementation(() => {
        throw new Error('full');
      });
    }
    type('Your writing', 'Written in a tunnel');
    await pass(30_000);
    full.mockRestore();
    screen.getByText(/has not been handed in yet/);
    expect(screen.queryByText(/work is safe/)).toBeNull();

    gateway('attempt').mockResolvedValue(attemptOf([closed(writing)]));
    await pass(4000);
    screen.getByText('Written in a tunnel');
    await pass(20_000);
    // While there is missed work, the runner's hook holds the finish back, however long the
    // learner takes to read it.
    expect(gateway('finish')).not.toHaveBeenCalled();
    await press('Continue');
    expect(gateway('finish')).toHaveBeenCalledTimes(1);
    // The wait isn't counted while missed work is shown, so it begins with the press on Continue
    // and not 20 seconds earlier.
    screen.getByText(/Waited 0:00/);
  });

  it.each([
    ['that never arrived', closed(READING), '1, 2'],
    ['that were changed since', closed(READING, { answers: { 1: 'roofs', 2: 'less' }, saved_at: EARLIER }), '2'],
    ['unless all arrived', closed(READING, { answers: { 1: 'roofs', 2: 'more' }, saved_at: EARLIER }), null],
    ['unless another device went on', closed(READING, { answers: {}, saved_at: deadlineIn(0) }), null],
    ['that another device left out when it submitted', done(READING), '1, 2'],
  ])('names the answers on return %s', async (_, reading, numbers) => {
    // The blank after `roofs` doesn't count as a change: where the gateway holds 'roofs' and
    // 'less', only question 2 is named.
    saveDraft('a1', 'reading', { answers: { 1: 'roofs ', 2: 'more' }, savedAt: LATER });
    await sit(attemptOf([reading, WRITING]));
    screen.getByText(numbers ?? 'Prompt t1');
  });
});

describe('writing', () => {
  const sent = () => gateway('submitWriting').mock.calls.map(([, , , task, text]) => `${task}: ${text}`);

  it('leads to the task that is too short, and sends again only what the gateway does not hold', async () => {
    const school = standInChangingGateway(WRITING);
    gateway('submitWriting').mockImplementation(async (_exam, _id, key, task, text) => {
      // The text is kept before the task is refused, so the gateway also holds the one that it
      // finds too short.
      school.holdText(key, task, text);
      if (task === 't2') throw new ServiceError('too_short', '', { task_id: 't2' });
      return school.attempt();
    });
    await sit();
    type('Your writing', 'one  two');
    // Two blanks in a row don't make a further word.
    screen.getByText('2/3 words');
    await press('Submit for grading');
    screen.getByText(/^1 task is empty/);
    expect(sent()).toEqual([]);
    await press('Keep going');
    await insistOn('Submit for grading');
    screen.getByText('Prompt t2');
    type('Your writing', 'more');
    await press('Submit for grading');
    await press('Task 1', 'tab');
    type('Your writing', 'changed');
    await press('Submit for grading');
    // The first round sends both tasks, the second leaves out `t1`, whose text is unchanged, and
    // the third sends it again because it was edited. The last task goes out in each round, even
    // when the gateway already holds 'more'.
    expect(sent()).toEqual(['t1: one  two', 't2: ', 't2: more', 't1: changed', 't2: more']);
    screen.getByText('Prompt t2');
  });

  it('says that a task is missing which the exam needs, before the grader is kept busy with the others', async () => {
    gateway('profile').mockResolvedValue(DEFAULT_EXAM_PROFILE);
    await sit(attemptOf([WRITING]));
    type('Your writing', 'My essay');
    await press('Submit for grading');
    screen.getByText(/^This task is empty/);
    screen.getByText('Prompt t2');
    screen.getByText('End the test without this section');
    // `refuseBlank` makes the error that the gateway would have sent, with `t2` as its task. The
    // screen turns to that task without a call.
    expect(sent()).toEqual([]);
    type('Your writing', 'My letter');
    await press('Submit for grading');
    expect(sent()).toEqual(['t1: My essay']);
  });

  it('asks before it ends the test, and says what can no longer be taken', async () => {
    gateway('submitWriting').mockRejectedValue(new ServiceError('too_short'));
    gateway('finish').mockReturnValue(later<ExamAttempt>().promise);
    await sit(attemptOf([WRITING, READING]));
    await insistOn('Submit for grading');
    const end = 'End the test without this section';
    await press(end);
    screen.getByText(/still to come: Reading\.$/);
    expect(gateway('finish')).not.toHaveBeenCalled();
    await press('Keep going');
    await insistOn(end);
    expect(gateway('finish')).toHaveBeenCalledTimes(1);
    screen.getByText(/Waited 0:0/);
    expect(screen.getByLabelText('Your writing').props['editable']).toBe(false);
  });

  it('sends what was written when time is up before a choice, and leaves a way on', async () => {
    const writing = {
      ...WRITING,
      deadline_at: deadlineIn(5),
      tasks: [WRITING.tasks[0], { ...WRITING.tasks[1], choice_group: 'essay' }],
      choices: [{ group: 'essay', pick: 1, of: 1, options: ['t2'] }],
    };
    saveDraft('a1', 'writing', { texts: { t1: 'my letter' } });
    // The submission is accepted, but the section stays open. So the step doesn't change, and the
    // learner gets on only when a later read finds the section done.
    gateway('submitWriting').mockResolvedValue(attemptOf([writing, READING]));
    await sit(attemptOf([writing, READING]));
    await pass(5000);
    // `t2` belongs to a group from which nothing was chosen, and is left out. `t1` belongs to
    // none, and is sent.
    expect(sent()).toEqual(['t1: my letter']);
    screen.getByText(/Time ran out before you chose/);
    screen.getByRole('button', { name: 'End the test without this section' });
    gateway('attempt').mockResolvedValue(attemptOf([done(writing), READING]));
    await pass(3000);
    screen.getByText('See all 2 questions');
  });

  it('sends the words added to a text that was too short at the deadline, and follows the closing', async () => {
    const writing = { ...WRITING, deadline_at: deadlineIn(5) };
    gateway('submitWriting').mockRejectedValue(new ServiceError('too_short', '', { task_id: 't1' }));
    await sit(attemptOf([writing, READING]));
    await pass(5000);
    type('Your writing', 'more');
    // A phone's field that isn't handed its text falls back to an older one when it is locked.
    expect(screen.getByLabelText('Your writing').props['value']).toBe('more');
    await pass(3000);
    expect(gateway('saveDraft').mock.lastCall?.[3]).toMatchObject({ texts: { t1: 'more' } });
    gateway('attempt').mockResolvedValue(attemptOf([done(writing), READING]));
    await pass(3000);
    screen.getByText('See all 2 questions');
    // A text that is too short isn't handed in again by `seeToEnd`, unlike after other failures,
    // as the learner has to add to it. The added words reach the gateway by the draft alone.
    expect(sent()).toEqual(['t1: ']);
  });

  it('stays locked for a learner who leaves during the grading and comes back, and follows its end', async () => {
    const graded = later();
    // The first task is answered at once and the second is held back, so the learner leaves while
    // the grader has the last one.
    gateway('submitWriting')
      .mockResolvedValueOnce(attemptOf([WRITING, READING]))
      .mockReturnValueOnce(graded.promise);
    await sit(attemptOf([WRITING, READING]));
    await insistOn('Submit for grading');
    await press('Close');
    await pass(60_000);
    act(() => router.push('/exam/attempt'));
    await pass(1000);
    expect(screen.getByLabelText('Your writing').props['editable']).toBe(false);
    // The request outlives the screen, and the new runner takes over the time at which it began.
    // The minute away is therefore part of the wait.
    screen.getByText(/Waited 1:0/);
    await graded.arrive(attemptOf([done(WRITING), READING]));
    screen.getByText('See all 2 questions');
    // One call for each task: coming back has joined the request under way and sent nothing.
    expect(sent()).toHaveLength(2);
  });

  it('keeps the essay locked while it is graded behind a proxy that gave up, and follows its end', async () => {
    const writing = { ...WRITING, tasks: [WRITING.tasks[0]] };
    await sit(attemptOf([writing, READING]));
    type('Your writing', 'my essay');
    // First the proxy gives up, then the gateway says that it is still grading, and at last that
    // the section is closed. None of the three may be told as a failure.
    gateway('submitWriting')
      .mockRejectedValueOnce(new ServiceError('server_error'))
      .mockRejectedValueOnce(new ServiceError('grading_in_progress'))
      .mockRejectedValue(new ServiceError('section_closed'));
    const graded = { ...writing, tasks: [{ ...writing.tasks[0], text: 'my essay' }] };
    gateway('attempt').mockResolvedValue(attemptOf([graded, READING]));
    await press('Submit for grading');
    expect(screen.getByLabelText('Your writing').props['editable']).toBe(false);
    expect(screen.queryByRole('alert')).toBeNull();
    gateway('attempt').mockResolvedValue(attemptOf([done(graded), READING]));
    await pass(4000);
    screen.getByText('See all 2 questions');
  });

  it('waits while the grader has an essay that was corrected since, and then says what was not graded', async () => {
    const writing = { ...WRITING, tasks: [WRITING.tasks[0]] };
    const graded = { ...writing, tasks: [{ ...writing.tasks[0], text: 'my essay' }] };
    await sit(attemptOf([writing, READING]));
    type('Your writing', 'my essay');
    gateway('submitWriting').mockRejectedValueOnce(new ServiceError('network'));
    gateway('attempt').mockRejectedValue(new ServiceError('network'));
    await press('Submit for grading');
    screen.getByText(/Connection lost/);

    gateway('submitWriting').mockRejectedValue(new ServiceError('grading_in_progress'));
    gateway('attempt').mockResolvedValue(attemptOf([graded, READING]));
    type('Your writing', 'my better essay');
    await press('Try again');
    await pass(5000);
    expect(screen.getByLabelText('Your writing').props['editable']).toBe(false);
    const draft = { texts: { t1: 'my better essay' }, saved_at: deadlineIn(0) };
    // The better essay did reach the gateway, but only as a draft. The closed task still has the
    // old text, so the newer one is shown as work that wasn't graded.
    gateway('attempt').mockResolvedValue(attemptOf([{ ...done(graded), draft }, READING]));
    await pass(4000);
    screen.getByText('my better essay');
    await press('Continue');
    screen.getByText('See all 2 questions');
  });

  it.each([
    ['shows', '2020-01-01T10:01:00.000Z', 'From the tablet'],
    ['is not held up by', '2020-01-01T09:59:00.000Z', 'From the phone'],
  ])('on return %s what another device saved at %s', async (_, saved_at, shown) => {
    // Saved at 10:00, between the two times in the table: the tablet's text from 10:01 replaces
    // it, the one from 09:59 doesn't.
    saveDraft('a1', 'writing', { texts: { t1: 'From the phone' }, savedAt: '2020-01-01T10:00:00.000Z' });
    await sit(attemptOf([WRITING]));
    gateway('attempt').mockResolvedValue(
      attemptOf([{ ...WRITING, draft: { texts: { t1: 'From the tablet' }, saved_at } }]),
    );
    act(() => setAppState('background'));
    act(() => setAppState('active'));
    await pass(500);
    expect(screen.getByLabelText('Your writing').props['value']).toBe(shown);
  });

  it('does not send words that waited for the gateway after the later ones of another device', async () => {
    saveDraft('a1', 'writing', { texts: { t1: 'From the phone' }, savedAt: '2020-01-01T10:00:00.000Z' });
    gateway('saveDraft').mockRejectedValue(new ServiceError('network'));
    await sit(attemptOf([WRITING]));
    await pass(3000);
    const draft = { texts: { t1: 'From the tablet' }, saved_at: '2020-01-01T10:01:00.000Z' };
    gateway('attempt').mockResolvedValue(attemptOf([{ ...WRITING, draft }]));
    // Forgets the failed attempts at saving, so the check below counts only what is sent once the
    // tablet's later draft can be read.
    gateway('saveDraft').mockClear();
    await pass(60_000);
    expect(gateway('saveDraft')).not.toHaveBeenCalled();
    expect(screen.getByLabelText('Your writing').props['value']).toBe('From the tablet');
  });

  it.each([
    ['t1', null],
    ['t2', /earlier choice/],
    [null, /Could not save/],
  ])('never offers to submit as the way on from a choice in doubt (the gateway holds %s)', async (held, told) => {
    const choosing = (chosen: string | null) =>
      attemptOf([
        {
          ...WRITING,
          tasks: WRITING.tasks.map((task) => ({ ...task, choice_group: 'essay' })),
          choices: [{ group: 'essay', pick: 1, of: 2, options: ['t1', 't2'], chosen }],
        },
      ]);
    await sit(choosing(null));
    gateway('saveChoice').mockRejectedValue(new ServiceError('server_error'));
    // Every refused choice makes `settled` ask the gateway. If it holds `t1`, the choice got
    // through and nothing is told; if it holds `t2`, an earlier choice is reported; with null the
    // failure itself stands.
    gateway('attempt').mockResolvedValue(choosing(held));
    await pass(500);
    await press('Prompt t1', 'radio');
    // `getByRole` fails on two matches, so this also makes sure that the message about the choice
    // has no submit button of its own.
    screen.getByRole('button', { name: 'Submit for grading' });
    if (told) screen.getByText(told);
    else expect(screen.queryByRole('alert')).toBeNull();
  });

  it.each([
    ['goes on with the grading', 'my essay', false],
    ['leaves the editor to a learner who had written on', 'my essay, and more', true],
  ])('after a restart during the grading %s', async (_, written, isEditable) => {
    const writing = { ...WRITING, tasks: [{ ...WRITING.tasks[0], text: 'my essay' }] };
    // `handedIn` is what was sent before the restart. Where the draft still equals it the editor
    // stays locked for the grader, and where words were added it is open.
    saveDraft('a1', 'writing', { texts: { t1: written }, handedIn: { t1: 'my essay' } });
    gateway('submitWriting').mockRejectedValue(new ServiceError('grading_in_progress'));
    await sit(attemptOf([writing, READING]));
    await pass(7000);
    expect(screen.getByLabelText('Your writing').props['editable']).toBe(isEditable);
    gateway('submitWriting').mockRejectedValue(new ServiceError('section_closed'));
    gateway('attempt').mockResolvedValue(attemptOf([done(writing), READING]));
    await pass(3000);
    // The locked editor gives way to the next section as soon as the grading is over. A learner
    // who is still writing isn't taken there.
    expect(screen.queryAllByText('See all 2 questions')).toHaveLength(isEditable ? 0 : 1);
  });

  it('tells at the first keystroke that the device has no room, until it has', async () => {
    await sit(attemptOf([WRITING]));
    const full = jest.spyOn(keyValueStore, 'set').mockImplementation(() => {
      throw new Error('full');
    });
    type('Your writing', 'O');
    // The notice stands from the write that failed until one succeeds, so storage can work again
    // before it is looked for.
    full.mockRestore();
    screen.getByText(/no room to save/);
    type('Your writing', 'On');
    expect(screen.queryByText(/no room to save/)).toBeNull();
  });
});

it('shows in a gap the words of the chosen option', async () => {
  const questions = [{ n: 1, type: 'cloze', options: [{ id: 'A', text: 'roofs' }] }];
  // What is stored is the id of the option, and the gap has to show its text.
  saveDraft('a1', 'reading', { answers: { 1: 'A' } });
  await sit(attemptOf([{ ...READING, passages: [{ ...READING.passages[0], questions }] }]));
  screen.getByText('1·roofs');
});

describe('listening', () => {
  it('takes back the question about submitting when the time is up', async () => {
    await sit(attemptOf([{ ...LISTENING, deadline_at: deadlineIn(5) }]));
    await press('Submit this section');
    screen.getByText('Submit this section?');
    await pass(5000);
    await pass(1000);
    expect(screen.queryByText('Submit this section?')).toBeNull();
  });

  it('does not count the time away as a wait for a line', async () => {
    await sit(attemptOf([LISTENING]));
    await press('Start listening');
    act(() => setAppState('background'));
    await pass(60_000);
    act(() => setAppState('active'));
    // The wait for a line is given up after about 40 seconds in front of the learner: 39 are too
    // few, and the two below are enough. The 60 seconds away would have gone past that by
    // themselves.
    await pass(39_000);
    expect(screen.queryByText(/Could not load the audio/)).toBeNull();
    await pass(2000);
    screen.getByText(/Could not load the audio/);
  });

  it('plays a line again that was cut or left, and deletes every file that it fetched', async () => {
    const [heard, dropped]: [string[], string[]] = [[], []];
    const sound = later<'ended'>();
    gateway('lineAudio').mockImplementation(async (...[, , , , line]) => ({ audioUrl: `line ${line}`, text: null }));
    const files = jest.spyOn(services.audio, 'fetchFile').mockImplementation(async (url) => `file of ${url}`);
    jest.spyOn(services.audio, 'dropFile').mockImplementation((file) => void dropped.push(file));
    // Notes the line number left over from the file name, then ends the first playing as cut and
    // the second as complete. The third hangs on `sound`, so the app can go to the background in
    // the middle of it.
    jest.spyOn(services.audio, 'playSample').mockImplementation(async (_, { url = '', onStart } = {}) => {
      heard.push(url.replace('file of line ', ''));
      onStart?.('ai');
      return (['stopped', 'ended'] as const)[heard.length - 1] ?? sound.promise;
    });
    await sit(attemptOf([{ ...LISTENING, pausable: true, plays: { plays: 2, mode: 'auto_twice' } }]));
    expect(heard).toEqual(['0', '0', '1']);

    act(() => setAppState('background'));
    await sound.arrive('ended');
    act(() => setAppState('active'));
    screen.getByText('Paused partway');
    expect(gateway('saveDraft').mock.calls.at(0)?.[3]).toMatchObject({ cursor: { part: 0, line: 1 } });
    await press('Close');
    await pass(1000);
    // As many files dropped as were fetched, whether or not they were ever played.
    expect(dropped).toHaveLength(files.mock.calls.length);
  });
});
