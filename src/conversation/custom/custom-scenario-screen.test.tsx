/*
 * Plays the form through the whole screen, with spies on the two service functions that save and
 * list scenarios. `startRolePlay` fills in the form and sends it; the tests differ in how those
 * functions answer and in when the learner leaves. Several of them guard the rule that one form
 * leads to one saved scenario, and so count the calls of `create` besides looking at the address.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { wait } from '@/core/wait';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { CustomScenarioKind } from '@/services/http/conversation/scenarios.records';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, madeUp, open, pass, press } from '@/shell/testing/walk';
import { CustomScenarioScreen } from './custom-scenario-screen';

/**
 * Taken before the spies go in, so that a mocked answer can still save and list for real.
 */
const { createCustom, listCustom } = services.scenarios;
const create = jest.spyOn(services.scenarios, 'createCustom');
const list = jest.spyOn(services.scenarios, 'listCustom');
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const openForm = (kind: CustomScenarioKind) =>
  open({ index: Empty, form: () => <CustomScenarioScreen kind={kind} />, 'conversation/[scenarioId]': Empty }, '/form');

async function startRolePlay(brief = ' 0123456789 ') {
  await openForm('custom');
  type('Name', ' Shoes ');
  type('Situation', brief);
  type('Your role', '  ');
  type('The AI’s role', 'Seller');
  await press('Start speaking');
}

beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
  create.mockClear();
  // `mockReset` also drops answers that an earlier test has set, such as a list that never comes.
  // `create` is only cleared, which keeps its implementation, so it goes on saving.
  list.mockReset().mockResolvedValue([]);
});

it('saves what was written, trimmed, and starts it, though the list of scenarios hangs', async () => {
  list.mockReturnValue(new Promise(() => {}));
  await startRolePlay();
  await pass(500);
  // Strict, so a member set to undefined would fail: the role of blanks only must be left out of
  // the draft altogether.
  expect(create.mock.calls).toStrictEqual([
    [{ kind: 'custom', title: 'Shoes', brief: '0123456789', aiRole: 'Seller', level: 2 }],
  ]);
  expect(here()).toMatch(/^\/conversation\/c/);
});

it('starts nothing when the learner has gone back meanwhile', async () => {
  await startRolePlay();
  await press('Back');
  await pass(500);
  // Leaving doesn't stop the save. `isStillHere` is what keeps its end from replacing the screen
  // the learner went back to.
  expect(here()).toBe('/');
});

it('sends no situation that the gateway would call too short', async () => {
  // One letter and four emojis of two UTF-16 units each have a `length` of 1 + 8 = 9, one short of
  // the 10 in the message.
  await startRolePlay(`a${'🍜'.repeat(4)}`);
  screen.getByText(/at least 10 characters/);
  expect(create).not.toHaveBeenCalled();
});

it.each([
  [new ServiceError('validation_error', '', { reason: 'limit_reached' }), /too many scenarios/],
  [new ServiceError('validation_error'), /at least 10 characters/],
  [new ServiceError('not_implemented'), /coming soon/],
  [new ServiceError('rate_limited'), /^You tried too many times/],
])('keeps the form when saving fails with %p', async (error, message) => {
  create.mockRejectedValueOnce(error);
  await startRolePlay();
  screen.getByText(message);
  await press('Start speaking');
  // The second press reaches the service only because the form was kept: an emptied one would be
  // stopped as too short, and the count would stay at 1.
  expect(create).toHaveBeenCalledTimes(2);
});

it.each([
  ['at once', false],
  ['at the next visit', true],
])('finds a scenario %s that was saved in spite of a failure', async (when, isListDown) => {
  // Saves the scenario and then fails, as when the answer gets lost on its way back.
  create.mockImplementationOnce((draft) =>
    createCustom(draft).then(() => Promise.reject(new ServiceError('server_error'))),
  );
  list.mockImplementation(listCustom);
  // With the list down as well, the lookup right after the failure finds nothing, the error is
  // shown, and the next visit has to find the scenario.
  if (isListDown) list.mockRejectedValueOnce(new ServiceError('network'));
  // Each case has a brief of its own, so that the second can't find what the first has saved.
  await startRolePlay(`Found ${when}`);
  await pass(1000);
  if (isListDown) {
    await press('Back');
    act(() => router.push(madeUp('/form')));
    // The lookup of the second visit takes five seconds, and the form must wait for it instead of
    // saving again.
    list.mockImplementationOnce(() => wait(5000).then(listCustom));
    await press('Start speaking');
    await pass(5000);
  }
  await pass(1000);
  expect([here(), create.mock.calls.length]).toEqual([expect.stringMatching(/^\/conversation\/c/), 1]);
});

// In the first case the draft equals the one left behind, so the list is asked, and its failure is
// passed over because it isn't one of the network. In the second the brief differs, so the list is
// not asked and can't hold anything up.
it.each([
  ['that was left, though the list fails', ' 0123456789 ', () => Promise.reject(new ServiceError('server_error'))],
  ['written over one that was left, though the list hangs', '9876543210', () => new Promise<never>(() => {})],
])('starts a scenario %s', async (_case, brief, answer) => {
  create.mockRejectedValueOnce(new ServiceError('rate_limited'));
  await startRolePlay();
  await press('Back');
  act(() => router.push(madeUp('/form')));
  list.mockImplementation(answer);
  type('Situation', brief);
  await press('Start speaking');
  await pass(1000);
  expect(here()).toMatch(/^\/conversation\/c/);
});

it('waits for a scenario that an earlier visit has left on its way', async () => {
  await startRolePlay('On its way');
  await press('Back');
  act(() => router.push(madeUp('/form')));
  // The first save still runs. The same draft gives the same key in `saving`, which lives outside
  // the screen, so this press joins that save.
  await press('Start speaking');
  await pass(1000);
  expect([here(), create.mock.calls.length]).toEqual([expect.stringMatching(/^\/conversation\/c/), 1]);
});

it('cuts a long job description to what the gateway takes, never through an emoji, and says so', async () => {
  await openForm('interview');
  type('Position', 'Cook');
  type('Job description', `a${'🍜'.repeat(800)}`);
  // The letter and 249 emojis make 1 + 2 × 249 = 499. The next emoji would take units 500 and 501,
  // so it is dropped whole, and the text counts as full one short of the limit.
  screen.getByText('499/500');
  expect(screen.getByLabelText('Job description').props.maxLength).toBe(500);
  screen.getByText('Only the first 500 characters are used.');
  await press('Introduce yourself', 'radio');
  await press('Start the interview');
  expect(create.mock.calls).toStrictEqual([
    [{ kind: 'interview', title: 'Cook', brief: `a${'🍜'.repeat(249)}`, level: 2, interviewStyle: 'self_intro' }],
  ]);
});
