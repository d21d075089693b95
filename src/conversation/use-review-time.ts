import { useState } from 'react';

/** When a word was first put into the review. A retry keeps that time, by which the gateway knows it for the same. */
export function useReviewTime() {
  const [times] = useState(() => new Map<string, string>());
  return (wordId: string) => {
    const at = times.get(wordId) ?? new Date().toISOString();
    times.set(wordId, at);
    return at;
  };
}
