import { fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { isOnboarded, KEYS, storage } from '@/core/storage';
import { getLearnerL1, getTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
import { endLocalSession } from '../session-end';
import { pass, press } from '../testing/walk';
import { OtpScreen } from './otp-screen';

/** Each second arms the timer of the next. */
async function passSeconds(count: number) {
  for (let second = 0; second < count; second += 1) await pass(1000);
}

const requestCode = jest.spyOn(services.auth, 'requestCode');

beforeEach(async () => {
  await i18n.changeLanguage('en');
  requestCode.mockReset();
  jest.spyOn(services.auth, 'pendingEmail').mockReturnValue('');
  for (const key of storage.keys()) storage.remove(key);
  storage.set(KEYS.target, 'es');
  renderRouter({ index: OtpScreen });
  await pass(0);
});

it.each<[ServiceErrorCode, RegExp, RegExp]>([
  ['rate_limited', /too many times/, /too many times/],
  ['validation_error', /does not look right/, /Could not connect/],
  ['server_error', /Could not connect/, /Could not connect/],
])('says what the learner can do after "%s", for a first and for another code', async (code, first, another) => {
  fireEvent.changeText(screen.getByLabelText('Email'), ' a@example.org ');
  requestCode.mockRejectedValueOnce(new ServiceError(code));
  await press('Send code');
  screen.getByText(first);
  await press('Send code');
  expect(requestCode).toHaveBeenLastCalledWith('a@example.org');
  await passSeconds(30);
  requestCode.mockRejectedValueOnce(new ServiceError(code));
  await press('Resend code');
  screen.getByText(another);
});

it('sends one more code for two presses, and starts afresh with it', async () => {
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '12 34');
  await passSeconds(29);
  screen.getByText('Resend the code in 0:01');
  await pass(1000);
  requestCode.mockClear();
  requestCode.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 100)));
  await press('Resend code');
  await press('Resend code');
  await pass(100);
  expect(requestCode).toHaveBeenCalledTimes(1);
  screen.getByText('A new code was sent.');
  screen.getByText('Resend the code in 0:30');
  expect(screen.getByLabelText(/Verification code/).props['value']).toBe('');
});

it.each([
  ['said', { target: 'yue', selfReport: 2, l1: 'en', goal: 'travel' }, 'yue', 'en'],
  // The sample account is enrolled in English.
  ['is enrolled in', undefined, 'en', 'vi'],
] as const)('opens the app with the languages that the account %s', async (_, onboarding, target, l1) => {
  jest.spyOn(services.auth, 'verifyCode').mockResolvedValueOnce({ ok: true, onboarded: true, onboarding });
  const found: string[] = [];
  const stop = storage.watch((key) => {
    if (key === KEYS.onboarded) found.push(getTarget(), getLearnerL1());
  });
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '123456');
  await press('Confirm');
  await pass(300);
  stop();
  expect(found).toEqual([target, l1]);
});

it('doesn’t open the app in the wrong language when the connection breaks after the code', async () => {
  const verifyCode = jest.spyOn(services.auth, 'verifyCode').mockResolvedValue({ ok: true, onboarded: true });
  jest.spyOn(services.enrollment, 'list').mockRejectedValueOnce(new ServiceError('network'));
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '123456');
  verifyCode.mockClear();
  await press('Confirm');
  screen.getByText(/Could not connect/);
  expect(isOnboarded()).toBe(false);
  await press('Confirm');
  await pass(300);
  // The first try used the code up.
  expect([verifyCode.mock.calls.length, isOnboarded(), getTarget()]).toEqual([1, true, 'en']);
});

it('leaves the next learner’s language alone when the session ends before the account has told its own', async () => {
  const enrolled = services.enrollment.list();
  await pass(1000);
  let tell = () => {};
  jest.spyOn(services.enrollment, 'list').mockReturnValueOnce(
    new Promise((resolve) => {
      tell = () => resolve(enrolled);
    }),
  );
  jest.spyOn(services.auth, 'verifyCode').mockResolvedValueOnce({ ok: true, onboarded: true });
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '123456');
  await press('Confirm');
  endLocalSession('expired');
  storage.set(KEYS.target, 'yue');
  tell();
  await pass(100);
  expect([getTarget(), isOnboarded()]).toEqual(['yue', false]);
});
