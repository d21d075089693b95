import { Redirect } from 'expo-router';
import { ExamGoalScreen } from '@/exam/planning/goal/goal-screen';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useTextParams } from '@/shell/navigation/route-params';
import { hasScreen } from '@/shell/navigation/route-sets';

export default function ExamGoalRoute() {
  const { exam } = useTextParams();
  // The learning path asks for the goal itself, exams included.
  if (usePathEnabled() && hasScreen('path/goal')) return <Redirect href={PATH_ROUTES.goal} />;
  return exam ? <ExamGoalScreen key={exam} exam={exam} /> : <Redirect href="/" />;
}
