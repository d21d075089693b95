/*
 * Redirects to the start without an exam; a different exam remounts the screen through the key.
 */
import { Redirect } from 'expo-router';
import { ExamLevelScreen } from '@/exam/planning/level/level-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamLevelRoute() {
  const { exam } = useTextParams();
  return exam ? <ExamLevelScreen key={exam} exam={exam} /> : <Redirect href="/" />;
}
