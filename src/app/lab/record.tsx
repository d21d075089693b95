/*
 * Opens the recording screen; `next` is 'melody' only when the route says exactly that, and
 * otherwise 'result'.
 */
import { LabRecordScreen } from '@/lab/read-aloud/record-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function RecordRoute() {
  const { next } = useTextParams();
  return <LabRecordScreen next={next === 'melody' ? next : 'result'} />;
}
