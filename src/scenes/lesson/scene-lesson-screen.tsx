/*
 * Loads a scene by its id and shows the lesson once it is there; until then it shows the state of
 * the load under a header that leads out.
 */
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { DataPending, Screen } from '@/ui';
import { keepLesson, VocabHeader } from '@/vocab';
import { useGuide } from '@/voice/guide/use-guide';
import { afterSendingActs } from '../unsent-acts';
import { Lesson } from './lesson';

type SceneLessonScreenProps = { id: string; shot: string | null; startAct: string | null };

export function SceneLessonScreen({ id, shot, startAct }: SceneLessonScreenProps) {
  const scene = useAsync(() => afterSendingActs(() => services.vocab.scene(id)));
  useGuide('sceneLesson');

  // The lesson mounts with a loaded scene, so it can set up its state from it at once.
  if (scene.status === 'ready') return <Lesson scene={scene.data} shot={shot} startAct={startAct} />;
  return (
    <Screen>
      <VocabHeader onExit={keepLesson} />
      <DataPending load={scene} layout="cards" />
    </Screen>
  );
}
