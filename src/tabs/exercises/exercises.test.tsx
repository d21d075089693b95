/*
 * Renders the question and exercise views and checks them through roles, labels and border
 * colours, as a user would meet them. The choice tests pass a fixed value and grade, while the
 * reorder test needs `Host` to hold the answer between taps.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { i18n } from '@/core/i18n';
import type { GrammarExercise, Question, ResultItem } from '@/services/http/path/path-shared.records';
import { colors } from '@/ui/theme';
import { ExerciseView } from './exercise-view';
import { QuestionView } from './question-view';

// The expectations match English text such as "Answer:" and "Clear".
beforeAll(() => i18n.changeLanguage('en'));

/**
 * Gives A Red, B Blue and C without text, which alone has a picture.
 */
const options = ['Red', 'Blue', ''].map((text, place) => ({
  id: 'ABC'.charAt(place),
  text,
  imageUrl: text ? null : 'https://example.org/c.png',
}));
const QUESTION: Question = { n: 1, type: 'mcq', ui: 'options', stem: 'Which?', options, wordLimit: null };
const verdict = (correct: boolean, answer: string | null) =>
  ({ key: '1', correct, answer, explain: null }) as ResultItem;

// The value is A throughout, so Red is the chosen one. An answer of B colours Blue and is spelled
// out as "Blue"; "Green" is no id, so it is shown as it stands and Blue stays neutral.
it.each([
  [verdict(false, 'B'), [colors.danger, colors.ok], 'Answer: Blue'],
  [verdict(false, 'Green'), [colors.danger, colors.lineStrong], 'Answer: Green'],
  [verdict(true, 'A'), [colors.ok, colors.lineStrong], undefined],
  [verdict(true, null), [colors.ok, colors.lineStrong], undefined],
  [verdict(true, 'Red'), [colors.ok, colors.lineStrong], undefined],
])('colours and locks the choices for %j', (graded, [red, blue], line) => {
  render(<QuestionView q={QUESTION} value="A" onChange={jest.fn()} graded={graded} />);
  expect(screen.getByRole('radio', { name: 'Red' })).toHaveStyle({ borderColor: red });
  expect(screen.getByRole('radio', { name: 'Blue' })).toHaveStyle({ borderColor: blue });
  expect(screen.getByRole('radio', { name: 'Blue' })).toBeDisabled();
  expect(screen.queryByText(/^Answer:/)?.props.children).toBe(line);
});

it('shows the picture of a choice, which goes by its letter', () => {
  const onChange = jest.fn();
  render(<QuestionView q={QUESTION} value="" onChange={onChange} graded={null} />);
  screen.getByTestId('concept-C', { includeHiddenElements: true });
  fireEvent.press(screen.getByRole('radio', { name: 'C' }));
  expect(onChange).toHaveBeenCalledWith('C');
});

const REORDER: GrammarExercise = { id: 'e', kind: 'reorder', prompt: 'the / black cat / the / saw', options: [] };

let sent = '';
/**
 * Each render copies the answer to `sent`, where the test can read it.
 */
function Host() {
  const [value, setValue] = useState('');
  sent = value;
  return <ExerciseView ex={REORDER} value={value} onChange={setValue} graded={null} />;
}

it('moves the very piece that was tapped, also one of several words', () => {
  render(<Host />);
  // The chosen pieces come first, then the rest in their original order. Buttons without a label
  // of their own are left out.
  const chips = () => screen.getAllByRole('button').flatMap(({ props }) => props.accessibilityLabel ?? []);
  const tap = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

  // Taps the second "the". Had the first one moved, the list would read the, black cat, the, saw.
  for (const second of screen.getAllByRole('button', { name: 'the' }).slice(1)) fireEvent.press(second);
  expect(chips()).toEqual(['the', 'the', 'black cat', 'saw']);
  tap('black cat');
  tap('saw');
  expect(sent).toBe('the black cat saw');
  tap('black cat');
  expect([sent, chips()]).toEqual(['the saw', ['the', 'saw', 'the', 'black cat']]);
  tap('Clear');
  expect([sent, chips()]).toEqual(['', ['the', 'black cat', 'the', 'saw']]);
});
