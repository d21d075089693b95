/*
 * Plays blocks through the real router and screen, with the services spied on and time passed by
 * hand. The tests follow an answer from its draft through sending to its result, and check where
 * the learner ends up and what they were asked on the way. Slow and failing answers are made with
 * promises that a test settles itself or leaves pending. A few tests at the end of the group on
 * answers use `createAttempt` directly, without a screen.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Alert } from 'react-native';
import { replyOf, sessionOf, standInPartner } from '@/conversation/testing/partner';
import { i18n } from '@/core/i18n';
import { setTarget } from '@/core/target';
import { agree } from '@/platform/testing/agree';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { TurnOutcome } from '@/services/http/conversation/conversation.records';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { readDraft, writeDraft } from '@/shell/drafts';
import { reportUnit } from '@/shell/navigation/report-unit';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, later, madeUp, open, pass, press, speak } from '@/shell/testing/walk';
import { getSessionProgress } from '../session-progress';
import { resultOf } from '../testing/host-kind';
import { createAttempt } from './attempt';
import { BlockRunnerScreen } from './block-runner-screen';

// Jest lifts this call above the imports, and its factory may only use outside variables whose
// names begin with "mock". The screen's handler is kept so that a test can make the back gesture.
jest.mock('@/platform/back-button', () => ({
  answerBack: (answer: () => void) => {
    mockBack = answer;
    return () => {};
  },
}));
let mockBack = () => {};

function BlockRoute() {
  const { unit, block } = useLocalSearchParams<{ unit: string; block: string }>();
  return <BlockRunnerScreen unitId={unit} blockId={block} />;
}

/**
 * The places a block leads to are empty screens, since the tests only check which address was
 * reached.
 */
const ROUTES = { index: Empty, other: Empty, 'path/block/[unit]/[block]': BlockRoute, 'path/result/[unit]': Empty };
async function openBlock(address: string) {
  await open(ROUTES, `/path/block/${address}`);
  await pass(500);
}
const UNIT = 'num_11_20';

let submit: jest.SpyInstance;
let alert: jest.SpyInstance;
/**
 * Cuts each message down to its first four words, which is enough to tell the three texts below
 * apart.
 */
const asked = () => alert.mock.calls.map(([, message]) => message.split(' ').slice(0, 4).join(' '));
const LOST = 'Answers you have not';
const KEPT = 'What you have done';
const GRADING = 'Your answer is being';
const answer = () => press('A. The soup', 'radio');

beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
  // By default an answer is accepted at once. Tests that need a slow or failing one override this.
  submit = jest.spyOn(services.blocks, 'submit').mockResolvedValue(resultOf());
  // The learner stays, unless the test agrees.
  alert = jest.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.[0]?.onPress?.());
});
afterEach(() => jest.restoreAllMocks());

// The minute before "Continue" isn't counted, because `begin` restarts the clock: only the 4000 ms
// after it are sent, as 4 seconds. Of the three stored entries only the first is sent; the number
// under 2 and the entry under 9 are dropped.
it('resumes a draft, counts the seconds from then, and moves on once', async () => {
  writeDraft(UNIT, 'read', { answers: { 1: 'B', 2: 18, 9: 'x' } });
  await openBlock(`${UNIT}/read`);
  await pass(60_000);
  await press('Continue');
  await pass(4000);
  await press('Check');
  expect(submit).toHaveBeenCalledWith(UNIT, 'read', 'read', { answers: { 1: 'B' } }, 4);
  expect(readDraft(UNIT, 'read')).toBeNull();
  expect(screen.getByRole('progressbar').props['aria-valuenow']).toBeGreaterThan(0);

  await pass(500);
  // Both buttons are pressed within one `act`, so the second press comes before the screen can
  // react to the first. Still, only one of them may navigate.
  const replace = jest.spyOn(router, 'replace');
  const buttons = ['Continue', 'Skip this block'].map((name) => screen.getByRole('button', { name }));
  act(() => {
    for (const button of buttons) fireEvent.press(button);
  });
  await pass(1000);
  expect(replace).toHaveBeenCalledTimes(1);
  screen.getByText(/^Block 5 of /, { includeHiddenElements: true });
  expect(reportUnit.get()).toBe(UNIT);
  // Going back unmounts the runner, whose cleanup has to clear the reported unit.
  act(() => router.back());
  expect([here(), reportUnit.get()]).toEqual(['/', null]);
});

// The draft starts as B and becomes A after resuming. Once the target has changed and returned to
// 'en', A must stand there, not the B that this visit began with.
it('goes on from its newest draft when it is drawn anew', async () => {
  writeDraft(UNIT, 'read', { answers: { 1: 'B' } });
  await openBlock(`${UNIT}/read`);
  await press('Continue');
  await pass(500);
  await answer();
  for (const target of ['yue', 'en']) {
    act(() => setTarget(target));
    await pass(1000);
  }
  expect(screen.getByRole('radio', { name: 'A. The soup' })).toBeChecked();
  expect(readDraft(UNIT, 'read')).toEqual({ answers: { 1: 'A' } });
});

// Starting over has to empty both the screen and the stored draft, or the old answer would be
// offered again on the next visit.
it('starts over without the draft', async () => {
  writeDraft(UNIT, 'read', { answers: { 1: 'B' } });
  await openBlock(`${UNIT}/read`);
  await press('Start over');
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  expect(readDraft(UNIT, 'read')).toBeNull();
});

// An untouched block asks too, with the text for lost answers. The second and third questions find
// a draft that is kept, even though an answer was accepted in between. After the last "Check"
// nothing is at stake, so the block closes and the number of questions stays at 3.
it.each([
  ['the close button', () => press('Close')],
  ['the back gesture', async () => act(mockBack)],
])('asks at %s what leaving would cost, also during a second try', async (_way, close) => {
  await openBlock(`${UNIT}/read`);
  await close();
  await answer();
  await close();
  await press('Check');
  await pass(500);
  await press('Try again');
  await pass(500);
  await answer();
  await close();
  expect(asked()).toEqual([LOST, KEPT, KEPT]);
  expect(readDraft(UNIT, 'read')).toEqual({ answers: { 1: 'A' } });
  await press('Check');
  await close();
  expect([here(), asked().length]).toEqual(['/', 3]);
});

// The first press changes nothing, because the spy picks the button that stays. After agreeing,
// the learner reaches the next block, and the draft remains for a later visit.
it('asks before it skips an answer that wasn’t sent', async () => {
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Skip this block');
  expect([here(), asked()]).toEqual([`/path/block/${UNIT}/read`, [KEPT]]);
  await agree();
  expect(here()).toBe(`/path/block/${UNIT}/write`);
  expect(readDraft(UNIT, 'read')).toEqual({ answers: { 1: 'A' } });
});

// The block never arrives, so the status never becomes ready and there is no answer to ask about.
it('lets the learner go at once while it still loads', async () => {
  jest.spyOn(services.blocks, 'get').mockReturnValue(new Promise(() => {}));
  await openBlock(`${UNIT}/read`);
  await press('Close');
  expect([here(), asked()]).toEqual(['/', []]);
});

// A rejected submission never reaches `draft.finish()`, so the draft survives. It must be offered
// again even if the list calls the block done, since the learner never saw a result.
it('keeps an answer whose result got lost, also when the lesson lists the block as done', async () => {
  submit.mockRejectedValueOnce(new ServiceError('server_error'));
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  await pass(500);
  await press('Close');
  await agree();
  // Taken before the spy replaces it, so that the mock can alter the real list instead of calling
  // itself.
  const load = services.path.unit;
  jest.spyOn(services.path, 'unit').mockImplementation(async (id) => {
    const unit = await load(id);
    return { ...unit, blocks: unit.blocks.map((block) => ({ ...block, state: 'done' })) };
  });
  act(() => router.push(madeUp(`/path/block/${UNIT}/read`)));
  await pass(1000);
  await press('Continue');
  expect(screen.getByRole('radio', { name: 'A. The soup' })).toBeChecked();
  expect(asked()).toEqual([KEPT]);
});

// The first two questions concern A, which is still being graded: once in the visit that sent it,
// once in the next, where the draft is unchanged. Choosing C makes the draft differ from what was
// sent, so the last two say that the work is kept, the final one again in a new visit.
it('says of an answer that is being graded what leaving costs, also to who comes back to it', async () => {
  submit.mockReturnValue(new Promise(() => {}));
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  async function comeBack() {
    await press('Close');
    await agree();
    act(() => router.push(madeUp(`/path/block/${UNIT}/read`)));
    await pass(1000);
    await press('Continue');
    await pass(500);
  }
  await comeBack();
  await press('Close');
  // What stands there now was never sent.
  await press('C. The fish', 'radio');
  await comeBack();
  await press('Close');
  expect(asked()).toEqual([GRADING, GRADING, KEPT, KEPT]);
});

it('asks before it leaves or skips a talk that can’t be taken up again', async () => {
  const busy = new ServiceError('lane_busy');
  const { start, submitTurn } = await standInPartner();
  const last = later<TurnOutcome>();
  start.mockResolvedValue(sessionOf({ turns: { done: 0, max: 1, limit: 1 } }));
  submitTurn.mockRejectedValueOnce(busy).mockReturnValueOnce(last.promise);
  // Tries both ways out and returns what was asked. `mockClear` forgets earlier calls but keeps
  // the implementation, so the learner still stays.
  async function tryToGo() {
    alert.mockClear();
    for (const way of ['Close', 'Skip this block']) {
      await pass(500);
      await press(way);
    }
    await pass(500);
    return asked();
  }
  await openBlock(`${UNIT}/speak`);
  await press('Start speaking');
  await pass(500);
  await speak();
  expect(await tryToGo()).toEqual([LOST, LOST]);
  await press('Try again');
  expect(await tryToGo()).toEqual([LOST, LOST]);
  await last.arrive(replyOf(1, { done: true }));
  expect(await tryToGo()).toEqual([LOST, LOST]);
  // The first request for a grade fails, which leaves the talk as easy to lose as before. The
  // second stays pending, so from then on the answer counts as sent.
  submit.mockRejectedValueOnce(busy).mockReturnValueOnce(new Promise(() => {}));
  await press('Done, grade my speaking');
  expect(await tryToGo()).toEqual([LOST, LOST]);
  await press('Done, grade my speaking');
  // Only "Close" asks here. A sent answer is no longer unfinished, so skipping moves straight on
  // to the quiz.
  expect(await tryToGo()).toEqual([GRADING]);
  expect(here()).toBe(`/path/block/${UNIT}/quiz`);
});

// Closing goes by `stake()` and skipping by `isUnfinished()`, so the two rows test different
// rules. Neither may raise a question here.
it.each([
  ['closes a talk that the gateway keeps', 'Close', true],
  ['skips one whose first sentence is still on its way', 'Skip this block', false],
])('asks nothing of a learner who %s', async (_what, way, hasArrived) => {
  const { submitTurn } = await standInPartner();
  const late = later<TurnOutcome>();
  submitTurn.mockReturnValueOnce(late.promise);
  await openBlock(`${UNIT}/speak`);
  await press('Start speaking');
  await pass(500);
  await speak();
  if (hasArrived) await late.arrive(replyOf(1));
  await press(way);
  expect([here() === `/path/block/${UNIT}/speak`, asked()]).toEqual([false, []]);
});

// The question is still open when another screen covers the block. Agreeing then must not move
// that screen; after returning, the same steps do leave.
it('doesn’t navigate from under another screen', async () => {
  await openBlock(`${UNIT}/read`);
  await press('Close');
  act(() => router.push(madeUp('/other')));
  await agree();
  expect(here()).toBe('/other');
  act(() => router.back());
  await pass(500);
  await press('Close');
  await agree();
  expect(here()).toBe('/');
});

// In the second row the C draft belongs to the next learner. The late result of the earlier
// session may neither remove it nor be recorded as progress.
it.each([
  ['counts', false],
  ['doesn’t count for the next learner', true],
])('an answer that is accepted after the block closed %s', async (_what, endsSession) => {
  const late = later<BlockResult>();
  submit.mockReturnValue(late.promise);
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  act(() => router.back());
  if (endsSession) {
    endLocalSession('expired');
    writeDraft(UNIT, 'read', { answers: { 1: 'C' } });
  }
  await late.arrive(resultOf());
  expect('read' in getSessionProgress(UNIT)).toBe(!endsSession);
  expect(readDraft(UNIT, 'read') !== null).toBe(endsSession);
});

// The first visit's answer A is accepted while the second visit already holds C. Finishing the
// first must not clear what was written since.
it('leaves the draft of a later visit alone when a slow answer is accepted', async () => {
  const late = later<BlockResult>();
  submit.mockReturnValue(late.promise);
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  act(() => router.back());
  act(() => router.push(`/path/block/${UNIT}/read`));
  await pass(1000);
  await press('Continue');
  await pass(500);
  await press('C. The fish', 'radio');
  await late.arrive(resultOf());
  expect(readDraft(UNIT, 'read')).toEqual({ answers: { 1: 'C' } });
});

// The columns after the name say what arrives before resuming, what arrives after the second
// "Check", and how often the service is called. A result that came early is still held by the new
// visit, so one call is enough. A failure clears it, and the second call gets the default reply.
it.each([
  ['joins the answer on its way', null, resultOf(), 1],
  ['gets a result that came while they were asked whether to resume', resultOf(), null, 1],
  ['sends it anew once it has failed', new ServiceError('network'), null, 2],
])('a learner who comes back and sends the same answer %s', async (_what, beforeResuming, afterSending, attempts) => {
  const late = later<BlockResult | ServiceError>();
  // `arrive` can only hand over a value, so an error is turned into a rejection here.
  const sent = late.promise.then((end) => (end instanceof ServiceError ? Promise.reject(end) : end));
  submit.mockReturnValueOnce(sent);
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  act(() => router.back());
  act(() => router.push(`/path/block/${UNIT}/read`));
  await pass(1000);
  if (beforeResuming) await late.arrive(beforeResuming);
  await press('Continue');
  await pass(500);
  await press('Check');
  if (afterSending) await late.arrive(afterSending);
  await pass(500);
  screen.getByRole('button', { name: 'Continue' });
  expect(submit).toHaveBeenCalledTimes(attempts);
});

// The two answers differ only in `ms`, 900 and 4000, and must count as the same. `submit` reaches
// `send` before it first waits, so the test needs no passing of time.
it('sends a typed answer once, however long the next visit looks at it', () => {
  const send = jest.fn(() => new Promise<BlockResult>(() => {}));
  const typed = { index: 0, code: null, picked: null, final: 'ten', toneOk: null, tries: 1, skipped: false };
  for (const ms of [900, 4000]) {
    void createAttempt({ scope: UNIT, key: 'typing', send }).submit('typing', { items: [{ ...typed, ms }] });
  }
  expect(send).toHaveBeenCalledTimes(1);
});

// The attempt has to exist before the session ends; it then still accepts a call to `save`, but
// nothing may be stored.
it('saves no draft for the next learner', () => {
  const attempt = createAttempt({ scope: UNIT, key: 'write', send: jest.fn() });
  endLocalSession('left');
  attempt.save({ text: 'mine' });
  expect(readDraft(UNIT, 'write')).toBeNull();
});

// The first row ends the unit through the result itself. In the second the list is missing, so no
// next block is known, although the reply doesn't call the unit done.
it.each([
  ['the gateway says that the unit is done', true, false],
  ['the unit couldn’t be loaded', false, true],
])('opens the unit’s result when %s', async (_why, done, unitFails) => {
  if (unitFails) jest.spyOn(services.path, 'unit').mockRejectedValue(new ServiceError('network'));
  submit.mockResolvedValue(resultOf({ unit: { blocks_done: 1, blocks_total: 7, done } }));
  await openBlock(`${UNIT}/read`);
  await answer();
  await press('Check');
  await pass(500);
  await press('Continue');
  expect(here()).toBe(`/path/result/${UNIT}`);
});

// A list still on its way differs from one that failed: here the learner returns to where they
// came from, not to the unit's result.
it('goes back to the lesson while its list is still on the way, and never to a result of one block', async () => {
  jest.spyOn(services.path, 'unit').mockReturnValue(new Promise(() => {}));
  await open(ROUTES, '/other');
  act(() => router.push('/path/block/ordinals_1/link'));
  await pass(2500);
  await pass(1000);
  await press('Skip this block');
  await pass(500);
  expect(here()).toBe('/other');
});

// Three blocks are listed, but the count is 2 while `link` is open and 1 after it. `link` drops
// out once it is closed, and one of the other two isn't counted at either point.
it('counts an optional block only while it is open, and passes it over', async () => {
  const load = services.path.unit;
  jest.spyOn(services.path, 'unit').mockImplementation(async (id) => {
    const unit = await load(id);
    return { ...unit, blocks: unit.blocks.filter((block) => ['link', 'link_scene', 'link_game'].includes(block.id)) };
  });
  await openBlock('ordinals_1/link');
  screen.getByText('Block 1 of 2', { includeHiddenElements: true });
  await press('Skip this block');
  await pass(1000);
  screen.getByText('Block 1 of 1', { includeHiddenElements: true });
  await pass(500);
  await press('Skip this block');
  expect(here()).toBe('/path/result/ordinals_1');
});

// The last row is an error of no known kind and gets the general line. Each rejection holds for
// one call, so "Try again" reaches the real service.
it.each([
  [new ServiceError('not_found'), 'This block was not found.'],
  [new ServiceError('lane_busy'), 'The server is busy, try again in a few minutes.'],
  [new ServiceError('network'), 'No connection. Check your network and try again.'],
  [new Error('broken'), 'Could not load this block. Try again later.'],
])('says why a block didn’t load (%s) and loads it again', async (error, line) => {
  jest.spyOn(services.blocks, 'get').mockRejectedValueOnce(error);
  await openBlock(`${UNIT}/read`);
  screen.getByText(line);
  await press('Try again');
  await pass(1000);
  screen.getByText('A lunch menu');
});
