/*
 * Opens the start of an exam with the learner's aim read from the route; without a target band it
 * redirects to the exam's goal route.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamStartScreen } from '@/exam/planning/goal/start-screen';
import { numberIn, useTextParams } from '@/shell/navigation/route-params';

export default function ExamStartRoute() {
  const { exam, variant = '', target, floor } = useTextParams();
  const targetBand = numberIn(target);
  if (!exam) return <Redirect href="/" />;
  if (targetBand === null) return <Redirect href={examHref.goal(exam)} />;
  // Only the exam is in the key: a new variant, target or floor reaches the mounted screen as
  // props.
  return <ExamStartScreen key={exam} exam={exam} aim={{ variant, targetBand, floor: numberIn(floor) }} />;
}
