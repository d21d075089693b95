/*
 * Walks through the intro, the runner and the result of a check against a gateway that lives in
 * memory. gatewayWith holds one attempt, which submitting and finishing replace and loading reads
 * back. A test then overrides single replies to lose, delay or refuse them, and looks at the page,
 * the alerts and the calls made. Calling take or close directly changes the attempt behind the
 * app's back, which is how another device is played.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Alert } from 'react-native';
import * as v from 'valibot';
import Runner from '@/app/path/check/[id]/index';
import Result from '@/app/path/check/[id]/result';
import Intro from '@/app/path/check/index';
import { resultOf, tap } from '@/blocks/testing/host-kind';
import { i18n } from '@/core/i18n';
import { agree } from '@/platform/testing/agree';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { blockResponse } from '@/services/http/path/blocks.records';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { readDraft } from '@/shell/drafts';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, later, open, pass } from '@/shell/testing/walk';
import { isSnoozed } from '../due/check-schedule';

/**
 * The empty index is where going back ends, and the empty native page is what a link part opens.
 */
const ROUTES = {
  index: Empty,
  native: Empty,
  'path/check/index': Intro,
  'path/check/[id]/index': Runner,
  'path/check/[id]/result': Result,
};
const QUIZ = {
  kind: 'quiz',
  questions: [{ n: 1, type: 'short_answer', ui: 'gap', stem: 'Ten?', options: null, word_limit: null }],
};
const COMMON = { id: 'b', unit: 'u', minutes: 1, skill: null, grading: 'machine', layer: null };
/**
 * Stands for a failure that leaves open whether the gateway did the work. Tests pair it with take
 * or close when the work was done, and use it alone when it wasn't.
 */
const LOST = new ServiceError('server_error');
const SUBMITTED = expect.stringMatching(/^Part 1 has been submitted/);

/** A gateway with one attempt, which closes what it has taken. */
function gatewayWith(blocks: object[], fields: Partial<CheckAttempt> = {}) {
  // Keys come from the place, s1, s2 and so on, so the same QUIZ can be passed several times. The
  // parse makes a malformed block fail here and not later on a page.
  const sections = blocks.map((block, place) => ({
    key: `s${place + 1}`,
    skill: null,
    state: 'todo' as const,
    block: v.parse(blockResponse, { ...COMMON, ...block }),
    result: null,
  }));
  // Replaced as a whole at every change and not altered in place, so a copy that a test took
  // earlier stays as it was. The given fields come last and win over these defaults.
  let held: CheckAttempt = {
    id: 'c',
    kind: 'topic',
    ref: 't',
    status: 'open',
    minutes: 5,
    sections,
    skippedSkills: [],
    result: null,
    ...fields,
  };
  async function take(_id: string, key: string, _kind?: string, answer?: object, _seconds?: number) {
    // The first answer to a part is the one that counts: a later one is refused, as is any answer
    // once the attempt is over.
    const isClosed = held.status !== 'open' || held.sections.some((one) => one.key === key && one.result);
    if (isClosed) throw new ServiceError('section_closed');
    const { answers = {} } = (answer ?? {}) as { answers?: Record<string, string> };
    // What was given is kept in the result, so the app can tell whether a closed part holds the
    // learner's own answer or another. A call without an answer leaves no items.
    const items = Object.entries(answers).map(([n, given]) => ({ key: n, correct: false, given }));
    const result = resultOf({ passed: false, items });
    held = {
      ...held,
      sections: held.sections.map((one) => (one.key === key ? { ...one, state: 'done', result } : one)),
    };
    return result;
  }
  async function close() {
    // Finishing twice is refused with the same code as a closed part, one of the failures after
    // which attemptAfter reads the attempt again.
    if (held.status !== 'open') throw new ServiceError('section_closed');
    held = { ...held, status: 'graded', result: { score: 1, passed: true, bySkill: [], microSkillsChanged: [] } };
    return held;
  }
  // The spies for start and get read the variable when called. A fixed resolved value would go on
  // giving the attempt as it was at the beginning.
  return {
    take,
    close,
    held: () => held,
    start: jest.spyOn(services.checks, 'start').mockImplementation(async () => held),
    get: jest.spyOn(services.checks, 'get').mockImplementation(async () => held),
    submit: jest.spyOn(services.checks, 'submit').mockImplementation(take),
    finish: jest.spyOn(services.checks, 'finish').mockImplementation(close),
  };
}

/**
 * Takes no arguments, so it serves both as a whole reply and as the step after work that was done.
 */
const refuse = () => Promise.reject(LOST);
async function answer(text = 'ten') {
  await pass(400);
  fireEvent.changeText(screen.getByPlaceholderText('Type your answer'), text);
  await tap('Check');
}
const place = () => screen.getByRole('progressbar', { name: /^Part/ }).props.accessibilityLabel;
/**
 * Keeps the message of each alert, its second argument, and leaves out the title.
 */
const told = () => jest.mocked(Alert.alert).mock.calls.map(([, message]) => message);

beforeEach(async () => {
  jest.spyOn(Alert, 'alert').mockReset();
  await i18n.changeLanguage('en');
  // Attempts here mostly share the id 'c', and with it the scope of their drafts and requests, so
  // each test begins in a session of its own.
  endLocalSession('left');
});
afterEach(() => jest.restoreAllMocks());

describe('the runner', () => {
  it('offers no second try, comes back to a skipped part, and finishes with the last answer', async () => {
    const { finish, get } = gatewayWith([QUIZ, QUIZ, QUIZ]);
    await open(ROUTES, '/path/check/c');
    // Set after opening, so that the first load succeeds and a later look at the attempt fails.
    get.mockRejectedValueOnce(LOST);
    await answer();
    expect(screen.queryByText(/try again/i)).toBeNull();
    // Two taps lead from part 1 to part 3, yet the summary counts one skipped part: part 1 had
    // been answered, so only part 2 is left to go back to.
    await tap('Skip this part');
    await tap('Skip this part');
    await answer();
    await tap('Continue');
    screen.getByText(/^You skipped 1 part\./);
    await tap('Go back to them');
    expect(place()).toBe('Part 2/3');
    await answer();
    // The last answer alone doesn't finish the check; Continue does, and once.
    expect(finish).not.toHaveBeenCalled();
    await tap('Continue');
    expect([here(), finish.mock.calls.length]).toEqual(['/path/check/c/result', 1]);
  });

  it('finishes after a link, which is accepted and done in one breath', async () => {
    gatewayWith([{ kind: 'link', feature: 'native', ref: null }]);
    await open(ROUTES, '/path/check/c');
    await tap('Open');
    // Coming back from the empty page is enough for the only part to count, so Continue leads
    // straight to the result.
    act(() => router.back());
    await tap('Continue');
    expect(here()).toBe('/path/check/c/result');
  });

  it('skips nothing while an answer is on its way, and keeps the draft of one that fails', async () => {
    const { submit } = gatewayWith([QUIZ, QUIZ]);
    const slow = later<void>();
    // Rejects without calling take, so the gateway still has the part open when it is asked.
    submit.mockImplementationOnce(() => slow.promise.then(() => Promise.reject(LOST)));
    await open(ROUTES, '/path/check/c');
    await answer();
    // This tap must do nothing while the answer is pending. Otherwise the failure would arrive on
    // part 2, away from the answer it belongs to.
    await tap('Skip this part');
    await slow.arrive();
    screen.getByText('Could not submit. Try again later.');
    expect([place(), readDraft('check:c', 's1')]).toEqual(['Part 1/2', { answers: { 1: 'ten' } }]);
  });

  // The columns are the answer sent a second time, the part shown at the end and the alerts.
  // Without a second answer the attempt is read at once and shows the verdict. With one, that read
  // fails, the gateway refuses the repeat, and what it holds decides: 'ten' matches and gets its
  // verdict, while 'two' differs, so the learner is told and moved on.
  it.each([
    ['at once', null, 'Part 1/2', []],
    ['when the same answer is sent again', 'ten', 'Part 1/2', []],
    ['and says so when another is sent', 'two', 'Part 2/2', [SUBMITTED]],
  ])('counts an answer whose reply was lost: %s', async (_when, second, shown, messages) => {
    const { submit, take, get } = gatewayWith([QUIZ, QUIZ]);
    await open(ROUTES, '/path/check/c');
    // The answer is taken first and the reply lost afterwards.
    submit.mockImplementationOnce((...sent) => take(...sent).then(refuse));
    if (second) get.mockRejectedValueOnce(LOST);
    await answer();
    if (second) await answer(second);
    expect([place(), told()]).toEqual([shown, messages]);
    expect(screen.queryByText('Not passed this time.') !== null).toBe(shown === 'Part 1/2');
  });

  it.each([
    ['on this visit', false],
    ['on another device', true],
  ])('shows no verdict on the first answer beside a second one that got lost %s', async (_where, isOtherDevice) => {
    const { submit, take } = gatewayWith([QUIZ, QUIZ]);
    const first = later<void>();
    await open(ROUTES, '/path/check/c');
    // Here the part is closed before the learner answers at all, so the lost 'two' is the first
    // call to submit.
    if (isOtherDevice) await take('c', 's1', 'quiz', { answers: { 1: 'ten' } });
    else {
      // The first answer hangs while the learner leaves and returns, so the second one has to
      // queue behind it.
      submit.mockImplementationOnce((...sent) => first.promise.then(() => take(...sent)));
      await answer('ten');
      act(() => router.back());
      act(() => router.push('/path/check/c'));
      await pass(1000);
    }
    submit.mockImplementationOnce(refuse);
    await answer('two');
    // One call in both rows, for different reasons: on this visit 'two' still waits for 'ten', and
    // with another device 'two' is itself the call.
    expect(submit).toHaveBeenCalledTimes(1);
    await first.arrive();
    // The closed part holds 'ten', so its verdict would be wrong beside 'two'; the runner says so
    // and goes on.
    expect([place(), told()]).toEqual(['Part 2/2', [SUBMITTED]]);
  });

  // The flags say whether the gateway takes the first answer and whether its reply is lost. In the
  // second row both are true, so the part can be known as done only by reading the attempt again.
  it.each([
    ['counts it', true, false, 'You submitted every part. Finish to see your results.'],
    ['counts it though its verdict got lost', true, true, 'You submitted every part. Finish to see your results.'],
    ['offers the part again if it fails', false, true, /^You skipped 1 part\./],
  ])('answers a part while an earlier one is being graded, and then %s', async (_what, arrives, isLost, shown) => {
    const { submit, take } = gatewayWith([
      { kind: 'write', prompt: '?', format: 'sentences', min_words: 1, max_words: 5 },
      QUIZ,
    ]);
    const first = later<void>();
    submit.mockImplementationOnce(async (...sent) => {
      await first.promise;
      // When the answer doesn't arrive, take isn't called and the part stays open, which is why it
      // is offered again.
      const result = arrives ? await take(...sent) : null;
      return isLost || !result ? refuse() : result;
    });
    await open(ROUTES, '/path/check/c');
    fireEvent.changeText(screen.getByLabelText('Writing box'), 'My day.');
    await tap('Send');
    act(() => router.back());
    act(() => router.push('/path/check/c'));
    await pass(1000);
    await tap('Skip this part');
    await answer();
    await tap('Continue');
    screen.getByLabelText('Grading your check…');
    // The fate of the first part is still open, so neither summary may show before its reply.
    expect(screen.queryByText(/^You skipped/)).toBeNull();
    await first.arrive();
    screen.getByText(shown);
  });

  it('offers no part again that was graded while the learner came back', async () => {
    const { submit, take, get, held } = gatewayWith([QUIZ, QUIZ]);
    const [first, slow] = [later<void>(), later<CheckAttempt>()];
    submit.mockImplementationOnce((...sent) => first.promise.then(() => take(...sent)));
    await open(ROUTES, '/path/check/c');
    await answer();
    act(() => router.back());
    // Taken before the first answer arrives, so it still has s1 to do. Delivered last, it plays a
    // slow load that is out of date, and it must not undo the verdict that came in between.
    const before = held();
    get.mockReturnValueOnce(slow.promise);
    act(() => router.push('/path/check/c'));
    await pass(1000);
    await first.arrive();
    await slow.arrive(before);
    expect(place()).toBe('Part 2/2');
  });

  it('offers no skipped part again that was answered on another device meanwhile', async () => {
    const { take, get, held, finish } = gatewayWith([QUIZ]);
    const slow = later<CheckAttempt>();
    await open(ROUTES, '/path/check/c');
    await tap('Skip this part');
    await take('c', 's1');
    get.mockReturnValueOnce(slow.promise);
    // The attempt is read again before the skipped part opens, and that read is held back here.
    // Until it arrives the part can't be skipped, opened again or finished past.
    await tap('Go back to them');
    expect(screen.queryByText('Skip this part')).toBeNull();
    // A second answer would come when the part has been begun.
    await tap('Go back to them');
    await tap('Finish the check');
    // Two reads are the opening and the first tap; the second tap added none, and Finish sent
    // nothing.
    expect([get.mock.calls.length, finish.mock.calls.length]).toEqual([2, 0]);
    await slow.arrive(held());
    screen.getByText('You submitted every part. Finish to see your results.');
  });

  it('asks for no part again that was done on another device meanwhile', async () => {
    const { take } = gatewayWith([QUIZ, QUIZ, QUIZ]);
    await open(ROUTES, '/path/check/c');
    // Closes parts 1 and 2 while the runner still believes them open. The answer to part 1 is
    // refused, and the fresh attempt leads past part 2 as well, with one alert and not two.
    for (const key of ['s1', 's2']) await take('c', key);
    await answer();
    expect([place(), told().length]).toEqual(['Part 3/3', 1]);
    await answer();
    await tap('Continue');
    expect(here()).toBe('/path/check/c/result');
  });

  // A finished attempt needs the alert, since its result page doesn't say that the answer came too
  // late. One started over has status 'failed', and its page explains that itself, so no alert is
  // expected.
  it.each([
    ['finished', {}, 'Check complete', [expect.stringMatching(/^The check was already closed/)]],
    ['started over', { status: 'failed', result: null } as const, /^You started this check over/, []],
  ])('leads to the result of an attempt that was %s elsewhere, and says once what counts', async (...given) => {
    const [, fields, shown, messages] = given;
    const { close, get } = gatewayWith([QUIZ, QUIZ]);
    await open(ROUTES, '/path/check/c');
    // close must really run: it makes the gateway refuse the answer, after which the runner reads
    // the attempt and finds it over.
    get.mockResolvedValue({ ...(await close()), ...fields });
    await answer();
    screen.getByText(shown);
    expect(told()).toEqual(messages);
  });

  it.each([
    ['tells a learner who has left', false, 1],
    ['tells the next learner nothing', true, 0],
  ])('%s of an answer that did not count', async (_what, signsOut, messages) => {
    const { submit, take } = gatewayWith([QUIZ]);
    const slow = later<void>();
    await open(ROUTES, '/path/check/c');
    await take('c', 's1');
    // The part was closed before, so the delayed answer is refused once it gets through. By then
    // the learner has left the page, or the session has ended and the news would reach someone
    // else.
    submit.mockImplementationOnce((id, key) => slow.promise.then(() => take(id, key)));
    await answer();
    act(() => router.back());
    if (signsOut) act(() => endLocalSession('left'));
    await slow.arrive();
    expect([here(), told().length]).toEqual(['/', messages]);
  });

  it('says when finishing failed, and goes on when only its reply was lost', async () => {
    const { finish, close } = gatewayWith([]);
    // The first failure leaves the attempt open, so finish in check-requests throws it on. The
    // second comes after closing, so the attempt read afterwards is graded and is returned as if
    // nothing had failed.
    finish.mockRejectedValueOnce(LOST).mockImplementationOnce(() => close().then(() => Promise.reject(LOST)));
    await open(ROUTES, '/path/check/c');
    await tap('Finish the check');
    screen.getByText('Could not grade the check. Please try again.');
    await tap('Try again');
    expect(here()).toBe('/path/check/c/result');
  });

  it('leaves a learner who has gone where they are', async () => {
    const { finish, close } = gatewayWith([]);
    const slow = later<CheckAttempt>();
    finish.mockReturnValueOnce(slow.promise);
    await open(ROUTES, '/path/check/c');
    await tap('Finish the check');
    act(() => router.back());
    // The result arrives when the runner is closed, and must not pull the learner to the result
    // page.
    await slow.arrive(await close());
    expect(here()).toBe('/');
  });
});

describe('the intro', () => {
  it.each(['validation_error', 'server_error'] as const)(
    'leads back from a check without content (%s)',
    async (code) => {
      // Both codes carry the same reason, and it is the reason that the intro goes by.
      gatewayWith([]).start.mockRejectedValue(new ServiceError(code, code, { reason: 'check_empty' }));
      await open(ROUTES, '/path/check?kind=stage&ref=goal');
      screen.getByText(/^There are not enough lessons/);
      fireEvent.press(screen.getByText('Back'));
      expect(here()).toBe('/');
    },
  );

  it('asks once though it is opened twice, and takes an unknown kind for the periodic one', async () => {
    const { start, held } = gatewayWith([QUIZ], { kind: 'periodic' });
    const slow = later<CheckAttempt>();
    start.mockReturnValueOnce(slow.promise);
    await open(ROUTES, '/path/check?kind=odd&ref=x');
    await tap('Back');
    // Opened again without parameters, it still asks for 'periodic' and null, the same request as
    // the one pending, so it joins that instead of sending another.
    act(() => router.push('/path/check'));
    await slow.arrive(held());
    await tap('Later');
    expect(start.mock.calls).toEqual([['periodic', null, false]]);
    expect([here(), isSnoozed('periodic', null)]).toEqual(['/', true]);
  });

  it('loads again after a failed start over, and stays away after a late one', async () => {
    const { start, take, held } = gatewayWith([QUIZ, QUIZ]);
    // One finished part gives the intro something to start over from, and the count in 'Continue
    // (1/2 parts)'.
    await take('c', 's1');
    await open(ROUTES, '/path/check?kind=topic&ref=t');
    start.mockRejectedValueOnce(LOST);
    await tap('Start over');
    // Still the call that opened the intro: starting over waits for the learner to agree.
    expect(start).toHaveBeenCalledTimes(1);
    await agree();
    const slow = later<CheckAttempt>();
    start.mockReturnValueOnce(slow.promise);
    await tap('Start over');
    await agree();
    await tap('Continue (1/2 parts)');
    await tap('Back');
    await slow.arrive({ ...held(), id: 'd' });
    // The calls are the opening, the failed restart, the reload after it and the late restart. The
    // last brings attempt 'd' when the learner is home already, and doesn't lead there.
    expect([here(), start.mock.calls.map(([, , restart]) => restart)]).toEqual(['/', [false, true, false, true]]);
  });
});

describe('the result', () => {
  it('finishes an open attempt first, and subtracts the percentages as they are shown', async () => {
    const { finish, held } = gatewayWith([QUIZ], { kind: 'stage' });
    // Rounded first, 0.715 and 0.704 show as 72 and 70, so the gain must read 2, though the raw
    // difference of 1.1 would round to 1. Likewise 0.46 and 0.455 both show as 46 and count as the
    // same.
    const bySkill = [
      { skill: 'listening' as const, score: 0.715, previous: 0.704 },
      { skill: 'reading' as const, score: 0.46, previous: 0.455 },
      { skill: 'writing' as const, score: 0.4, previous: 0.5 },
    ];
    finish.mockResolvedValue({
      ...held(),
      status: 'graded',
      result: { score: 0.5, passed: null, bySkill, microSkillsChanged: [] },
    });
    await open(ROUTES, '/path/check/c/result');
    for (const text of ['Check complete', /^That's fine/, 'Up 2 points', 'Same as last time', 'Down 10 points'])
      screen.getByText(text);
  });

  it('takes an attempt without a result for a failed load', async () => {
    // Graded but with a null result, there is nothing to show, so the page offers to load again.
    gatewayWith([], { status: 'graded' });
    await open(ROUTES, '/path/check/c/result');
    screen.getByRole('button', { name: 'Try again' });
  });

  it('says that the check was started over on another device, and leads on to the new attempt', async () => {
    const { start, held } = gatewayWith([QUIZ], { status: 'failed' });
    start.mockResolvedValue({ ...held(), id: 'd', status: 'open' });
    await open(ROUTES, '/path/check/c/result');
    screen.getByText(/^You started this check over on another device/);
    await tap('Open the new check');
    await pass(1000);
    await tap('Start · 5 min');
    // The new attempt is picked up with restart false; true would ask for yet another one.
    expect([here(), start.mock.calls]).toEqual(['/path/check/d', [['topic', 't', false]]]);
  });
});
