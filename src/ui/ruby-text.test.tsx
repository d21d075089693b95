/*
 * Checks which character of a sentence is highlighted as the voice moves on, what a screen reader
 * hears, and where a reading goes that has no place above the characters.
 */
import { render, screen } from '@testing-library/react-native';
import { RubyText } from './ruby-text';
import { styleAround } from './testing/style-around';
import { palettes } from './theme';

/**
 * The cells are hidden from accessibility, and queries told to skip hidden elements would miss
 * them.
 */
const hidden = { includeHiddenElements: true };

// Positions count UTF-16 units. The first character takes two of them, so 0 and 1 both mark it,
// the next one starts at 2, and 4 lies past the end.
it.each([
  [null, []],
  [0, ['𠮷']],
  [1, ['𠮷']],
  [2, ['好']],
  [3, ['！']],
  [4, []],
])('marks the character that is spoken at %s, and is read as one with its reading', (activePos, marked) => {
  render(<RubyText text="𠮷好！" romanization="gat1 hou2" activePos={activePos} />);
  screen.getByLabelText('𠮷好！. gat1 hou2');
  const { primarySoft } = palettes.light.colors;
  const isMarked = (char: string) => styleAround(screen.getByText(char, hidden), 'backgroundColor') === primarySoft;
  expect(['𠮷', '好', '！'].filter(isMarked)).toEqual(marked);
});

it('shows a reading that can’t be paired below the sentence', () => {
  render(<RubyText text="Good morning" romanization="ɡʊd ˈmɔːnɪŋ" />);
  screen.getByText('Good morning');
  screen.getByText('ɡʊd ˈmɔːnɪŋ');
});
