import { Redirect } from 'expo-router';
import { ExamGoalScreen } from '@/exam/planning/goal/goal-screen';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamGoalRoute() {
  const { exam, own } = useTextParams();
  // The learning path asks for the goal itself, exams included, and sends back those that it can't ask about.
  if (usePathEnabled() && !own) return <Redirect href={exam ? PATH_ROUTES.goalForHub(exam) : PATH_ROUTES.goal} />;
  return exam ? <ExamGoalScreen key={exam} exam={exam} /> : <Redirect href="/" />;
}
