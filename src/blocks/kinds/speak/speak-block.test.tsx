import { act, screen } from 'expo-router/testing-library';
import { RESCUE, sessionOf, standInPartner } from '@/conversation/testing/partner';
import { ServiceError } from '@/services/errors';
import { pass, press, speak } from '@/shell/testing/walk';
import { hostKind } from '../../testing/host-kind';
import { SpeakBlock } from './speak-block';

/**
 * Has no scenario of its own, so the conversation is opened under one built from the block's unit
 * and id.
 */
const BLOCK = { kind: 'speak', prompt: 'Check in.', target_words: ['answer', 'reply'] } as const;
const FINISH = 'Done, grade my speaking';

/**
 * Reassigned before each test, and once more by the hands-free test.
 */
let partner: Awaited<ReturnType<typeof standInPartner>>;
beforeEach(async () => {
  partner = await standInPartner();
});

it('has a conversation graded once the learner has spoken, and keeps it through a failure', async () => {
  const { submit, onDone } = await hostKind(SpeakBlock, BLOCK);
  await press('Start speaking');
  expect(partner.start.mock.calls).toMatchObject([['block:u:b', { uiLocale: 'en' }]]);
  await pass(500);
  await press(FINISH);
  // The press had no effect, because nothing had been said yet.
  expect(submit).not.toHaveBeenCalled();

  await speak();
  submit.mockRejectedValueOnce(new ServiceError('lane_busy'));
  await press(FINISH);
  screen.getByText('The AI voice is busy. Try again in a few seconds.');
  await press(FINISH);
  expect(submit).toHaveBeenLastCalledWith({ sessionId: 's1' });
  // "Reply" was the partner's word.
  screen.getByText('Used 1 of 2 lesson words');
  await pass(500);
  await press('Continue');
  // The block reports back once, and the graded conversation is not ended separately.
  expect([onDone.mock.calls.length, partner.end.mock.calls.length]).toEqual([1, 0]);
});

it('shows a refused start, a failed turn and the sentence of a rescue, each with its way on', async () => {
  partner.start.mockRejectedValueOnce(new ServiceError('feature_disabled'));
  // The first turn fails and the repeated one brings a rescue, so one spoken sentence covers both.
  partner.submitTurn.mockRejectedValueOnce(new ServiceError('server_error')).mockResolvedValueOnce(RESCUE);
  await hostKind(SpeakBlock, BLOCK);
  await press('Start speaking');
  screen.getByText(/^Conversations are paused/);
  await pass(500);
  await press('Try again');
  await speak();
  screen.getByText(/^Something went wrong on our side/);
  await press('Try again');
  // The second half of a double tap lands on what has taken the button's place.
  await press('Hear sample');
  expect(partner.played()).not.toContain('Two nights');
  await pass(500);
  await press('Hear sample');
  await pass(100);
  // After the pause the same button works.
  expect(partner.played().at(-1)).toBe('Two nights');
});

it('opens another conversation when the gateway has closed this one before the learner’s first turn', async () => {
  partner.submitTurn.mockRejectedValueOnce(new ServiceError('conversation_finished'));
  await hostKind(SpeakBlock, BLOCK);
  await press('Start speaking');
  await speak();
  await pass(500);
  await press('Try again');
  await speak();
  // Trying again opens a second conversation instead of sending into the closed one.
  expect(partner.start).toHaveBeenCalledTimes(2);
  expect(screen.getByRole('button', { name: FINISH })).toBeEnabled();
});

it('can’t be finished while a sentence is heard hands-free and not yet sent', async () => {
  await hostKind(SpeakBlock, BLOCK);
  // Must happen before the start button is pressed, since only that mounts the conversation.
  partner = await standInPartner({ handsFree: true });
  // The history already has a learner's line. So the finish button can be disabled only because a
  // sentence is under way.
  partner.start.mockResolvedValue(sessionOf({ history: [{ id: 'u0', speaker: 'learner', text: 'Hi' }] }));
  await press('Start speaking');
  // Feeds one loudness reading per 100 ms of test time, so 2000 ms are 20 readings.
  async function hear(db: number, ms: number) {
    for (let heardMs = 0; heardMs < ms; heardMs += 100) {
      act(() => partner.device.hear(db));
      await pass(100);
    }
  }
  // Quiet, then one second of speech, then 600 ms of silence: the sentence is over but not yet
  // sent. Another 1500 ms of silence sends it.
  await hear(-70, 2000);
  await hear(-25, 1000);
  await hear(-70, 600);
  screen.getByText('Sending soon…');
  expect(screen.getByRole('button', { name: FINISH })).toBeDisabled();
  await hear(-70, 1500);
  screen.getByText('Answer 1');
  expect(screen.getByRole('button', { name: FINISH })).toBeEnabled();
});
