/*
 * Checks that the code field reduces what is entered to its digits, and how often it asks for the
 * keyboard when mounted with `autoFocus`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { OtpInput } from './otp-input';

// The last case holds nine digits, of which the default length of 6 keeps the first six.
it.each([
  ['123 456', '123456'],
  ['12a3', '123'],
  ['Your code: 987-654-321', '987654'],
])('takes "%s" as %s', (entered, digits) => {
  const onChange = jest.fn();
  render(<OtpInput value="" onChange={onChange} label="Code" />);
  const field = screen.getByLabelText('Code');
  expect(field.props.maxLength).toBeUndefined();
  fireEvent.changeText(field, entered);
  expect(onChange).toHaveBeenCalledWith(digits);
});

it('asks for the keyboard again after the screen has slid in, unless it is gone by then', () => {
  jest.useFakeTimers();
  const focus = jest.spyOn(TextInput.prototype, 'focus').mockImplementation(() => {});
  const first = render(<OtpInput value="" onChange={() => {}} autoFocus />);
  act(() => jest.advanceTimersByTime(400));
  const asked = focus.mock.calls.length;
  first.unmount();
  render(<OtpInput value="" onChange={() => {}} autoFocus />).unmount();
  act(() => jest.advanceTimersByTime(400));
  // The first field asks on mount and again at 400 ms, which makes 2. The second asks on mount
  // only, because unmounting clears its timer, which makes 3.
  expect([asked, focus.mock.calls.length]).toEqual([2, 3]);
  jest.useRealTimers();
});
