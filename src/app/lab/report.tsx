import { useLocalSearchParams } from 'expo-router';
import { ReportScreen } from '@/lab/report-screen';
import { readWordPlace } from '@/lab/word-place';

export default function ReportRoute() {
  return <ReportScreen place={readWordPlace(useLocalSearchParams())} />;
}
