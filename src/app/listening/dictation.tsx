import { useLocalSearchParams } from 'expo-router';
import { DictationScreen } from '@/lab/dictation/dictation-screen';

export default function DictationRoute() {
  const { back } = useLocalSearchParams<{ back?: string }>();
  return <DictationScreen isForLesson={back === '1'} />;
}
