/*
 * Opens the minimal pairs drill; `sounds` is split at commas, so 'a,b' becomes two entries, and an
 * absent list stays undefined.
 */
import { MinimalPairsScreen } from '@/lab/drills/pairs/minimal-pairs-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function MinimalPairsRoute() {
  const { sound, against, sounds } = useTextParams();
  return <MinimalPairsScreen sound={sound} against={against} sounds={sounds?.split(',')} />;
}
