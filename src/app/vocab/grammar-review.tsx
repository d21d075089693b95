/*
 * Opens the review with both its limit to grammar and its guide fixed here.
 */
import { ReviewScreen } from '@/vocab/review/review-screen';

export default function GrammarReviewRoute() {
  return <ReviewScreen only="grammar" guide="grammarReview" />;
}
