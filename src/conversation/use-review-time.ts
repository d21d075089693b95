import { useState } from 'react';
import { answerTime } from '@/shell/sender/review-sender';

/** When a word was first put into the review. A retry keeps that time, by which the gateway knows it for the same. */
export function useReviewTime() {
  const [times] = useState(() => new Map<string, string>());
  return (wordId: string) => {
    const at = times.get(wordId) ?? answerTime();
    times.set(wordId, at);
    return at;
  };
}
