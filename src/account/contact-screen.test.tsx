/*
 * Tests the contact form against a spied feedback service: its length limits, its failures and a
 * message still being sent. Each test starts on a freshly opened screen with a service that
 * succeeds, and overrides that for a single call where it needs a failure or a delay.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { PROFILE } from '@/services/mock/account/profile';
import { Empty, later, madeUp, open, press } from '@/shell/testing/walk';
import { ContactScreen } from './contact-screen';

const send = jest.spyOn(services.feedback, 'send');
const write = (text: string) => fireEvent.changeText(screen.getByLabelText('Message'), text);
const written = () => screen.getByLabelText('Message').props['value'];

beforeEach(async () => {
  await i18n.changeLanguage('en');
  // The spy is shared by the whole file, so the reset drops earlier calls and unused one-time
  // answers.
  send.mockReset().mockResolvedValue(undefined);
  jest.spyOn(services.profile, 'get').mockResolvedValue({ ...PROFILE, email: 'u1@voralin.invalid' });
  await open({ index: Empty, contact: ContactScreen }, '/contact');
});

it('counts the trimmed text and cuts the raw one', async () => {
  screen.getByText(/has no e-mail address/);
  // Nine characters once trimmed, one too few, although the raw text has thirteen.
  write('  123456789  ');
  screen.getByText('At least 10 characters.');
  await press('Send');
  expect(send).not.toHaveBeenCalled();
  // The raw text has 4002 characters. Cut to 4000 it keeps both spaces, which leaves 3998 after
  // trimming.
  write(`  ${'x'.repeat(4000)}`);
  screen.getByText('3998 / 4000 characters');
});

it.each([
  ['rate_limited', /several messages/],
  ['network', /Could not send/],
  ['server_error', /on our side/],
] as const)('keeps the message after "%s" until it is sent', async (code, line) => {
  // Fails once, so the second Send reaches the default success with the same text.
  send.mockRejectedValueOnce(new ServiceError(code));
  await press('Other', 'radio');
  write(' It is too quiet. ');
  await press('Send');
  screen.getByText(line);
  await press('Send');
  screen.getByText(/was sent/);
  expect([send.mock.lastCall, written()]).toEqual([[{ topic: 'other', message: 'It is too quiet.' }], '']);
  write('a');
  expect(screen.queryByText(/was sent/)).toBeNull();
});

it('follows a message that is on its way when the screen is opened again', async () => {
  const slow = later<void>();
  send.mockReturnValueOnce(slow.promise);
  write('It is too quiet.');
  await press('Send');
  act(() => router.back());
  act(() => router.push(madeUp('/contact')));
  expect(written()).toBe('It is too quiet.');
  // Pressing the button while the message is on its way must not send it again: the count below
  // stays at one.
  await press('Sending…');
  await slow.arrive(undefined);
  screen.getByText(/was sent/);
  expect([send.mock.calls.length, written()]).toEqual([1, '']);
});
