/** The options that an answer with several of them names. */
export const idsOfAnswer = (answer: string) =>
  answer
    .split(',')
    .map((id) => id.trim())
    .filter(Boolean);

/** The answer after a tap on one option. Sorted, so that the same choice is always the same text. */
export const toggleId = (ids: readonly string[], id: string) =>
  (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]).sort().join(',');
