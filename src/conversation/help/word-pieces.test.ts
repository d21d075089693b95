/*
 * Marks each word found in a line with brackets and compares the joined pieces, so a lost
 * character fails too.
 */
import { wordPieces } from './word-pieces';

it.each([
  ['', ''],
  ["Hi, I'm Vovo!", "[Hi], [I'm] [Vovo]!"],
  ["well-known rock’n’roll dogs' --", "[well-known] [rock’n’roll] [dogs]' --"],
  ['B2 cafe\u0301s', '[B]2 [cafe\u0301s]'],
  ['你好，世界', '[你好]，[世界]'],
])('finds the words of "%s"', (line, marked) => {
  const pieces = wordPieces(line).map(({ text, word }) => (word ? `[${text}]` : text));
  expect(pieces.join('')).toBe(marked);
});
