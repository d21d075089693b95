/*
 * Opens the review of one exam result, mounted anew when exam, id or section changes. The section
 * may be absent; an absent exam or id redirects.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamReviewScreen } from '@/exam/results/review/review-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamReviewRoute() {
  const { exam, id, section } = useTextParams();
  if (!exam || !id) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return <ExamReviewScreen key={`${exam} ${id} ${section}`} exam={exam} id={id} sectionKey={section} />;
}
