import { useLocalSearchParams } from 'expo-router';
import { isReadingPlace } from '@/lab/use-lab-road';
import { WordDetailScreen } from '@/lab/word/word-detail-screen';
import { readWordPlace } from '@/lab/word/word-place';

export default function WordRoute() {
  const params = useLocalSearchParams();
  return <WordDetailScreen place={readWordPlace(params)} from={isReadingPlace(params.from) ? params.from : null} />;
}
