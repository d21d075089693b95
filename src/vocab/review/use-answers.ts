import { useEffect, useRef, useState } from 'react';
import { getTarget } from '@/core/target';
import type { ReviewRating } from '@/services/http/vocabulary/vocab.types';
import { answerTime, reviewSender } from '@/shell/sender/review-sender';
import { currentSession } from '@/shell/session-end';
import { cardId, type GrammarEntry, type QueueEntry, type ReviewCard, type WordEntry } from './rules/queue';

function modeOf(entry: WordEntry | GrammarEntry) {
  if (entry.kind === 'expr') return entry.mode;
  return entry.kind === 'listen' ? 'pick' : 'say';
}

/**
 * Records the first answer to each card. A grade may come when the whole screen has gone: it counts still, but never for
 * another learner or language.
 */
export function useAnswers() {
  const [owner] = useState(() => ({ session: currentSession(), target: getTarget(), answered: new Set<string>() }));
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      void reviewSender.flush();
    };
  }, []);

  function once(entry: ReviewCard, record: (at: string) => void) {
    if (owner.answered.has(cardId(entry)) || owner.session !== currentSession() || owner.target !== getTarget()) return;
    owner.answered.add(cardId(entry));
    record(answerTime());
    if (!isOpen.current) void reviewSender.flush();
  }

  return {
    /** The learner goes on: a card that was skipped while it was graded has no answer. */
    pass: (entry: ReviewCard) => void owner.answered.add(cardId(entry)),
    rate: (entry: WordEntry | GrammarEntry) => (rating: ReviewRating) =>
      once(entry, (at) => {
        const wordId = entry.kind === 'grammar' ? entry.card.id : entry.word.id;
        reviewSender.add({ wordId, rating, mode: modeOf(entry), at });
      }),
    judge: (entry: QueueEntry) => (correct: boolean, score?: number) =>
      once(entry, (at) => {
        const { id: cardId, kind } = entry.card;
        reviewSender.addQueueAnswer({ cardId, kind, correct, score: score ?? null, at });
      }),
  };
}
