/*
 * Opens the report at the place that `readWordPlace` finds in the route's unconverted params.
 */
import { useLocalSearchParams } from 'expo-router';
import { ReportScreen } from '@/lab/report/report-screen';
import { readWordPlace } from '@/lab/word/word-place';

export default function ReportRoute() {
  return <ReportScreen place={readWordPlace(useLocalSearchParams())} />;
}
