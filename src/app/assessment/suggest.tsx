/*
 * Any `case` but "hard", a missing one included, means easy lessons.
 */
import { useLocalSearchParams } from 'expo-router';
import { SuggestScreen } from '@/placement/retake/suggest-screen';

export default function SuggestRoute() {
  return <SuggestScreen lessons={useLocalSearchParams().case === 'hard' ? 'hard' : 'easy'} />;
}
