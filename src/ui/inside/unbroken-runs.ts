import type { RubyCell } from '../align-ruby';

type PlacedCell = RubyCell & { start: number; end: number };

const opens = (char: string) => /[([{«‹“‘〈《「『【〔〖（［｛¿¡]/.test(char);
const isPunctuation = (char: string) => /\p{P}/u.test(char);
const isInWord = ({ char, note }: RubyCell) => note === null && /[A-Za-z0-9]/.test(char);

/** No line ends with an opening bracket, begins with other punctuation, or breaks in a word of Latin letters. */
function belongTogether(before: RubyCell, cell: RubyCell): boolean {
  if (opens(before.char)) return true;
  return (isPunctuation(cell.char) && !opens(cell.char)) || (isInWord(before) && isInWord(cell));
}

/** The cells with their places in the text, in groups between which a line may break. */
export function unbrokenRuns(cells: readonly RubyCell[]): PlacedCell[][] {
  const runs: PlacedCell[][] = [];
  let end = 0;
  for (const cell of cells) {
    const placed = { ...cell, start: end, end: end + cell.char.length };
    end = placed.end;
    const run = runs.at(-1) ?? [];
    const before = run.at(-1);
    if (before && belongTogether(before, cell)) run.push(placed);
    else runs.push([placed]);
  }
  return runs;
}
