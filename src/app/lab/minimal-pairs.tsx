import { MinimalPairsScreen } from '@/lab/drills/pairs/minimal-pairs-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function MinimalPairsRoute() {
  const { sound, sounds } = useTextParams();
  return <MinimalPairsScreen sound={sound} sounds={sounds?.split(',')} />;
}
