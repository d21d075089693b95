/*
 * Checks which kind of answer `QuestionBlock` offers for a question, and which text a press or
 * typing hands back. `show` lays a few fields over one plain question and returns the `onChange`
 * mock, so a test states only what differs. The passage's figure is passed in each time, and its
 * single place A decides whether letters are offered. The last table tests how picture addresses
 * are put together.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { examImageUri } from '../exam-image';
import { QuestionBlock } from './question-block';

const plain: ExamQuestion = { n: 4, type: 'any', stem: '', options: [], wordLimit: null };
const figure: ExamFigure = { kind: 'map', size: [9, 9], alt: '', shapes: [], labels: [{ id: 'A', x: 1, y: 1 }] };
const texts = ['A', 'B', 'C'].map((id) => ({ id, text: `Option ${id}` }));
/**
 * Without text or alt, a picture is named by its id, which is why the table looks for 'C' and 'A'.
 */
const pictures = texts.map(({ id }) => ({ id, text: '', image: `${id}.png` }));

function show(question: Partial<ExamQuestion>, value = '', siblings?: ExamQuestion[]) {
  const onChange = jest.fn();
  render(<QuestionBlock question={{ ...plain, ...question }} {...{ value, onChange, figure, siblings }} />);
  return onChange;
}

beforeEach(() => i18n.changeLanguage('en'));

// Each row presses one control and expects the whole new answer. For several choices the stored
// 'C, A' has a space and its own order; adding B gives 'A,B,C', sorted and without spaces, and
// removing the only choice gives ''.
it.each([
  ['a place', {}, '', 'radio', 'Place A on the figure', 'A'],
  ['an option, again', { options: texts }, 'B', 'radio', 'Option B', 'B'],
  ['a picture', { options: pictures }, 'A', 'radio', 'C', 'C'],
  ['one more option', { options: texts, ui: 'multi' }, 'C, A', 'checkbox', 'Option B', 'A,B,C'],
  ['the last option away', { options: texts, ui: 'multi' }, 'B', 'checkbox', 'Option B', ''],
  ['one more picture', { options: pictures, ui: 'multi' }, 'C', 'checkbox', 'A', 'A,C'],
] as const)('takes %s', (_, question, value, role, name, answer) => {
  const onChange = show(question, value);
  fireEvent.press(screen.getByRole(role, { name }));
  // Comparing the full list of calls also proves that there was one call, with no second argument
  // such as the press event.
  expect(onChange.mock.calls).toEqual([[answer]]);
});

it('has a blank typed, beyond its word limit too', () => {
  const onChange = show({ label: 'A', wordLimit: 1 }, 'sand filter');
  screen.getByText('Fill in box 4 on the figure');
  screen.getByText('No more than 1 word');
  fireEvent.changeText(screen.getByLabelText('Question 4'), 'a sand filter');
  expect(onChange).toHaveBeenCalledWith('a sand filter');
});

// The figure's only place is A, and question 5 has it as a blank, so no letters remain for
// question 4 and the free answer is drawn instead.
it('offers no letter that is another question’s blank', () => {
  show({}, '', [plain, { ...plain, n: 5, label: 'A' }]);
  expect(screen.queryByRole('radio')).toBeNull();
});

// First the question has its own figure, so the sibling's blank A belongs to another drawing. Then
// the sibling has its own figure, so its blank doesn't use up place A on the passage's one.
it('keeps a question’s own figure and that of its passage apart', () => {
  const blank = { ...plain, n: 5, label: 'A' };
  show({ figure: { ...figure } }, '', [plain, blank]);
  screen.getByRole('radio', { name: 'Place A on the figure' });
  show({}, '', [plain, { ...blank, figure: { ...figure } }]);
  screen.getByRole('radio', { name: 'Place A on the figure' });
});

// A full address stays as it is, whatever the case of its scheme; slashes where base and path meet
// shrink to one; without a base the path starts at the root.
it.each([
  ['HTTPS://cdn.example/a.png', 'https://gateway.example', 'HTTPS://cdn.example/a.png'],
  ['//v1/a.png', 'https://gateway.example//', 'https://gateway.example/v1/a.png'],
  ['a.png', null, '/a.png'],
])('finds the picture %s', (image, base, uri) => {
  expect(examImageUri(image, base)).toBe(uri);
});
