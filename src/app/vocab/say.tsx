/*
 * Opens the say step with the route's `word` as its `practiceId`; another word mounts it anew.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { SayScreen } from '@/vocab/lesson/steps/say-screen';

export default function SayRoute() {
  const { word } = useTextParams();
  return <SayScreen key={word} practiceId={word} />;
}
