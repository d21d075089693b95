/*
 * Shows the summary of the set in the route, mounted anew for another set.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { SetSummaryScreen } from '@/vocab/lesson/summary/set-summary-screen';

export default function SetSummaryRoute() {
  const { set } = useTextParams();
  return <SetSummaryScreen key={set} setId={set} />;
}
