/*
 * Runs the check attempt that `id` names; another id mounts the runner anew, and without one it
 * redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { CheckRunnerScreen } from '@/path/checks/runner/check-runner-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function CheckRunnerRoute() {
  const { id } = useTextParams();
  if (!id) return <Redirect href="/" />;
  return <CheckRunnerScreen key={id} attemptId={id} />;
}
