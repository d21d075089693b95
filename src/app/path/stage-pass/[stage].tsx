/*
 * Opens the pass screen of the stage in the route, mounted anew for another stage; without one it
 * redirects to '/'.
 */
import { Redirect } from 'expo-router';
import { StagePassScreen } from '@/path/stage/pass/stage-pass-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function StagePassRoute() {
  const { stage } = useTextParams();
  if (!stage) return <Redirect href="/" />;
  return <StagePassScreen key={stage} stageId={stage} />;
}
