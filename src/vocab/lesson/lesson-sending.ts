import { getTarget, onTargetChange } from '@/core/target';
import { logFailure } from '@/services/diagnostics-log';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { answerTime, reviewSender } from '@/shell/sender/review-sender';
import { onSessionEnd } from '@/shell/session-end';
import { type LessonPlan, lesson, type VocabLessonState } from './lesson-store';
import { reviewsOf } from './ratings';

/** The lesson whose reviews may still change, with the words that were reviewed before it began. */
let running: { target: string; reviewed: readonly string[] } | null = null;

/** The app may be closed at any step: a review waits in the sender from the moment it is earned. */
function holdReviews() {
  if (!running) return;
  const { target, reviewed } = running;
  const state = lesson.get();
  const isOpen = ({ wordId }: WordReview) => !reviewed.includes(wordId);
  reviewSender.hold(reviewsOf(state, answerTime()).filter(isOpen), target);
  if (state.step === 'summary') settle();
}

function settle() {
  running = null;
  reviewSender.release();
}

function end() {
  settle();
  lesson.reset();
}

const LEAVE_TAG = 'vocab.leave';
const flush = () => reviewSender.flush(LEAVE_TAG);

/** Begins a lesson and answers its id. The reviews of the one before it are sent. Words in `reviewed` get no other. */
export function startLesson(plan: LessonPlan, reviewed: readonly string[] = []): number {
  end();
  void flush();
  running = { target: getTarget(), reviewed };
  lesson.start(plan);
  return lesson.get().id;
}

/** Succeeds once the gateway has the reviews of a finished lesson. After a failure it may be called again. */
export async function submitLesson({ words }: VocabLessonState): Promise<void> {
  const ids = new Set(words.map(({ id }) => id));
  try {
    await reviewSender.send(reviewSender.unsent().filter(({ wordId }) => ids.has(wordId)));
  } catch (error) {
    logFailure('vocab.submit', error);
    throw error;
  }
}

/** Ends this lesson wherever it stands, unless another has taken its place. */
export function endLesson(id: number) {
  if (id !== lesson.get().id) return;
  end();
  void flush();
}

/**
 * Drops an unfinished lesson, of which the practised words still count; a finished one is left to its summary.
 * Settles when every review that waits, from wherever, was sent, has failed or takes too long. Never fails.
 */
export function leaveLesson(): Promise<void> {
  if (lesson.get().step !== 'summary') end();
  return reviewSender.sendFirst(LEAVE_TAG);
}

lesson.subscribe(holdReviews);
onTargetChange(() => endLesson(lesson.get().id));
onSessionEnd(end);
