/*
 * Checks what the grading components draw, what they tell a screen reader and which cell a press
 * reports. The expected labels are English, so the language is set before each test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import { setTarget } from '@/core/target';
import { PhonemeGrid } from './phoneme-grid';
import { PhonemeTile } from './phoneme-tile';
import { ScoreCard } from './score-card';
import { WordChip } from './word-chip';

beforeEach(() => i18n.changeLanguage('en'));

it('tells the cells of a sound that comes several times apart', () => {
  // React reports duplicate keys through `console.error`, so a quiet spy shows that the repeated
  // sounds have keys of their own.
  const complain = jest.spyOn(console, 'error');
  // The call is compared by content, so `place` is needed to tell the "n" at 2 from the one at 4.
  const cells = (['b', 'ə', 'n', 'æ', 'n', 'ə'] as const).map((ipa, place) => ({ ipa, level: 'good' as const, place }));
  const onPressCell = jest.fn();
  render(<PhonemeGrid cells={cells} onPressCell={onPressCell} />);
  // `at` may return undefined by its type, which the fallback covers; `getAllByRole` itself throws
  // when it finds nothing.
  fireEvent.press(screen.getAllByRole('button', { name: 'Sound n, Clear' }).at(-1) ?? screen.root);
  expect(onPressCell).toHaveBeenCalledWith(cells[4]);
  expect(complain).not.toHaveBeenCalled();
  complain.mockRestore();
});

// Values outside the range are clamped to its ends. Only the text is rounded: 72.5 reads as 73
// while the bar keeps 72.5%.
it.each([
  [120, '100', '100%'],
  [-5, '0', '0%'],
  [72.5, '73', '72.5%'],
])('shows a score of %s as %s on a bar filled to %s', (value, shown, width) => {
  render(<ScoreCard title="Rhythm" value={value} caption="Keep going" level="near" />);
  screen.getByLabelText(`Rhythm: ${shown} out of 100. Keep going`);
  screen.getByText(shown);
  expect(JSON.stringify(screen.toJSON())).toContain(`"width":"${width}"`);
});

it('reads a graded word and sound whole, with the way on where there is one', () => {
  render(
    <>
      <WordChip word="cat" ipa="kæt" level="near" />
      <WordChip word="dog" level="good" onPress={() => {}} />
      <PhonemeTile ipa="θ" level="bad" detail="think" caption="You said /t/" />
    </>,
  );
  screen.getByLabelText('Word cat, Understood, but not yet American-sounding');
  screen.getByRole('button', { name: 'Word dog, Clear. Tap to see each sound' });
  screen.getByLabelText('Sound θ, A listener could misunderstand. You said /t/');
});

it('measures no other language by the American accent', () => {
  // For a target other than the default, 'near' has a wording that names no accent.
  setTarget('yue');
  render(<WordChip word="茶" level="near" />);
  screen.getByLabelText('Word 茶, Understood, but not quite right yet');
});
