import { DictationScreen } from '@/lab/dictation/dictation-screen';
import { useTextParams } from '@/shell/route-params';

export default function DictationRoute() {
  const { back } = useTextParams();
  return <DictationScreen isForLesson={back === '1'} />;
}
