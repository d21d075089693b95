/*
 * Opens dictation, marked as part of a lesson only when `back` is exactly '1'.
 */
import { DictationScreen } from '@/lab/dictation/dictation-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function DictationRoute() {
  const { back } = useTextParams();
  return <DictationScreen isForLesson={back === '1'} />;
}
