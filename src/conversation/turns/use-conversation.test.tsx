import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { KEYS, storage } from '@/core/storage';
import { ServiceError } from '@/services/errors';
import type { TurnOutcome } from '@/services/http/conversation/conversation.records';
import { here, later, pass, press, speak } from '@/shell/testing/walk';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { openConversation } from '../testing/open-conversation';
import { RESCUE, replyOf, sessionOf, standInPartner } from '../testing/partner';

let partner: Awaited<ReturnType<typeof standInPartner>>;

/**
 * The ids in the order of the submissions. A repeated id stays in the list, so its length counts
 * submissions and a set of it counts distinct turns.
 */
const requestIds = () => partner.submitTurn.mock.calls.map(([, , { requestId }]) => requestId);
/**
 * The timer starts when the returned function is called, that is when the turn is submitted, not
 * when the test sets it up. `setTimeout` hands `error` on to `fail`.
 */
const failAfter = (ms: number, error: Error) => () => new Promise((_, fail) => setTimeout(fail, ms, error));

/**
 * Starts a recording or ends the one that runs: the button keeps its accessible name while it
 * records, so one lookup serves both.
 */
async function tap(thenMs: number) {
  fireEvent(screen.getByRole('button', { name: 'Hold to speak' }), 'accessibilityTap');
  await pass(thenMs);
}

describe('with the button', () => {
  beforeEach(async () => {
    partner = await standInPartner();
  });

  it('starts once, plays each line, and posts the times of a turn once', async () => {
    await openConversation();
    // Set only after the opening, so that the reply uses it up. Three reports come for this one
    // line: 'ai', 'device', and the 'none' that `say` adds when playing ends. Only the first may
    // be posted.
    partner.playSample.mockImplementationOnce(async (_, options) => {
      options?.onStart?.('ai');
      options?.onStart?.('device');
      return 'ended';
    });
    await speak();
    expect(partner.start).toHaveBeenCalledTimes(1);
    expect(partner.played()).toEqual(['Welcome back', 'Reply 1']);
    expect(requestIds()).toEqual([expect.stringMatching(/^t-\w+-\w{6}$/)]);
    expect(partner.timing.mock.calls).toEqual([
      [{ requestId: requestIds()[0], takeMs: 50, responseMs: 50, playMs: 50, play: 'ai' }],
    ]);
  });

  // The replay and the reply share one sound id, and playing an id that still sounds would merely
  // stop it. `say` therefore hushes first. `slice(1)` leaves out the opening line, so the second
  // 'Welcome back' is the replay.
  it('lets the reply be heard though a replay still sounds', async () => {
    const answer = later<TurnOutcome>();
    partner.submitTurn.mockReturnValue(answer.promise);
    await openConversation();
    await speak();
    await press('Welcome back. Listen again, slower');
    await answer.arrive(replyOf(1));
    expect(partner.played().slice(1)).toEqual(['Welcome back', 'Reply 1']);
  });

  it('keeps a reply that comes under another screen, and plays it when the learner is back', async () => {
    const answer = later<TurnOutcome>();
    partner.submitTurn.mockReturnValue(answer.promise);
    await openConversation();
    await speak();
    // Exactly SLOW_TURN_MS, the wait after which a turn counts as slow.
    await pass(12_000);
    screen.getByText('Taking longer than usual, still working on it');
    act(() => router.push('/me/voice'));
    await answer.arrive(replyOf(1));
    expect(partner.played()).not.toContain('Reply 1');
    // The line is only kept for later, so its time is reported at once as 'none', without waiting
    // for the learner's return.
    expect(partner.timing.mock.calls).toMatchObject([[{ play: 'none' }]]);
    act(() => router.back());
    await pass(100);
    screen.getByText('Answer 1');
    expect(partner.played()).toContain('Reply 1');
  });

  // Closing the screen runs `abandon`, which raises the run number. The answer then belongs to an
  // earlier run and never gets to the partner's voice.
  it('drops a reply that comes after the screen has closed', async () => {
    const answer = later<TurnOutcome>();
    partner.submitTurn.mockReturnValue(answer.promise);
    await openConversation();
    await speak();
    act(() => router.back());
    await answer.arrive(replyOf(1));
    expect(partner.played()).toEqual(['Welcome back']);
  });

  // The session of a scenario is remembered outside the screen, so the new screen finds it and
  // waits for its last turn before it calls `start`. Otherwise it could take up a conversation
  // that still lacks that turn.
  it('is taken up again only once its last turn has arrived', async () => {
    const answer = later<TurnOutcome>();
    partner.submitTurn.mockReturnValue(answer.promise);
    await openConversation();
    await speak();
    act(() => router.back());
    act(() => router.navigate('/conversation/hotel'));
    await pass(1000);
    // Counted before the answer arrives: 1 shows that the second start is waiting, and 2
    // afterwards that it was let go.
    const before = partner.start.mock.calls.length;
    await answer.arrive(replyOf(1));
    expect([before, partner.start.mock.calls.length]).toEqual([1, 2]);
  });

  // The columns are the delay of the failure, its code, whether the learner must press, and the
  // number of distinct ids. 1499 and 1500 ms lie on either side of the limit for a resend without
  // a press. Each row ends with two submissions: one id means that the second repeats the first,
  // two that it went out as a new turn.
  it.each([
    ['a quick break of the network by itself, under the same id', 1499, 'network', false, 1],
    ['a late one on request, under the same id', 1500, 'network', true, 1],
    ['a proxy’s failure on request, under the same id', 10, 'server_error', true, 1],
    ['an unreadable answer on request, under the same id', 10, 'bad_response', true, 1],
    ['a refusal on request, under a new id', 10, 'rate_limited', true, 2],
  ] as const)('sends a turn again after %s', async (_, ms, code, needsPress, ids) => {
    partner.submitTurn.mockImplementationOnce(failAfter(ms, new ServiceError(code)));
    await openConversation();
    await speak();
    await pass(2000);
    if (needsPress) await press('Try again');
    screen.getByText('Answer 1');
    expect([requestIds().length, new Set(requestIds()).size]).toEqual([2, ids]);
  });

  // `sent` is the number of submissions and also the number in the answer shown. With the first
  // turn in the history, the conversation taken up again has more lines than the screen, so the
  // missed turn is shown and the new take isn't sent: 1. With no added lines the new take goes
  // out: 2.
  it.each([
    ['shows a failed turn with its reply when the gateway has counted it', [replyOf(1)], 1, 'Reply 1'],
    ['sends the second answer when the gateway lacks the first', [], 2, 'Reply 2'],
  ])('%s, and the learner speaks anew', async (_, counted, sent, reply) => {
    partner.submitTurn.mockRejectedValueOnce(new ServiceError('server_error')).mockResolvedValueOnce(replyOf(2));
    await openConversation();
    await speak();
    const turns = counted.flatMap(({ learner, ai }) => [learner, ai]);
    // Changed only after the first turn has failed. From the beginning, the longer history would
    // already be on the screen and nothing would seem missed.
    partner.start.mockResolvedValue(sessionOf({ history: [...sessionOf().history, ...turns] }));
    await speak();
    expect([partner.submitTurn.mock.calls.length, partner.played().at(-1)]).toEqual([sent, reply]);
    screen.getByText(`Answer ${sent}`);
  });

  // Here "Try again" leads to a second start, not to a resend: the failed take belonged to the old
  // conversation, so submissions stay at 1.
  it('starts anew when the gateway has forgotten the conversation', async () => {
    partner.submitTurn.mockRejectedValueOnce(new ServiceError('not_found'));
    await openConversation();
    await speak();
    await press('Try again');
    expect([partner.start.mock.calls.length, partner.submitTurn.mock.calls.length]).toEqual([2, 1]);
    screen.getByRole('button', { name: 'Hold to speak' });
  });

  it.each(['Reply ideas', 'Welcome back. Listen again, slower'])('drops a tapped recording for "%s"', async (name) => {
    partner = await standInPartner({ handsFree: true });
    storage.set(KEYS.voiceMode, 'button');
    await openConversation();
    await tap(2000);
    expect(partner.device.isOpen()).toBe(true);
    await press(name);
    // Longer than a tapped recording may last, so a take that had merely been left running would
    // have been sent by now.
    await pass(31_000);
    expect([partner.device.isOpen(), partner.submitTurn.mock.calls.length]).toEqual([false, 0]);
  });

  it('is over when the gateway says so', async () => {
    partner.submitTurn.mockRejectedValue(new ServiceError('conversation_finished'));
    await openConversation();
    await speak();
    screen.getByText(/^The conversation is over/);
    expect(screen.queryByText('Try again')).toBeNull();
  });

  // The choice holds until a turn succeeds: the failure leaves it alone, the resend reads 'l1'
  // again, and the answer sets it back to 'target' for the third submission.
  it('declares the first language for one turn, and through its failure', async () => {
    partner.start.mockResolvedValue(sessionOf({ rescueL1: 'vi' }));
    partner.submitTurn.mockRejectedValueOnce(new ServiceError('server_error')).mockResolvedValueOnce(RESCUE);
    await openConversation();
    await pass(500);
    await press('Vietnamese', 'radio');
    await speak();
    await press('Try again');
    screen.getByText('Two nights');
    const button = screen.getByRole('button', { name: 'Hold to say the English sentence' });
    fireEvent(button, 'pressIn');
    await pass(2000);
    fireEvent(button, 'pressOut');
    await pass(100);
    expect(partner.submitTurn.mock.calls.map((call) => call[3])).toEqual(['l1', 'l1', 'target']);
    expect(screen.queryByText('Two nights')).toBeNull();
  });

  it.each([true, false])('records from tap to tap, also where hands-free is off (%s)', async (handsFree) => {
    partner = await standInPartner({ handsFree });
    storage.set(KEYS.voiceMode, 'button');
    await openConversation();
    await tap(2000);
    screen.getByText('Tap to stop speaking');
    await tap(1000);
    expect(partner.submitTurn).toHaveBeenCalledTimes(1);
    // No second tap follows: the recording reaches its time limit and is sent by itself. The next
    // tap must then start a new one instead of ending the old.
    await tap(31_000);
    expect(partner.submitTurn).toHaveBeenCalledTimes(2);
    await tap(2000);
    screen.getByText('Tap to stop speaking');
  });
});

describe('hands-free', () => {
  beforeEach(async () => {
    partner = await standInPartner({ handsFree: true });
  });

  // Gives one level per 100 ms and lets that time pass, so 1500 ms make 15 levels. A remainder is
  // rounded up to a whole step.
  async function hear(db: number, ms: number) {
    for (let heardMs = 0; heardMs < ms; heardMs += 100) {
      act(() => partner.device.hear(db));
      await pass(100);
    }
  }
  // One complete turn: quiet, a second of speech, then enough quiet to end the turn without a tap.
  async function talk() {
    await hear(-70, 1000);
    await hear(-25, 1000);
    await hear(-70, 1500);
  }

  it('listens again once the reply has been heard, and stops explaining that after two turns', async () => {
    await openConversation();
    for (const turn of [1, 2]) {
      await hear(-70, 1000);
      screen.getByText(/^No need to tap/);
      await talk();
      expect(partner.submitTurn).toHaveBeenCalledTimes(turn);
      expect(partner.device.isOpen()).toBe(false);
    }
    await hear(-70, 1000);
    screen.getByText('Speak now');
    expect(screen.queryByText(/^No need to tap/)).toBeNull();
  });

  // The language is read when the take is submitted, so a choice that slipped in before that would
  // send this turn as 'l1'.
  it('does not let the second tap on "Send now" choose the language, whose switch slides under the finger', async () => {
    partner.start.mockResolvedValue(sessionOf({ rescueL1: 'vi' }));
    await openConversation();
    await hear(-70, 1000);
    await hear(-25, 1000);
    await hear(-70, 600);
    fireEvent.press(screen.getByRole('button', { name: 'Send now' }));
    await press('Vietnamese', 'radio');
    await pass(500);
    expect(partner.submitTurn.mock.calls.map((call) => call[3])).toEqual(['target']);
  });

  it('takes a long press for nothing while the learner is heard', async () => {
    await openConversation();
    await hear(-70, 1000);
    await hear(-25, 1000);
    const panel = screen.getByRole('button', { name: /^Listening/ });
    fireEvent(panel, 'longPress');
    await hear(-25, 500);
    expect([here(), partner.submitTurn.mock.calls.length, partner.device.isOpen()]).toEqual([
      '/conversation/hotel',
      0,
      true,
    ]);
  });

  it('keeps the microphone closed while a help sheet is open', async () => {
    await openConversation();
    await hear(-70, 500);
    await press('Reply ideas');
    await talk();
    expect([partner.device.isOpen(), partner.submitTurn.mock.calls.length]).toEqual([false, 0]);
    await press('Close ideas');
    await hear(-70, 500);
    expect(partner.device.isOpen()).toBe(true);
  });

  // The rows hold functions because the table is built before `beforeEach` has assigned `partner`.
  it.each([
    ['a recorder that fails', () => Object.assign(partner.device, { failure: new RecorderError('unavailable') })],
    ['a turn that no retry can send', () => partner.submitTurn.mockRejectedValue(new ServiceError('turn_too_long'))],
  ])('says that the microphone is off after %s, and listens again at a double tap', async (_, spoil) => {
    spoil();
    await openConversation();
    await talk();
    partner.device.failure = null;
    await press('Mic is off. Tap to speak');
    // The second tap of the pair, on the same control under its new name. If it counted, it would
    // switch the microphone off again.
    await press('Getting ready…');
    await hear(-70, 500);
    screen.getByText('Speak now');
    expect(screen.queryByRole('alert')).toBeNull();
  });

  // Refusals by the gateway and by the device add to one count. The first two takes make 2 and
  // bring the offer, "Keep auto listen" sets 0, the next take makes 1 without an offer, and the
  // one after it 2 again.
  it('offers the button after two takes in a row that were of no use, wherever they were refused', async () => {
    partner.submitTurn.mockRejectedValue(new ServiceError('audio_quality'));
    await openConversation();
    await talk();
    await hear(-70, 500);
    screen.getByText("Didn't catch that. Try again.");
    partner.device.verdict = 'tooNoisy';
    await talk();
    await press('Keep auto listen');
    await talk();
    expect(screen.queryByText('Use the button')).toBeNull();
    await talk();
    await press('Use the button');
    screen.getByRole('button', { name: 'Hold to speak' });
    // The choice holds for this conversation only and leaves the stored voice mode untouched.
    expect(storage.getText(KEYS.voiceMode)).toBeUndefined();
  });

  // In button mode the notice follows the button's own interruption, no longer that of the
  // listening which was cut off.
  it('stops telling of a turn that was cut short when the learner has changed to the button and said it', async () => {
    await openConversation();
    await hear(-70, 1000);
    await hear(-25, 1000);
    act(() => router.navigate('/me/voice'));
    act(() => storage.set(KEYS.voiceMode, 'button'));
    await pass(500);
    act(() => router.back());
    await pass(500);
    await speak();
    await pass(2000);
    expect(partner.submitTurn).toHaveBeenCalledTimes(1);
    expect(screen.queryByText(/cut short/)).toBeNull();
  });
});
