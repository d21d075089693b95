/** Opens a word from outside the lab. The word's screen and its drills lead back to the screen that opened it. */
export const wordLink = (word: string) => ({
  pathname: '/lab/word/[word]' as const,
  params: { word: word.toLowerCase() },
});
