/*
 * The link reader interprets the route's parameters; the screen receives the resulting place.
 */
import { useLocalSearchParams } from 'expo-router';
import { SummaryScreen } from '@/conversation/summary/summary-screen';
import { readSummaryPlace } from '@/shell/navigation/conversation-links';

export default function SummaryRoute() {
  return <SummaryScreen place={readSummaryPlace(useLocalSearchParams())} />;
}
