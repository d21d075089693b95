/*
 * Checks small controls through what a user or a screen reader gets from them: roles, names,
 * states, values and border colours. Each test renders its component directly, and some rerender
 * it to compare two sets of props.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import { Button } from './button';
import { ListRow } from './forms/list-row';
import { PictureChoice } from './forms/picture-choice';
import { Header } from './layout/header';
import { ProgressBar } from './progress-bar';
import { Steps } from './steps';
import { styleAround } from './testing/style-around';
import { palettes } from './theme';

// The names looked up below, such as "Close", are English texts, so the language has to be set
// before the first render.
beforeAll(() => i18n.changeLanguage('en'));

it('leaves a disabled button alone and says so', () => {
  const onPress = jest.fn();
  render(<Button label="Send" disabled onPress={onPress} />);
  // The query itself demands the disabled state; the press then proves that the handler isn't
  // reached.
  fireEvent.press(screen.getByRole('button', { name: 'Send', disabled: true }));
  expect(onPress).not.toHaveBeenCalled();
});

// Values outside 0 to 1 are held at the ends, 0.125 becomes 12.5 and rounds up to 13, and NaN
// counts as no progress.
it.each([
  [1.7, 100],
  [-0.2, 0],
  [0.125, 13],
  [Number.NaN, 0],
])('reports a progress of %d as %d', (value, now) => {
  render(<ProgressBar value={value} label="Lesson" />);
  expect(screen.getByRole('progressbar', { name: 'Lesson' })).toHaveAccessibilityValue({ min: 0, max: 100, now });
});

it('never counts more steps than there are', () => {
  render(<Steps total={5} done={7} />);
  expect(screen.getByLabelText('5/5')).toBeTruthy();
});

// The second render passes a label of its own, which must win over the name that "back" would
// give.
it('names the leading button after what it does, unless the screen knows better', () => {
  render(<Header leading="close" />);
  expect(screen.getByRole('button', { name: 'Close' })).toBeTruthy();
  screen.rerender(<Header leading="back" leadingLabel="Leave the exam" />);
  expect(screen.getByRole('button', { name: 'Leave the exam' })).toBeTruthy();
});

it('lets a row be pressed only when it leads somewhere', () => {
  render(<ListRow title="Version" value="1.0.0" />);
  // A query that finds nothing returns null, where getByRole would throw before the expectation
  // ran.
  expect(screen.queryByRole('button')).toBeNull();
  const onPress = jest.fn();
  screen.rerender(<ListRow title="Language" value="English" onPress={onPress} />);
  fireEvent.press(screen.getByRole('button', { name: 'Language' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

/**
 * The expected colours come from the light palette, so these cases hold only while the components
 * render in the light theme.
 */
const { ok, danger, line, primary } = palettes.light.colors;
it.each([
  ['before the answer shows', { selected: 'b' }, [line, primary, line]],
  ['for a wrong pick', { selected: 'b', correct: 'a' }, [ok, danger, line]],
  ['for a right pick', { selected: 'a', correct: 'a' }, [ok, line, line]],
  ['without a pick', { correct: 'a' }, [ok, line, line]],
])('frames the options %s', (_case, state, expected) => {
  // The frames are compared in the order a, b, c. With b picked and a correct, a gets the ok
  // colour, b the danger colour and c the plain line.
  const options = ['a', 'b', 'c'].map((concept) => ({ concept, label: `word ${concept}`, uri: null }));
  render(<PictureChoice options={options} onSelect={() => {}} {...state} />);
  expect(options.map(({ label }) => styleAround(screen.getByText(label), 'borderColor'))).toEqual(expected);
});
