/*
 * Opens practice for the route's skill, which may be absent; another skill mounts the screen anew.
 */
import { PracticeGenScreen } from '@/path/practice/practice-gen-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function PracticeGenRoute() {
  const { skill } = useTextParams();
  return <PracticeGenScreen key={skill} skill={skill} />;
}
