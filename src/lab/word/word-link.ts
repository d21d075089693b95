const BETWEEN = '|';

/** Has the learner say words from outside the lab, one after another, and see their sounds. */
export const practiseLink = ([word = '', ...next]: readonly string[]) => ({
  pathname: '/lab/word/[word]' as const,
  params: { word: word.toLowerCase(), next: next.join(BETWEEN) },
});

/** The words that follow in such a practice; null when a word is only looked at. */
export const readFollowing = ({ next }: Readonly<Record<string, unknown>>): string[] | null =>
  typeof next === 'string' ? next.split(BETWEEN).filter(Boolean) : null;
