/** The answer to an exercise of putting pieces in order; `order` holds their positions. */
export const sentenceOf = (pieces: readonly string[], order: readonly number[]) =>
  order.map((place) => pieces[place]).join(' ');

/** The positions of the pieces that make up a sentence. A piece may hold several words, and begin like another. */
export function orderIn(sentence: string, pieces: readonly string[]): number[] {
  const search = (rest: string, order: number[]): number[] | null => {
    if (rest === '') return order;
    for (const [place, piece] of pieces.entries()) {
      if (order.includes(place) || !rest.startsWith(`${piece} `)) continue;
      const found = search(rest.slice(piece.length + 1), [...order, place]);
      if (found) return found;
    }
    return null;
  };
  return search(`${sentence} `, []) ?? [];
}
