import { getTarget, onTargetChange } from '@/core/target';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { answerTime, reviewSender } from '@/shell/sender/review-sender';
import { beforeExpiry, onSessionEnd } from '@/shell/session-end';
import { type LessonPlan, lesson, type VocabLessonState } from './lesson-store';
import { lessonReviews, practicedReviews } from './ratings';

/** For a lesson whose results are stored by the screen that runs it, so that it can be resumed. */
type Resumable = {
  /** Words whose reviews an earlier visit has handed in. */
  reported: readonly string[];
  /** The lesson has ended before it was submitted, by whoever's hand; the sender holds these reviews now. */
  onLeft: (reviews: readonly WordReview[], last: VocabLessonState) => void;
};

/** `submission` is made once: a second try sends the very same records. */
type Running = { target: string; reported: Set<string>; resumable?: Resumable; submission?: WordReview[] };
let running: Running | null = null;

/** Takes back the reviews that were held for the lesson, and answers those that it owes now. */
function takeOwed({ reported }: Running, state: VocabLessonState, isFinished = state.step === 'summary') {
  for (const { wordId } of reviewSender.release()) reported.add(wordId);
  const reviews = (isFinished ? lessonReviews : practicedReviews)(state, answerTime());
  return reviews.filter(({ wordId }) => !reported.has(wordId));
}

/** The app may be closed at any step. Its next run then sends what leaving the lesson would have sent. */
function holdOwed() {
  if (!running || running.resumable || running.submission) return;
  reviewSender.hold(takeOwed(running, lesson.get()), running.target);
}

/** Ends the lesson and gives the sender what it still owes. */
function handOver() {
  const last = lesson.get();
  const ended = running;
  running = null;
  lesson.reset();
  if (!ended || ended.submission) return;
  const reviews = takeOwed(ended, last);
  reviewSender.keep(reviews, ended.target);
  ended.resumable?.onLeft(reviews, last);
}

const LEAVE_TAG = 'vocab.leave';
const flush = () => reviewSender.flush(LEAVE_TAG);

/** Begins a lesson and answers its id. What the one before it still holds is sent first. */
export function startLesson(plan: LessonPlan, resumable?: Resumable): number {
  handOver();
  void flush();
  running = { target: getTarget(), reported: new Set(resumable?.reported), resumable };
  lesson.start(plan);
  return lesson.get().id;
}

/** Sends a review of every word, practised or not. After a failure the sender keeps them, and this may be called again. */
export async function submitLesson(id = lesson.get().id): Promise<void> {
  const state = lesson.get();
  if (!running || id !== state.id || state.submitted) return;
  running.submission ??= takeOwed(running, state, true);
  await reviewSender.send(running.submission, running.target);
  lesson.markSubmitted(id);
}

/** Ends this lesson wherever it stands, unless another has taken its place. */
export function endLesson(id: number) {
  if (id !== lesson.get().id) return;
  handOver();
  void flush();
}

/**
 * Drops an unfinished lesson, of which the practised words still count; a finished one is left to its summary.
 * Settles when every review that waits, from wherever, was sent, has failed or takes too long. Never fails.
 */
export function leaveLesson(): Promise<void> {
  if (lesson.get().step !== 'summary') handOver();
  return reviewSender.sendFirst(LEAVE_TAG);
}

lesson.subscribe(holdOwed);
onTargetChange(() => endLesson(lesson.get().id));
beforeExpiry(handOver);
onSessionEnd(() => {
  running = null;
  lesson.reset();
});
