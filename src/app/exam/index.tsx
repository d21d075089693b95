/*
 * Without an exam it redirects to the start. The key gives each exam a fresh screen.
 */
import { Redirect } from 'expo-router';
import { ExamHubScreen } from '@/exam/planning/hub/hub-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamHubRoute() {
  const { exam } = useTextParams();
  return exam ? <ExamHubScreen key={exam} exam={exam} /> : <Redirect href="/" />;
}
