import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import * as v from 'valibot';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import {
  type ConversationSession,
  type ConversationSummary,
  summaryResponse,
  type TurnOutcome,
} from '@/services/http/conversation/conversation.records';
import { refreshPathAccess } from '@/shell/navigation/path-access';
import { reviewSender } from '@/shell/sender/review-sender';
import { here, later, pass, press, speak } from '@/shell/testing/walk';
import { openConversation } from '../testing/open-conversation';
import { replyOf, sessionOf, standInPartner } from '../testing/partner';

/**
 * The fields have the names the gateway uses. 59.6 seconds is what the screen words as “1 minute”,
 * the text by which many tests recognise a finished summary.
 */
const USUAL = { scenario_id: 'zoo', speaking_seconds: 59.6, rescue_count: 0, fixes: [], words: [], own_turns: 2 };
/**
 * Parsing with the real response schema gives the screen the same record shape as a real answer,
 * and a misspelt or ill-typed required field fails here instead of in the screen.
 */
const summaryOf = (fields: object = {}) => v.parse(summaryResponse, { ...USUAL, ...fields });
/**
 * No scenario is in this address, so the screen has to take it from the answer, here `zoo`.
 */
const openSummary = () => openConversation('/conversation/summary?sessionId=s1');

let partner: Awaited<ReturnType<typeof standInPartner>>;
beforeEach(async () => {
  partner = await standInPartner();
});

it.each([
  [true, '/path'],
  [false, '/today'],
])('ends the conversation, again after a failure, and leads home (with the path: %s)', async (enabled, home) => {
  // The access has to be refreshed before the screen opens, because it decides where “Done” leads:
  // `/path` when enabled, otherwise `/today`.
  jest.spyOn(services.path, 'access').mockResolvedValueOnce({ enabled });
  await refreshPathAccess();
  // The first `end` fails and brings up “Try again”; the calls after it succeed.
  partner.end.mockRejectedValueOnce(new ServiceError('server_error')).mockResolvedValue(summaryOf());
  await openSummary();
  await press('Try again');
  screen.getByText('Summary · zoo');
  screen.getByText('You just spoke English for 1 minute');
  expect(partner.end).toHaveBeenLastCalledWith('s1', 'en');
  await press('Done');
  expect(here()).toBe(home);
});

it('lets a turn that is on its way arrive before it ends the conversation, also of an own scenario', async () => {
  // The session names another scenario than the one opened, so a wait that matched on the scenario
  // would miss the turn.
  partner.start.mockResolvedValue(sessionOf({ scenarioId: 'known by another name' }));
  const answer = later<TurnOutcome>();
  partner.submitTurn.mockReturnValue(answer.promise);
  partner.end.mockResolvedValue(summaryOf());
  await openConversation();
  await speak();
  await press('End conversation');
  // Counted while the answer is still held back. The pair [0, 1] then shows both that nothing
  // ended early and that the arrival led to exactly one `end`.
  const before = partner.end.mock.calls.length;
  await answer.arrive(replyOf(1));
  expect([before, partner.end.mock.calls.length]).toEqual([0, 1]);
});

// The columns are: whether the failed turn is in the history the gateway returns, how many times
// asking for it fails, and the calls expected afterwards. A turn missing from the history goes out
// before the end; one that is already there isn't sent again.
it.each([
  [0, 0, ['turn', 'end']],
  [1, 0, ['end']],
  [1, 1, ['end']],
])(
  'lets the app ask first for a failed turn after which the learner spoke anew: %i had arrived, %i questions break',
  async (n, breaks, expected) => {
    partner.submitTurn.mockRejectedValueOnce(new ServiceError('server_error'));
    await openConversation();
    await speak();
    const held = later<ConversationSession>();
    // From here on `start` serves as the question whether the turn arrived, and its answer stays
    // open until `held` arrives.
    partner.start.mockReturnValue(held.promise);
    // A one-time implementation is used up before the lasting one above, so the first question
    // breaks after 2000 ms and the next one gets the held answer.
    if (breaks) partner.start.mockImplementationOnce(failIn(2000, 'network'));
    await speak();
    await press('End conversation');
    const events: string[] = [];
    partner.submitTurn.mockImplementation(async () => {
      events.push('turn');
      return replyOf(1);
    });
    partner.end.mockImplementation(async () => {
      events.push('end');
      return summaryOf();
    });
    const { learner, ai } = replyOf(1);
    // Three seconds are enough for the break at 2000 ms and for asking again, before the held
    // session is delivered.
    await pass(3000);
    await held.arrive(sessionOf({ history: [...sessionOf().history, ...(n ? [learner, ai] : [])] }));
    screen.getByText('You just spoke English for 1 minute');
    expect(events).toEqual(expected);
  },
);

it('lets the learner go before the summary is there', async () => {
  const ended = later<ConversationSummary>();
  // The ending stays open while “Done” is pressed, so reaching home within two seconds proves that
  // leaving doesn't depend on the answer.
  partner.end.mockReturnValue(ended.promise);
  await openSummary();
  await press('Done');
  await pass(2000);
  expect(here()).toBe('/today');
  await ended.arrive(summaryOf());
});

/**
 * Returns a function, so the delay starts with the call and not when the mock is set up.
 * `setTimeout` passes its third argument on to `fail`. A test further up may use it too, since
 * test bodies run after the whole module has been evaluated.
 */
const failIn = (ms: number, code: ServiceErrorCode) => () =>
  new Promise<TurnOutcome>((_, fail) => setTimeout(fail, ms, new ServiceError(code)));

it.each(['network', 'lane_busy', 'feature_disabled', 'audio_quality'] as const)(
  'ends a conversation whose last turn breaks on its way, and again if that is any use: %s',
  async (code) => {
    partner.end.mockResolvedValue(summaryOf());
    await openConversation();
    await speak();
    partner.submitTurn.mockImplementation(failIn(2000, code));
    await speak();
    await press('End conversation');
    // Covers two failures of 2000 ms each: the turn itself and its repetition.
    await pass(4000);
    screen.getByText('You just spoke English for 1 minute');
    // The first turn counts as one call and the broken one as the second. A repetition makes
    // three, and `audio_quality` gets none, as the same recording would be no better.
    expect(partner.submitTurn).toHaveBeenCalledTimes(code === 'audio_quality' ? 2 : 3);
  },
);

it('doesn’t end a conversation whose last turn is going out once more when the summary is opened again', async () => {
  partner.end.mockResolvedValue(summaryOf());
  await openConversation();
  await speak();
  const answer = later<TurnOutcome>();
  // The first sending fails after 2000 ms, and the repetition stays open until `answer` arrives.
  partner.submitTurn.mockImplementationOnce(failIn(2000, 'lane_busy')).mockReturnValue(answer.promise);
  await speak();
  await press('End conversation');
  await pass(2000);
  // A second summary for the same session opens while the repetition is out; it has to wait for
  // that turn as well.
  act(() => router.push('/conversation/summary?sessionId=s1'));
  await pass(1000);
  expect(partner.end).not.toHaveBeenCalled();
  await answer.arrive(replyOf(2));
  expect(partner.end).toHaveBeenCalled();
});

it('leaves out a turn of which the learner knows that it failed', async () => {
  // This failure comes at once, so the learner has seen it before ending the conversation. The
  // turn then isn't sent a second time, and the count stays at 1.
  partner.submitTurn.mockRejectedValue(new ServiceError('lane_busy'));
  partner.end.mockResolvedValue(summaryOf());
  await openConversation();
  await speak();
  await press('End conversation');
  screen.getByText('You just spoke English for 1 minute');
  expect(partner.submitTurn).toHaveBeenCalledTimes(1);
});

it.each([
  ['network', 'Could not load the summary.'],
  ['server_error', 'Something went wrong on our side.'],
  ['maintenance', 'We are doing some maintenance.'],
] as const)('doesn’t end a conversation before its only turn has arrived: %s', async (code, shown) => {
  const events: string[] = [];
  // With no other turn in the conversation, a failed sending has to surface as an error instead of
  // ending an empty talk. Four seconds leave room for two sendings of 2000 ms.
  partner.submitTurn.mockImplementation(failIn(2000, code));
  partner.end.mockImplementation(async () => {
    events.push('end');
    return summaryOf();
  });
  await openConversation();
  await speak();
  await press('End conversation');
  await pass(4000);
  screen.getByText(shown, { exact: false });
  partner.submitTurn.mockImplementation(async () => {
    events.push('turn');
    return replyOf(1);
  });
  await press('Try again');
  screen.getByText('You just spoke English for 1 minute');
  // The request id is in the third argument of each sending, and the calls from before “Try again”
  // are still in the list.
  const ids = partner.submitTurn.mock.calls.map(([, , { requestId }]) => requestId);
  // After `network` and `server_error` every sending carries the same id, so the set has size 1.
  // After `maintenance` there is more than one id.
  expect([events, new Set(ids).size === 1]).toEqual([['turn', 'end'], code !== 'maintenance']);
});

it('has the scenario begin anew only once the conversation has ended', async () => {
  const ended = later<ConversationSummary>();
  partner.end.mockReturnValue(ended.promise);
  await openConversation();
  await press('End conversation');
  act(() => router.navigate('/conversation/hotel'));
  await pass(1000);
  // One `start` belongs to the first conversation. The second may follow only when the ending has
  // arrived, which gives [1, 2].
  const before = partner.start.mock.calls.length;
  await ended.arrive(summaryOf());
  expect([before, partner.start.mock.calls.length]).toEqual([1, 2]);
});

// Each row has the fields that differ from the usual summary, a text that must appear and a
// pattern that must not. In the third row `next_floor` is set but the floor isn't completed, so no
// floor is mentioned at all.
it.each([
  [{ own_turns: 0, speaking_seconds: 0 }, 'You have not said anything yet', /rescue/],
  [{ floor: 2, completed: true }, 'Floor 2 · Connect complete', /Play floor/],
  [{ floor: 2, completed: false, next_floor: 3 }, 'No mistakes worth fixing this time.', /Floor/],
  [{ words_total: 1, words_unused: [{ word_id: 'w', text: 'key' }] }, 'Not used this time:', /added to review/],
  [{ natural: { said: 'a', better: 'b' } }, '“b”', /Sound more natural/],
])('draws a summary with %j', async (fields, shown, absent) => {
  partner.end.mockResolvedValue(summaryOf(fields));
  await openSummary();
  screen.getByText(shown);
  expect(screen.queryByText(absent)).toBeNull();
});

it('adds an expression to review for all the tips that teach it, also without a connection', async () => {
  const expr = { id: 'e1', text: 'keen on', register: 'casual' };
  const tips = ['one', 'two'].map((said) => ({ said, better: 'better', expr }));
  partner.end.mockResolvedValue(summaryOf({ natural_tips: tips }));
  const submitReviews = jest.spyOn(services.vocab, 'submitReviews').mockRejectedValueOnce(new ServiceError('network'));
  submitReviews.mockResolvedValue({ updated: 1, dueToday: 0 });
  await openSummary();
  // Only the first of the two buttons is pressed, yet both tips must read “Added to review”,
  // because they share expression `e1`.
  for (const button of screen.getAllByText('Add to review').slice(0, 1)) fireEvent.press(button);
  await pass(10);
  expect(screen.getAllByText('Added to review')).toHaveLength(2);
  // The first submission was made to fail with `network`; flushing sends what is still waiting.
  await reviewSender.flush();
  // `toMatchObject` also compares the length of an array, so this proves that one review was sent
  // for the two tips.
  expect(submitReviews.mock.lastCall?.[0]).toMatchObject([
    { wordId: 'e1', rating: 'good', mode: 'card', origin: 'tip' },
  ]);
  // The first may have arrived: the gateway counts the same review once.
  expect(submitReviews.mock.calls[1]).toEqual(submitReviews.mock.calls[0]);
});
