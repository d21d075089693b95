/** A browser's back button belongs to the browser, and leads through the addresses that were open. */
export const answerBack = (_answer: () => void) => () => {};
