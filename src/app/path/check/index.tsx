/*
 * Opens the intro to a check; a kind other than 'topic' or 'stage' counts as 'periodic'.
 */
import { CheckIntroScreen } from '@/path/checks/intro/check-intro-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function CheckIntroRoute() {
  const params = useTextParams();
  const kind = params.kind === 'topic' || params.kind === 'stage' ? params.kind : 'periodic';
  // A periodic check has no subject, so a `ref` beside it is dropped; an empty `ref` becomes null
  // too.
  const subject = (kind !== 'periodic' && params.ref) || null;
  return <CheckIntroScreen key={`${kind} ${subject}`} kind={kind} subject={subject} />;
}
