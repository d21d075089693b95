/*
 * Moves a fake clock through the stages of a wait and checks what can be seen and what a screen
 * reader finds at each.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import { WaitBlock } from './wait-block';

beforeEach(async () => {
  await i18n.changeLanguage('en');
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

it('shows nothing at first, then a skeleton, then a way on that a screen reader can reach', () => {
  const onRetry = jest.fn();
  render(<WaitBlock note label="Loading words" onRetry={onRetry} />);
  // The visible note is hidden from screen readers. Without this option the query would miss it
  // even when it is drawn, and the check would prove nothing.
  expect(screen.queryByText('Loading words', { includeHiddenElements: true })).toBeNull();
  expect(screen.getByLabelText('Loading words')).toBeTruthy();

  act(() => jest.advanceTimersByTime(300));
  expect(screen.getByText('Loading words', { includeHiddenElements: true })).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();

  // Together with the 300 ms before, this makes 10 seconds.
  act(() => jest.advanceTimersByTime(9700));
  const retry = screen.getByRole('button', { name: 'Try again' });
  // An accessible native view around the button would merge it into one element, so each one up to
  // the root is checked.
  for (let around = retry.parent; around; around = around.parent) {
    if (typeof around.type === 'string') expect(around.props.accessible).not.toBe(true);
  }
  fireEvent.press(retry);
  expect(onRetry).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Taking longer than usual')).toBeTruthy();
});

it('names no way on where there is none', () => {
  render(<WaitBlock />);
  act(() => jest.advanceTimersByTime(10_000));
  screen.getByText('Taking longer than usual');
  expect(screen.queryByText(/try again/)).toBeNull();
});
