import { useLocalSearchParams } from 'expo-router';
import { MinimalPairsScreen } from '@/lab/drills/pairs/minimal-pairs-screen';

export default function MinimalPairsRoute() {
  const { sound } = useLocalSearchParams<{ sound?: string | string[] }>();
  return <MinimalPairsScreen sound={typeof sound === 'string' ? sound : undefined} />;
}
