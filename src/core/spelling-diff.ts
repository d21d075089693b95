import { plainQuotes } from './words';

/** Places count code points. */
type SpellingDiff = {
  /** Places in the expected text, ascending. */
  wrong: number[];
  /** The letters that were written in the place of others, in reading order. */
  swaps: [given: string, expected: string][];
};

/** Makes two spellings comparable. */
export const normSpelling = (value: unknown) =>
  plainQuotes(String(value ?? ''))
    .normalize('NFC')
    .trim()
    .replace(/\s+/g, ' ')
    .toLocaleLowerCase();

/** Answers how many edits turn the first `i` given letters into the first `j` expected ones. */
function editDistances(given: string[], expected: string[]) {
  const table: number[][] = [];
  const at = (i: number, j: number) => (i === 0 || j === 0 ? i + j : (table[i - 1]?.[j - 1] ?? 0));
  for (const [i, letter] of given.entries()) {
    const row: number[] = [];
    table.push(row);
    for (const [j, wanted] of expected.entries()) {
      row.push(Math.min(at(i, j + 1) + 1, at(i + 1, j) + 1, at(i, j) + (letter === wanted ? 0 : 1)));
    }
  }
  return at;
}

/** Aligns two normalised spellings. A letter too many marks the expected one that follows it, else the last. */
export function diffSpelling(givenText: string, expectedText: string): SpellingDiff {
  const given = [...givenText];
  const expected = [...expectedText];
  const distance = editDistances(given, expected);
  const marks = new Set<number>();
  const swaps: SpellingDiff['swaps'] = [];
  let i = given.length;
  let j = expected.length;
  while (i > 0 || j > 0) {
    const [letter, wanted] = [given[i - 1], expected[j - 1]];
    const here = distance(i, j);
    if (letter && wanted && here === distance(i - 1, j - 1) + (letter === wanted ? 0 : 1)) {
      i -= 1;
      j -= 1;
      if (letter === wanted) continue;
      marks.add(j);
      swaps.unshift([letter, wanted]);
    } else if (j > 0 && here === distance(i, j - 1) + 1) {
      j -= 1;
      marks.add(j);
    } else {
      marks.add(Math.min(j, expected.length - 1));
      i -= 1;
    }
  }
  return { wrong: [...marks].filter((place) => place >= 0).sort((one, other) => one - other), swaps };
}

/** The places in the normalised expected text that the learner missed: all of them, when nothing was typed. */
export const wrongPositions = (given: string | null, expected: string): number[] =>
  diffSpelling(normSpelling(given), normSpelling(expected)).wrong;

/** The letters that somebody says who spells the text aloud. */
export const expectedLetters = (text: string): string[] =>
  [...text.normalize('NFC').replace(/\s/g, '')].map((letter) => letter.toLocaleUpperCase());
