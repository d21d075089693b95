import { useLocalSearchParams } from 'expo-router';
import { OwnSentenceScreen } from '@/lab/read-aloud/own-sentence/own-sentence-screen';

export default function OwnSentenceRoute() {
  const { text } = useLocalSearchParams();
  return <OwnSentenceScreen firstText={typeof text === 'string' ? text : ''} />;
}
