export type QuickOptions = { choices: string[]; right: number };

const tokensOf = (text: string) => new Set(text.toLowerCase().match(/[\p{L}\p{N}]+/gu));

/** One word's meaning among the two of the scene that are least like it; null when there aren't two. */
export function quickOptions(meanings: readonly string[], index: number): QuickOptions | null {
  const meaning = meanings[index];
  if (!meaning) return null;
  const own = meaning.toLowerCase();
  const ownTokens = tokensOf(meaning);
  const overlap = (other: string) => {
    const tokens = [...tokensOf(other)];
    return tokens.filter((token) => ownTokens.has(token)).length / Math.max(1, tokens.length);
  };
  const choices = [...new Set(meanings)]
    .filter((other) => !own.includes(other.toLowerCase()) && !other.toLowerCase().includes(own))
    .sort((a, b) => overlap(a) - overlap(b))
    .slice(0, 2);
  if (choices.length < 2) return null;
  const right = index % 3;
  choices.splice(right, 0, meaning);
  return { choices, right };
}
