/*
 * Walks through the sign-in screen as a learner does, from the address to the code, with the
 * requests for codes replaced by spies. Time is moved by hand, which lets the tests stop at a
 * given second of the resend countdown. Storage is emptied before each screen is rendered, so no
 * earlier sign-in shows through.
 */
import { fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError, type ServiceErrorCode } from '@/services/errors';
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
  renderRouter({ index: OtpScreen });
  await pass(0);
});

it.each<[ServiceErrorCode, RegExp, RegExp]>([
  ['rate_limited', /too many times/, /too many times/],
  ['validation_error', /does not look right/, /does not look right/],
  ['server_error', /on our side/, /on our side/],
  ['network', /Could not connect/, /Could not connect/],
])('says what the learner can do after "%s", for a first and for another code', async (code, first, another) => {
  // The spaces around the address are there to be trimmed: the request is expected without them.
  fireEvent.changeText(screen.getByLabelText('Email'), ' a@example.org ');
  // Rejects just once, so the second press of the same button succeeds and leads to the code step.
  requestCode.mockRejectedValueOnce(new ServiceError(code));
  await press('Send code');
  screen.getByText(first);
  await press('Send code');
  expect(requestCode).toHaveBeenLastCalledWith('a@example.org');
  // Runs the countdown out; until then there is no 'Resend code' to press.
  await passSeconds(30);
  requestCode.mockRejectedValueOnce(new ServiceError(code));
  await press('Resend code');
  screen.getByText(another);
});

it('checks the code for the address that it shows, whichever is pending by now', async () => {
  // A refusal is enough here, since the test looks at the arguments and not at what follows.
  const verifyCode = jest.spyOn(services.auth, 'verifyCode').mockResolvedValue({ ok: false, reason: 'invalid' });
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '123456');
  await press('Confirm');
  expect(verifyCode).toHaveBeenCalledWith('123456', 'a@example.org');
});

it('sends one more code for two presses, and starts afresh with it', async () => {
  fireEvent.changeText(screen.getByLabelText('Email'), 'a@example.org');
  await press('Send code');
  // An unfinished code, to show at the end that the resend empties the field.
  fireEvent.changeText(screen.getByLabelText(/Verification code/), '12 34');
  await passSeconds(29);
  screen.getByText('Resend the code in 0:01');
  await pass(1000);
  // Forgets the request of 'Send code', so that the count below covers the two resend presses
  // alone.
  requestCode.mockClear();
  // The answer takes 100 ms, so the second press falls while the first request is still under way.
  requestCode.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 100)));
  await press('Resend code');
  await press('Resend code');
  await pass(100);
  expect(requestCode).toHaveBeenCalledTimes(1);
  screen.getByText('A new code was sent.');
  screen.getByText('Resend the code in 0:30');
  expect(screen.getByLabelText(/Verification code/).props['value']).toBe('');
});
