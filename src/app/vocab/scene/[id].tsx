/*
 * Opens a scene lesson, at a given shot or act where the route names one.
 */
import { SceneLessonScreen } from '@/scenes/lesson/scene-lesson-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function SceneLessonRoute() {
  const { id = '', shot = null, act = null } = useTextParams();
  // JSON keeps null apart from the text 'null' and shows where each param ends, so different
  // params can't share a key.
  return <SceneLessonScreen key={JSON.stringify([id, shot, act])} id={id} shot={shot} startAct={act} />;
}
