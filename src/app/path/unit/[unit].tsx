/*
 * Shows the unit in the route, mounted anew for another unit; without one it redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { UnitScreen } from '@/path/unit/unit-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function UnitRoute() {
  const { unit } = useTextParams();
  if (!unit) return <Redirect href="/" />;
  return <UnitScreen key={unit} unitId={unit} />;
}
