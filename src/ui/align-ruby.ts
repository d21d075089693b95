export type RubyCell = { char: string; note: string | null };

const isHan = (char: string) => /\p{Script=Han}/u.test(char);

/**
 * Pairs each Han character with the syllable of its reading. Null when the two don't match in number, as with a
 * sentence in another script.
 */
export function alignRuby(text: string, romanization: string): RubyCell[] | null {
  const syllables = romanization.match(/[\p{L}\p{M}]+[0-9]?/gu) ?? [];
  const chars = Array.from(text);
  if (syllables.length === 0 || chars.filter(isHan).length !== syllables.length) return null;
  let next = 0;
  return chars.map((char) => ({ char, note: isHan(char) ? (syllables[next++] ?? null) : null }));
}
