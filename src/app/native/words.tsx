/*
 * Hands `group` and `title` from the route to the native words screen unchanged, absent ones
 * included.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { NativeWordsScreen } from '@/vocab/native/native-words-screen';

export default function NativeWordsRoute() {
  const { group, title } = useTextParams();
  return <NativeWordsScreen group={group} title={title} />;
}
