import { useLocalSearchParams } from 'expo-router';
import { WordDetailScreen } from '@/lab/word-detail-screen';
import { readWordPlace } from '@/lab/word-place';

export default function WordRoute() {
  return <WordDetailScreen place={readWordPlace(useLocalSearchParams())} />;
}
