/*
 * Shows the result of the unit in the route, mounted anew for another unit; without one it
 * redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { UnitResultScreen } from '@/path/result/unit-result-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function UnitResultRoute() {
  const { unit } = useTextParams();
  if (!unit) return <Redirect href="/" />;
  return <UnitResultScreen key={unit} unitId={unit} />;
}
