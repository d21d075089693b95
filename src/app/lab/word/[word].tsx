import { useLocalSearchParams } from 'expo-router';
import { WordDetailScreen } from '@/lab/word/word-detail-screen';
import { readWordPlace } from '@/lab/word/word-place';

export default function WordRoute() {
  return <WordDetailScreen place={readWordPlace(useLocalSearchParams())} />;
}
