/*
 * Walks through the profile screen as a learner would, with the gateway's answers replaced by
 * promises that resolve, reject or come late. The screen is opened anew before each case. A case
 * then sets what the gateway will say, presses a switch, a row or a radio button, lets time pass,
 * and compares the requests sent with what the screen, the storage and the alerts show. The spies
 * on `alert` and `save` are shared by the whole suite, so their calls must be cleared between
 * cases.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Alert } from 'react-native';
import { i18n } from '@/core/i18n';
import { getGoal, KEYS, storage } from '@/core/storage';
import { getLearnerL1 } from '@/core/target';
import { sendAct } from '@/scenes/unsent-acts';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { Profile } from '@/services/http/account/profile.records';
import { accountState, finishOnboarding } from '@/shell/auth/account-state';
import { saveAnswer, saveCompletion, sendAnswers } from '@/shell/onboarding/pending-saves';
import { reviewSender } from '@/shell/sender/review-sender';
import { endLocalSession } from '@/shell/session-end';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { MeScreen } from './me-screen';

const alert = jest.spyOn(Alert, 'alert');
const save = jest.spyOn(services.profile, 'updateSettings');

/**
 * Rejects after 500 ms, which leaves room to press again, leave or end the session while the
 * request is still open. A case must let at least that long pass to see the failure.
 */
const failsLater = (error = new ServiceError('network')) =>
  new Promise<void>((_resolve, reject) => setTimeout(() => reject(error), 500));
const switchOf = (name: string) => screen.getByRole('switch', { name });
async function openSheet(row: string) {
  await press(row);
  await pass(400);
}
/**
 * Presses the second button of the latest alert. The question must be up already: without an alert
 * nothing happens, and after a failure message the call would go to that message instead.
 */
const confirm = () => act(() => alert.mock.lastCall?.[2]?.[1]?.onPress?.());

beforeEach(async () => {
  await i18n.changeLanguage('en');
  // The old session ends first and onboarding is marked as finished after it, so that the screen
  // opens for a learner who is past onboarding and has nothing left from the case before.
  endLocalSession('left');
  finishOnboarding();
  alert.mockReset();
  save.mockReset();
  await open({ index: Empty, me: MeScreen }, '/me');
  await pass(500);
});

it('lets the news wait for their request, and puts them back when that fails', async () => {
  // A function, because each render brings new props and a value read once would go stale.
  const news = () => switchOf('News by e-mail').props['accessibilityState'];
  save.mockImplementation(() => failsLater(new ServiceError('rate_limited')));
  fireEvent.press(switchOf('News by e-mail'));
  fireEvent.press(switchOf('News by e-mail'));
  await pass(0);
  // The second press came while the first request was open. Had it counted, there would be a
  // second call with `false` and the switch would be off again.
  expect([save.mock.calls, news().checked]).toEqual([[[{ newsEmails: true }]], true]);
  await pass(500);
  expect(news()).toMatchObject({ checked: false, disabled: false });
  expect(alert.mock.lastCall?.[0]).toBe('Could not save the change');
});

it('counts the sounds anew when the learner comes back, and keeps the count without a connection', async () => {
  const get = jest.spyOn(services.profile, 'get');
  async function comeBack() {
    act(() => router.push('/'));
    await pass(0);
    act(() => router.back());
    await pass(500);
    screen.getByText('24/39 sounds clear · 3 often wrong');
  }
  // The first return brings the count from the gateway. On the second the request fails, and the
  // same text can come only from the profile that was already shown.
  get.mockResolvedValueOnce({ name: 'An', email: '', soundMap: { good: 24, bad: 3, total: 39 } } as Profile);
  await comeBack();
  get.mockRejectedValueOnce(new ServiceError('network'));
  await comeBack();
  get.mockRestore();
});

it('switches the daily reminder off without a connection, and tells the gateway later', async () => {
  save.mockRejectedValueOnce(new ServiceError('network'));
  fireEvent.press(switchOf('Daily reminder'));
  await pass(0);
  expect(switchOf('Daily reminder')).not.toBeChecked();
  expect(alert).not.toHaveBeenCalled();
  // The failed request left the answer waiting, so the same `reminder: false` goes out a second
  // time here.
  await sendAnswers();
  expect(save.mock.calls).toEqual([[{ reminder: false }], [{ reminder: false }]]);
});

it('leaves a switch where the gateway has it although the answer was lost', async () => {
  save.mockRejectedValue(new ServiceError('server_error'));
  // A server error doesn't tell whether the change was stored. The profile says that it was, so
  // the switch stays on and no alert appears.
  jest.spyOn(services.profile, 'get').mockResolvedValueOnce({ newsEmails: true } as Profile);
  fireEvent.press(switchOf('News by e-mail'));
  await pass(0);
  expect(switchOf('News by e-mail')).toBeChecked();
  expect(alert).not.toHaveBeenCalled();
});

it('tells the gateway that the news were put back, until it has heard', async () => {
  save.mockRejectedValue(new ServiceError('server_error'));
  // Here the profile can't be read either, so nobody knows what the gateway holds. The switch goes
  // back to off, and that value has to be sent as well: `true` from the press, then `false` twice,
  // since these attempts fail too.
  const ask = jest.spyOn(services.profile, 'get').mockRejectedValue(new ServiceError('network'));
  fireEvent.press(switchOf('News by e-mail'));
  await pass(0);
  expect(switchOf('News by e-mail')).not.toBeChecked();
  await sendAnswers();
  // This rejection would last into the next case, where a first load with nothing shown yet would
  // fail and leave the screen without its rows.
  ask.mockRestore();
  expect(save.mock.calls.map(([sent]) => sent.newsEmails)).toEqual([true, false, false]);
});

it('lets no late answer reach the next learner', async () => {
  save
    .mockImplementationOnce(() => failsLater())
    .mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 500)));
  // Opening the sheet takes 400 of the 500 ms, so the reminder's failure and the answer about the
  // language both arrive after the session has ended. Neither may write to the storage or raise an
  // alert.
  fireEvent.press(switchOf('Daily reminder'));
  await openSheet('Mother tongue');
  fireEvent.press(screen.getByRole('radio', { name: /English/ }));
  await pass(0);
  act(() => endLocalSession('left'));
  await pass(500);
  expect([save.mock.calls.length, storage.keys(), alert.mock.calls]).toEqual([2, [], []]);
});

it.each([
  ['l1_equals_target', /can't pick this mother tongue/, ['en']],
  ['network', 'Could not save the change', ['en', 'vi']],
] as const)('sends one first language at a time, and keeps the old one after "%s"', async (code, message, sent) => {
  save.mockImplementationOnce(() => failsLater(new ServiceError(code)));
  const pickEnglish = () => fireEvent.press(screen.getByRole('radio', { name: /English/ }));
  await openSheet('Mother tongue');
  pickEnglish();
  pickEnglish();
  await pass(500);
  screen.getByText(message);
  // One `en` for two presses. After a refusal nothing more is sent, but after a network failure
  // the gateway may have stored `en`, so `vi` follows to put it back.
  expect([save.mock.calls.map(([{ l1 }]) => l1), getLearnerL1()]).toEqual([sent, 'vi']);
  pickEnglish();
  await pass(0);
  expect(getLearnerL1()).toBe('en');
});

it('keeps a goal that couldn’t be sent, and sends it later', async () => {
  save.mockRejectedValueOnce(new ServiceError('network'));
  await openSheet('Learning goal');
  await press('Travel, relocation', 'radio');
  await sendAnswers();
  expect([getGoal(), save.mock.calls]).toEqual(['travel', [[{ goal: 'travel' }], [{ goal: 'travel' }]]]);
});

it.each([
  ['network', /Check your network/],
  ['rate_limited', /Wait a moment/],
  ['server_error', /on our side/],
  ['unauthorized', /may already have been deleted/],
] as const)(
  'closes both account rows while it waits, and says why a deletion failed with "%s"',
  async (code, advice) => {
    // The mock only rejects and signs nobody out, so the account stays onboarded even after
    // "unauthorized".
    jest.spyOn(services.profile, 'deleteAccount').mockImplementationOnce(() => failsLater(new ServiceError(code)));
    await press('Delete account');
    confirm();
    for (const name of ['Sign out', 'Delete account']) expect(screen.getByRole('button', { name })).toBeDisabled();
    await pass(1000);
    expect([alert.mock.lastCall?.[1], accountState()]).toEqual([expect.stringMatching(advice), 'onboarded']);

    // The rows must work again after the failed deletion. Signing out then erases the draft too,
    // and of all keys just the locale's may remain.
    storage.set('exam.draft.a1', 'My essay');
    await press('Sign out');
    confirm();
    await pass(500);
    expect(storage.keys().filter((key) => key !== KEYS.locale)).toEqual([]);
  },
);

it.each([
  ['reached the gateway', null, /sign in again/],
  ['waits without a connection', new ServiceError('network'), /may be lost/],
])(
  'sends an answer before signing out erases it, and asks with a warning if it %s',
  async (_case, failure, question) => {
    const at = '2026-01-01T00:00:00.000Z';
    const submit = jest.spyOn(services.vocab, 'submitReviews');
    // One failed attempt leaves the act unsent when the row is pressed. That its key is gone at
    // the end shows that signing out sent it first.
    jest.spyOn(services.vocab, 'sceneProgress').mockRejectedValueOnce(new ServiceError('network'));
    if (failure) submit.mockRejectedValueOnce(failure);
    reviewSender.add({ wordId: 'w_tea', rating: 'good', mode: 'pick', at });
    sendAct({ sceneId: 'table', act: 'listen', score: null, at });
    await pass(0);
    const row = screen.getByRole('button', { name: 'Sign out' });
    fireEvent.press(row);
    // The second tap finds the sending under way and returns without a question, hence a single
    // alert below.
    fireEvent.press(row);
    await pass(500);
    expect(submit.mock.lastCall?.[0]).toMatchObject([{ wordId: 'w_tea' }]);
    expect(storage.keys()).not.toContain('unsent.sceneActs');
    expect(alert.mock.calls.map((call) => call.slice(0, 2))).toEqual([['Sign out?', expect.stringMatching(question)]]);
  },
);

it('asks only once the gateway has what onboarding left unsent, which signing out would lose', async () => {
  const upsert = jest.spyOn(services.enrollment, 'upsert').mockRejectedValueOnce(new ServiceError('network'));
  await saveAnswer('enrolment', { target: 'fr', selfReport: 1 });
  upsert.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  const complete = jest.spyOn(services.profile, 'completeOnboarding').mockResolvedValue();
  // Not awaited: it can't end before the enrolment's answer, which needs 1000 ms that pass further
  // down. At 500 ms there is neither a completion nor a question, at 1500 ms one of each.
  void saveCompletion();
  fireEvent.press(screen.getByRole('button', { name: 'Sign out' }));
  await pass(500);
  expect([alert.mock.calls.length, complete.mock.calls.length]).toEqual([0, 0]);
  await pass(1000);
  expect([alert.mock.calls.length, complete.mock.calls.length]).toEqual([1, 1]);
});

it('asks nothing over the screen to which the learner has gone while the answers were sent', async () => {
  // This sending never ends by itself. `ask` looks whether the screen is still there after the
  // sending and before the question, so going back must keep the alert away.
  jest.spyOn(services.vocab, 'submitReviews').mockReturnValueOnce(new Promise(() => {}));
  reviewSender.add({ wordId: 'w_tea', rating: 'good', mode: 'pick', at: '2026-01-01T00:00:00.000Z' });
  fireEvent.press(screen.getByRole('button', { name: 'Sign out' }));
  act(() => router.back());
  await pass(3000);
  expect(alert).not.toHaveBeenCalled();
});
