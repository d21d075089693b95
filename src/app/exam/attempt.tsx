/*
 * Needs both parameters: without `id` it redirects to the exam's hub, without `exam` to the start.
 * Another pair remounts the screen.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamAttemptScreen } from '@/exam/runner/attempt-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamAttemptRoute() {
  const { exam, id } = useTextParams();
  if (!exam || !id) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return <ExamAttemptScreen key={`${exam} ${id}`} exam={exam} attemptId={id} />;
}
