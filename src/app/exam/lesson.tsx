/*
 * Without `item` it redirects to the exam's hub, without `exam` to the start. The key resets the
 * screen for another lesson.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamLessonScreen } from '@/exam/planning/starting/lesson-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamLessonRoute() {
  const { exam, item } = useTextParams();
  if (!exam || !item) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return <ExamLessonScreen key={`${exam} ${item}`} exam={exam} item={item} />;
}
