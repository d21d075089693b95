/** The answer to an exercise of putting pieces in order; `order` holds their positions, `joint` stands between them. */
export const sentenceOf = (pieces: readonly string[], order: readonly number[], joint = ' ') =>
  order.map((place) => pieces[place]).join(joint);

/** The positions of the pieces that make up a sentence; none when it isn't made of them. */
export function orderIn(sentence: string, pieces: readonly string[], joint = ' '): number[] {
  function complete(rest: string, order: number[]): number[] | null {
    if (rest === '') return order;
    // Equal pieces lead to the same dead end.
    const tried = new Set(['']);
    for (const [place, piece] of pieces.entries()) {
      const start = piece + joint;
      if (order.includes(place) || tried.has(start) || !rest.startsWith(start)) continue;
      tried.add(start);
      const whole = complete(rest.slice(start.length), [...order, place]);
      if (whole) return whole;
    }
    return null;
  }
  return complete(sentence + joint, []) ?? [];
}
