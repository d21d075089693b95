/*
 * Opens the detail of a word, with its place, what follows it and where the learner came from, all
 * read from one set of route params.
 */
import { useLocalSearchParams } from 'expo-router';
import { isReadingPlace } from '@/lab/use-lab-road';
import { WordDetailScreen } from '@/lab/word/word-detail-screen';
import { readFollowing } from '@/lab/word/word-link';
import { readWordPlace } from '@/lab/word/word-place';

export default function WordRoute() {
  const params = useLocalSearchParams();
  // Only a value that `isReadingPlace` accepts is passed on; the screen gets null for the rest.
  const from = isReadingPlace(params.from) ? params.from : null;
  return <WordDetailScreen place={readWordPlace(params)} from={from} following={readFollowing(params)} />;
}
