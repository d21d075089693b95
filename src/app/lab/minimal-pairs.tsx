import { MinimalPairsScreen } from '@/lab/drills/pairs/minimal-pairs-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function MinimalPairsRoute() {
  const { sound } = useTextParams();
  return <MinimalPairsScreen sound={sound} />;
}
