/** `picks` are places in `tokens`, in the order of the sentence. */
export const textFromPicks = (picks: readonly number[], tokens: readonly string[]) =>
  picks.map((place) => tokens[place]).join('');

/** The pieces that make up a text; none when it isn't made of them. */
export function picksFromText(text: string, tokens: readonly string[]): number[] {
  function complete(picks: number[], rest: string): number[] | null {
    if (rest === '') return picks;
    // Equal pieces lead to the same dead end.
    const tried = new Set<string>();
    for (const [place, token] of tokens.entries()) {
      if (token === '' || picks.includes(place) || tried.has(token) || !rest.startsWith(token)) continue;
      tried.add(token);
      const whole = complete([...picks, place], rest.slice(token.length));
      if (whole) return whole;
    }
    return null;
  }
  return complete([], text) ?? [];
}
