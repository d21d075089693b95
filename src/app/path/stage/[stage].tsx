/*
 * Shows the stage in the route, mounted anew for another stage; without one it redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { StageScreen } from '@/path/stage/stage-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function StageRoute() {
  const { stage } = useTextParams();
  if (!stage) return <Redirect href="/" />;
  return <StageScreen key={stage} stageId={stage} />;
}
