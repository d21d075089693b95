/*
 * Shows an exam result when the route names both `exam` and `id`; with only the exam it redirects
 * to that exam's hub, otherwise to '/'.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamResultScreen } from '@/exam/results/attempt/result-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamResultRoute() {
  const { exam, id } = useTextParams();
  if (!exam || !id) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return <ExamResultScreen key={`${exam} ${id}`} exam={exam} id={id} />;
}
