/*
 * Opens the goal screen; an empty or absent `exam` becomes null, and a non-empty `hub`, even '0',
 * counts as true.
 */
import { PathGoalScreen } from '@/path/goal/path-goal-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function PathGoalRoute() {
  const { exam, hub } = useTextParams();
  return <PathGoalScreen key={exam} forExam={exam || null} isForHub={Boolean(hub)} />;
}
