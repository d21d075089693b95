/*
 * Checks on fake timers how the work on a section is stored, merged with the gateway's draft and
 * sent. The timed cases open an exchange, save to it, let time pass and compare what `sent` finds
 * in the mocked calls; the merging cases hand plain drafts to `pickDraft`. It is the same attempt
 * and section throughout, so a second exchange within a test goes on from what the first one
 * stored.
 */
import { storage } from '@/core/storage';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { ServiceError } from '@/services/errors';
import { currentSession, endLocalSession } from '@/shell/session-end';
import { createSectionExchange } from '../exchange/section-exchange';
import { attemptOf, READING } from '../testing/attempts';
import { gateway, standInExam } from '../testing/sit';
import { hasLocalDraft, loadDraft, saveDraft } from './exam-drafts';
import { pickDraft } from './pick-draft';

const setAppState = standInAppState();
standInExam();

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const at = (second: number) => `2020-01-01T10:00:0${second}.000Z`;
const sent = () => gateway('saveDraft').mock.calls.map(([, , , { savedAt: _, ...patch }]) => patch);

/**
 * `isOpen` compares the session of now with that of the opening, so ending the session closes the
 * exchange without telling it. `read` gives the attempt as it was at first, not what was saved
 * since.
 */
function openSection(draft: object | null = null) {
  const attempt = attemptOf([{ ...READING, draft }]);
  const [section] = attempt.sections;
  if (!section) throw new Error('no section');
  let isLeft = false;
  const session = currentSession();
  const exchange = createSectionExchange({
    exam: 'general',
    attemptId: 'a1',
    section,
    read: async () => attempt,
    isOpen: () => session === currentSession(),
    isLeft: () => isLeft,
  });
  const end = exchange.open();
  return {
    ...exchange,
    close() {
      isLeft = true;
      end();
    },
  };
}

// These drafts have no `held`, so times decide. 5 against 3 keeps the work here and sends it; 3
// against 5 takes the gateway's and leaves nothing to send. At 5 and 5 the draft here counts as
// confirmed already.
it.each([
  [5, 3, 'here', [{ answers: { 1: 'here' } }]],
  [3, 5, 'there', []],
  [5, 5, 'here', []],
])('with drafts of second %i here and %i there starts from the one %s', async (local, server, answer, pushed) => {
  saveDraft('a1', 'reading', { answers: { 1: 'here' }, savedAt: at(local) });
  expect(openSection({ answers: { 1: 'there' }, saved_at: at(server) }).initial.answers).toEqual({ 1: answer });
  await pass(3000);
  expect(sent()).toEqual(pushed);
});

it.each([
  [{ part: 1, line: 4 }, { part: 1, line: 2 }, 0],
  [{ part: 0, line: 9 }, { part: 1, line: 0 }, 1],
  [null, { part: 1, line: 2 }, 0],
  [undefined, { part: 1, line: 2 }, 1],
])('never goes back in the audio: %j here, %j there', (local, server, further) => {
  const { cursor } = pickDraft({ cursor: local, savedAt: at(1) }, { cursor: server, savedAt: at(2) });
  expect(cursor).toEqual([local, server][further]);
});

describe('with work on two devices', () => {
  const held = { answers: { 1: 'first' }, savedAt: at(1) };
  const changed = (text: string, second: number) => ({ answers: { 1: text }, changedAt: { 1: at(second) }, held });

  // A gateway text that equals what was `sent` is no change from elsewhere, so `corrected` of
  // second 3 holds against second 4. A gateway draft older than `held` leaves the choice to the
  // times. In the last row the first `pickDraft` dates `there` at second 4, so it outlasts the
  // save of second 2.
  it.each([
    [
      'a correction of what had arrived without an answer',
      { ...changed('corrected', 3), sent: { answers: { 1: 'second' }, savedAt: at(2) } },
      { answers: { 1: 'second', 2: 'there' }, savedAt: at(4) },
      { 1: 'corrected', 2: 'there' },
    ],
    [
      'a correction from elsewhere, when only the place in the audio was sent from here',
      { answers: { 1: 'first' }, held: { ...held, savedAt: at(3) }, sent: { savedAt: at(3) } },
      { answers: { 1: 'there' }, savedAt: at(3) },
      { 1: 'there' },
    ],
    [
      'an answer that was cleared elsewhere',
      { ...changed('first', 1) },
      { answers: { 1: '' }, savedAt: at(2) },
      { 1: '' },
    ],
    ['an answer, not its removal', changed('here', 2), { answers: { 1: '' }, savedAt: at(3) }, { 1: 'here' }],
    [
      'an answer that was cleared, when an older save arrives late',
      { ...changed('', 3), held: { answers: { 1: '' }, savedAt: at(3) } },
      { answers: { 1: 'second' }, savedAt: at(2) },
      { 1: '' },
    ],
    [
      'an answer from elsewhere, not its removal',
      changed('', 3),
      { answers: { 1: 'there' }, savedAt: at(2) },
      { 1: 'there' },
    ],
    [
      'an answer that another device wrote over unseen',
      changed('first', 1),
      { answers: { 2: 'there' }, savedAt: at(2) },
      { 1: 'first', 2: 'there' },
    ],
    [
      'a correction from elsewhere, when an older save arrives late',
      pickDraft(changed('first', 1), { answers: { 1: 'there' }, savedAt: at(4) }),
      { answers: { 1: 'second' }, savedAt: at(2) },
      { 1: 'there' },
    ],
  ])('goes on from %s', (_, local, server, answers) => {
    expect(pickDraft(local, server).answers).toEqual(answers);
  });
});

// `b` isn't text and becomes empty; `cursor` and `index` fall back to undefined, which `toEqual`
// treats like an absent key.
it('lets one bad value cost only itself', () => {
  storage.set('exam.draft.a1.reading', JSON.stringify({ texts: { a: 'essay', b: 7 }, cursor: 'x', index: -1 }));
  expect(loadDraft('a1', 'reading')).toEqual({ texts: { a: 'essay', b: '' } });
});

// The first exchange notes the gateway's draft as `held`. The second finds it unchanged there, so
// `new` stays although 2999 is later.
it('makes a change win over the draft that it started from, whatever the clocks said', () => {
  const server = { answers: { 1: 'old' }, saved_at: '2999-01-01T00:00:00.000Z' };
  openSection(server).save({ answers: { 1: 'new' } });
  expect(openSection(server).initial.answers).toEqual({ 1: 'new' });
});

// The second change doesn't restart the three seconds of the first, so both go out at 3 s. That
// fails, and `b`, saved right after, waits for the retry at 33 s instead of going out at 6 s.
it('gathers changes, and after a failure tries again in half a minute with the newest', async () => {
  gateway('saveDraft').mockRejectedValueOnce(new ServiceError('network'));
  const { save } = openSection();
  save({ answers: { 1: 'a' } });
  await pass(2000);
  save({ flagged: [1] });
  await pass(1000);
  save({ answers: { 1: 'b' } });
  await pass(29_900);
  expect(sent()).toEqual([{ answers: { 1: 'a' }, flagged: [1] }]);
  await pass(100);
  expect(sent()[1]).toEqual({ answers: { 1: 'b' }, flagged: [1] });
});

// The ten seconds count from send to send: counted from the reply at 11.5 s, the second text would
// be `22`, not `20`.
it('stores every keystroke, and sends the text every ten seconds however slow the gateway is', async () => {
  gateway('saveDraft').mockImplementation(
    () => new Promise((resolve) => setTimeout(() => resolve({ saved: true }), 1500)),
  );
  const { saveTyped, close } = openSection();
  for (let second = 1; second <= 25; second += 1) {
    saveTyped({ texts: { t1: `${second}` } });
    expect(loadDraft('a1', 'reading').texts).toEqual({ t1: `${second}` });
    await pass(1000);
  }
  close();
  await pass(0);
  expect(sent().map(({ texts }) => texts.t1)).toEqual(['10', '20', '25']);
});

it('sends the time used in steps, and everything at once while the app is away', async () => {
  const { save, used } = openSection();
  for (const seconds of [5, 10, 15, 20]) {
    used.report(seconds);
    await pass(5000);
  }
  setAppState('background');
  await pass(0);
  // In the background a change can't wait its three seconds. Null differs from having no cursor,
  // so it is work to send.
  save({ cursor: null });
  await pass(0);
  expect(sent()).toEqual([{ activeS: 15 }, { activeS: 20 }, { cursor: null }]);
});

// The session ends while `a` still waits. A minute covers the three seconds and a retry's half
// minute, so a timer left running would show.
it('neither stores nor sends anything once the learner has signed out', async () => {
  const { save, used, close } = openSection();
  save({ answers: { 1: 'a' } });
  endLocalSession('left');
  close();
  save({ answers: { 1: 'b' } });
  used.report(7);
  await pass(60_000);
  expect([sent(), hasLocalDraft('a1', ['reading'])]).toEqual([[], false]);
});
