/*
 * An address without an exam redirects to the start; the key drops the screen's state when the
 * exam changes.
 */
import { Redirect } from 'expo-router';
import { RealScoreScreen } from '@/exam/planning/real-score/real-score-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function RealScoreRoute() {
  const { exam } = useTextParams();
  return exam ? <RealScoreScreen key={exam} exam={exam} /> : <Redirect href="/" />;
}
