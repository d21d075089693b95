import { useLocalSearchParams } from 'expo-router';
import { readSummaryPlace } from '@/conversation/links';
import { SummaryScreen } from '@/conversation/summary/summary-screen';

export default function SummaryRoute() {
  return <SummaryScreen place={readSummaryPlace(useLocalSearchParams())} />;
}
