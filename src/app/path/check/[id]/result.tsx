/*
 * Shows the result of the check attempt that `id` names, mounted anew for another id; without one
 * it redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { CheckResultScreen } from '@/path/checks/result/check-result-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function CheckResultRoute() {
  const { id } = useTextParams();
  if (!id) return <Redirect href="/" />;
  return <CheckResultScreen key={id} attemptId={id} />;
}
